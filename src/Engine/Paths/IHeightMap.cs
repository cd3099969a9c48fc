using System.Numerics;

namespace Engine;

/// <summary>Knows how high the ground lies in some area.</summary>
public interface IHeightMap
{
    Bounds Bounds { get; }

    /// <summary>The map belongs to a grid.</summary>
    bool IsOnGrid { get; }

    bool TrySampleHeight(Vector3 position, out float height);
}
