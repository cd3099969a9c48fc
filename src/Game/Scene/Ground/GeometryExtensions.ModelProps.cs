using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class GeometryExtensions
{
    /// <summary>What the grid wants to know of a unit. Only the values that can be set make a difference.</summary>
    public sealed class ModelProps(float r, int attr) : IPathUnit
    {
        public float radius { get; set; } = r;

        public int attributes { get; set; } = attr;

        public bool isSelected { get; set; }

        public ClimbLimits heightNavigationCapability { get; set; }

        public float fieldOfView => 100;

        public float groundOffset => 0;

        public float baseToPositionOffset => 0;

        public float height => 1;

        public Vector3 basePosition => Vector3.Zero;

        public Vector3 position => Vector3.Zero;

        public bool isSelectable => false;

        public int determination
        {
            get => 1;
            set { }
        }

        float IPathUnit.Radius => radius;

        int IPathUnit.Attributes => attributes;

        ClimbLimits IPathUnit.Limits => heightNavigationCapability;

        /// <summary>These values have no place, and nobody selects them.</summary>
        public void RecalculateBasePosition()
        {
        }

        public void MarkSelectPending(bool pending)
        {
        }
    }
}
