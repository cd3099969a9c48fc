/*
 * Hits rays against a box by turning the ray into the object's own space, where the box lies along
 * the axes, while changes of center or size go through Reshape so that stale bounds are dropped.
 */
using System.Numerics;

namespace Engine;

/// <summary>A box that is turned and sized with its object.</summary>
[Element("BoxCollider")]
public sealed class BoxCollider : Collider
{
    Vector3 center;
    Vector3 size = Vector3.One;

    public Vector3 Center
    {
        get => center;
        set
        {
            if (center == value)
                return;

            center = value;
            Reshape();
        }
    }

    public Vector3 Size
    {
        get => size;
        set
        {
            if (size == value)
                return;

            size = value;
            Reshape();
        }
    }

    /// <summary>
    /// Abs keeps the half size from falling below zero when a size is negative.
    /// </summary>
    public override Bounds LocalBounds => new(center, Vector3.Abs(size) / 2);

    public override bool Cast(Ray ray, float length, out float distance)
    {
        distance = 0;
        // An entry at distance 0 counts as no hit.
        return ToLocal(ray, out var origin, out var direction)
            && new Slab(origin, direction).Enters(LocalBounds, length, out distance)
            && distance > 0;
    }
}
