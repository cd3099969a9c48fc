using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class Utility
{
    /// <summary>Distances between units on the ground.</summary>
    public static class Unit
    {
        public static float GetDis(Vector3 startPos, Vector3 targetPos) => startPos.HorizonDistance(targetPos);

        public static float GetDis(ISceneUnit unit, Vector3 targetPos) => GetDis(unit.Position, targetPos);

        public static float GetDis(ISceneUnit unit, ISceneUnit target) => GetDis(unit.Position, target.Position);

        /// <summary>
        /// The corners of a box: the four far ones before the four near ones, the upper before the lower, right before left.
        /// </summary>
        public static Vector3[] GetBoundsCorners(Bounds bounds)
        {
            var corners = new Vector3[8];
            for (var i = 0; i < corners.Length; i++)
                corners[i] = bounds.Center + bounds.Extents * new Vector3(Side(i, 1), Side(i, 2), Side(i, 4));
            return corners;

            static int Side(int corner, int bit) => (corner & bit) == 0 ? 1 : -1;
        }
    }
}
