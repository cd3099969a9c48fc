/*
 * Pairs a grid cell with a distance in an object that Update refills instead of a new one being
 * made; Disable only clears Usable, so the old values stay readable.
 */
using Engine;

namespace Zell.Scene;

partial class GeometryExtensions
{
    /// <summary>A cell with its distance, to be used again and again.</summary>
    public sealed class QxCell
    {
        public QxCell(GridCell c, float dis) => Update(c, dis);

        public GridCell cell { get; private set; }

        public bool Usable { get; private set; }

        public float Distance { get; private set; }

        public void Update(GridCell c, float dis)
        {
            cell = c;
            Distance = dis;
            Usable = true;
        }

        public void Disable() => Usable = false;
    }
}
