using System.Numerics;

namespace Engine;

/// <summary>Something with four corners that stands on open cells without closing them. Paths lead round it.</summary>
/// <param name="Middle">Where it stands.</param>
/// <param name="Ahead">The direction of its length over the ground, of length 1.</param>
/// <param name="Half">Half its width and half its length.</param>
public readonly record struct Roadblock(Vector3 Middle, Vector3 Ahead, Vector2 Half)
{
    public bool Covers(Vector3 place) => Crosses(place, place);

    /// <summary>A way misses it when both ends lie beyond one side, or all corners on one side of the way.</summary>
    public bool Crosses(Vector3 from, Vector3 to)
    {
        var start = Locate(from);
        var end = Locate(to);
        var middle = Vector2.Abs(start + end) / 2;
        var way = (end - start) / 2;
        var reach = Vector2.Abs(way);
        return middle.X <= Half.X + reach.X && middle.Y <= Half.Y + reach.Y
            && MathF.Abs(start.X * way.Y - start.Y * way.X) <= Half.X * reach.Y + Half.Y * reach.X;
    }

    /// <summary>Whether a step from one cell to the next is barred. Whoever stands in it gets out.</summary>
    public bool Bars(Vector3 from, Vector3 to) => Covers(from) ? Covers(to) : Crosses(from, to);

    /// <summary>A place as seen from here: to the right, and ahead.</summary>
    Vector2 Locate(Vector3 place)
    {
        var offset = place - Middle;
        return new Vector2(offset.X * Ahead.Z - offset.Z * Ahead.X, offset.X * Ahead.X + offset.Z * Ahead.Z);
    }
}
