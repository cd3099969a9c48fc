using System.Numerics;
using Zell.Character;

namespace Zell.Scene;

partial class GroundAttrs
{
    /// <summary>Something to collect, with the ground cells from which the player reaches it.</summary>
    public sealed class CellAttr : IGroundFocus
    {
        internal CellAttr(long resSrl, int collectId, int resType, Vector3 center, float radius)
        {
            ResSrl = resSrl;
            CollectId = collectId;
            ResType = resType;
            Center = center;
            Radius = radius;
            FormatPos(center, out var x, out var z);
            X = x;
            Z = z;
            CenterPosId = CellId.Pack(x, z);
            CoverPos = [CenterPosId, .. CoveredCells().Where(id => id != CenterPosId)];
        }

        public long ResSrl { get; }

        /// <summary>The collect point's id, or the item's.</summary>
        public int CollectId { get; }

        public int CenterPosId { get; }

        public int X { get; }

        public int Z { get; }

        public float Radius { get; }

        /// <summary>The cells from which the thing is reached, its own first.</summary>
        public List<int> CoverPos { get; }

        public Vector3 Center { get; }

        /// <summary>1 for a collect point, 2 for a dropped item.</summary>
        public int ResType { get; }

        public bool IsDropped => ResType == DroppedItem;

        /// <summary>The tools of which one is needed to work it; none for what is done by hand.</summary>
        public List<int> Tools { get; init; } = [];

        IEnumerable<int> CoveredCells()
        {
            var reach = (int)MathF.Floor((Radius + CellSize) / CellSize);
            for (var i = Math.Max(X - reach, 0); i <= X + reach; i++)
            {
                for (var j = Math.Max(Z - reach, 0); j <= Z + reach; j++)
                    yield return CellId.Pack(i, j);
            }
        }
    }
}
