/*
 * Indexes the collectable things of one scene twice: by serial, and by each ground cell that a
 * thing covers. Register and UnRegister change both indexes by walking the thing's CoverPos, so
 * that list must stay the same in between. Lookups turn a position into a packed cell id and see
 * only the things listed under that one cell.
 */
using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Utils;

namespace Zell.Scene;

partial class GroundAttrs
{
    /// <summary>The ground cells of one scene.</summary>
    public sealed class DataContainer : IGroundFocusProvider
    {
        readonly Dictionary<long, List<CellAttr>> CellAttrs = [];
        readonly Dictionary<long, CellAttr> mAttrs = [];

        internal DataContainer(PathGrid grid)
        {
            Start = grid.Start with { Y = 0 };
            CellSize = grid.CellSize;
            SizeX = grid.SizeX;
            SizeZ = grid.SizeZ;
        }

        /// <summary>The low corner of the ground.</summary>
        internal Vector3 Start { get; }

        internal float CellSize { get; }

        internal int SizeX { get; }

        internal int SizeZ { get; }

        /// <summary>Finds what the player at a position can collect: the preferred thing if it is there, else what he faces.</summary>
        public bool GetGroundFuncAttr(bool isAuto, long perferSrl, Vector3 curPos, out IGroundFocus? focus)
        {
            focus = null;
            FormatPos(curPos, out var x, out var z);
            if (!CellAttrs.TryGetValue(CellId.Pack(x, z), out var attrs))
                return false;

            var least = float.MaxValue;
            foreach (var attr in attrs)
            {
                // Wins at whatever distance, but only among the things that cover this cell; on
                // equal distances the one registered earlier stays.
                if (attr.ResSrl == perferSrl)
                {
                    focus = attr;
                    break;
                }

                var distance = Attention.DistanceTo(attr, curPos);
                if (distance < least)
                {
                    focus = attr;
                    least = distance;
                }
            }

            return focus is not null;
        }

        internal CellAttr? FindNearest(Vector3 place)
        {
            FormatPos(place, out var x, out var z);
            // Null for a cell without a list, and for an emptied list too, since MinBy gives null
            // there.
            return CellAttrs.GetValueOrDefault(CellId.Pack(x, z))?.MinBy(attr => attr.Center.HorizonDistance(place));
        }

        /// <summary>
        /// The count matters because UnRegister leaves emptied lists in the dictionary.
        /// </summary>
        internal bool HasAttr(int x, int z) => CellAttrs.TryGetValue(CellId.Pack(x, z), out var attrs) && attrs.Count > 0;

        internal void Register(CellAttr attr)
        {
            // A repeated serial is refused before any cell is touched, so the first thing stays
            // whole in both indexes.
            if (!mAttrs.TryAdd(attr.ResSrl, attr))
            {
                MyLog.LogError($"The resource {attr.ResSrl} lies on the ground already.");
                return;
            }

            foreach (var id in attr.CoverPos)
            {
                if (!CellAttrs.TryGetValue(id, out var attrs))
                    CellAttrs[id] = attrs = [];
                attrs.Add(attr);
            }
        }

        internal void UnRegister(long srl)
        {
            if (!mAttrs.Remove(srl, out var attr))
                return;

            foreach (var id in attr.CoverPos)
                CellAttrs[id].Remove(attr);
        }
    }
}
