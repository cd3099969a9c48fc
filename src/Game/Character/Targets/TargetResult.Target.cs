using System.Numerics;

namespace Zell.Character;

partial class TargetResult
{
    /// <summary>A unit that could be attacked. Blank entries have the serial 0.</summary>
    public sealed class Target
    {
        public int UnitSrl { get; set; }

        /// <summary>On the ground.</summary>
        public float Distance { get; set; } = float.MaxValue;

        public Vector3 Position { get; set; }

        /// <summary>How much a monster weighs when the strong come first.</summary>
        public int Level { get; set; }

        public void Blank()
        {
            UnitSrl = 0;
            Distance = float.MaxValue;
            Position = Vector3.Zero;
        }
    }
}
