/*
 * Describes a rectangle by its edges; Common intersects two, and Everything leaves the other
 * unchanged.
 */
using System.Numerics;

namespace Engine;

/// <summary>A rectangle of the screen in pixels, y down.</summary>
public readonly record struct ScreenBox(float Left, float Top, float Right, float Bottom)
{
    public static readonly ScreenBox Everything = new(-Endless, -Endless, Endless, Endless);

    const float Endless = float.PositiveInfinity;

    /// <summary>
    /// The negation also makes NaN edges empty; boxes apart give Common crossed edges, which count
    /// as empty too.
    /// </summary>
    public bool IsEmpty => !(Right > Left && Bottom > Top);

    public ScreenBox Common(ScreenBox other) =>
        new(MathF.Max(Left, other.Left), MathF.Max(Top, other.Top), MathF.Min(Right, other.Right), MathF.Min(Bottom, other.Bottom));

    public bool Contains(Vector2 point) => point.X >= Left && point.X < Right && point.Y >= Top && point.Y < Bottom;
}
