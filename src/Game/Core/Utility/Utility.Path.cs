using System.Numerics;

namespace Zell.Character;

partial class Utility
{
    public static class Path
    {
        /// <summary>Whether a point lies inside a polygon. Left and lower edges belong to it, right and upper ones don't.</summary>
        public static bool ContainsPoint(Vector2[] polyPoints, Vector2 p)
        {
            var inside = false;
            for (int i = 0, j = polyPoints.Length - 1; i < polyPoints.Length; j = i++)
            {
                var a = polyPoints[i];
                var b = polyPoints[j];
                if (a.Y <= p.Y != b.Y <= p.Y && p.X < a.X + (p.Y - a.Y) * (b.X - a.X) / (b.Y - a.Y))
                    inside = !inside;
            }

            return inside;
        }
    }
}
