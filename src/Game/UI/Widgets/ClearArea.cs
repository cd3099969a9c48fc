using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>A part of the display which the markers at the screen's edge go round, so that they cover no button.</summary>
[Element("ClearArea")]
public sealed class ClearArea : Widget
{
    /// <summary>The part of the screen by which places on the rim of an area may seem to lie in it.</summary>
    const float Hair = 1e-4f;

    [field: ThreadStatic] static List<ClearArea> Shown => field ??= [];

    /// <summary>
    /// Answers the place itself, or the nearest that no area covers. One at the edge of the screen is better than one farther in, where a marker would
    /// seem to belong to what lies below it.
    /// </summary>
    /// <param name="place">In parts of the screen, as all places here.</param>
    /// <param name="low">The lower left corner of where it may be.</param>
    /// <param name="high">The upper right corner.</param>
    /// <param name="uiCamera">The camera that draws the interface.</param>
    public static Vector2 FindBeside(Vector2 place, Vector2 low, Vector2 high, Camera uiCamera)
    {
        if (!IsCovered(place, uiCamera))
            return place;

        var best = place;
        var least = float.MaxValue;
        for (var i = 0; i <= 2 * Shown.Count; i++)
        {
            for (var k = 0; k <= 2 * Shown.Count; k++)
            {
                var other = new Vector2(i == 0 ? place.X : SideOf(i - 1, uiCamera).X, k == 0 ? place.Y : SideOf(k - 1, uiCamera).Y);
                var inwards = Vector2.Min(other - low, high - other);
                if (inwards.X < 0 || inwards.Y < 0)
                    continue;

                var cost = AsSeen(other - place).Length() + MathF.Min(AsSeen(inwards).X, inwards.Y);
                if (cost >= least || IsCovered(other, uiCamera))
                    continue;

                least = cost;
                best = other;
            }
        }

        return best;

        Vector2 AsSeen(Vector2 way) => way with { X = way.X * uiCamera.Aspect };
    }

    /// <summary>Whether a place of the interface lies in such an area, behind what is shown there.</summary>
    /// <param name="place">The place.</param>
    /// <param name="rim">How much of the area counts as free: half a marker has room there.</param>
    public static bool Covers(Vector3 place, float rim = 0)
    {
        foreach (var area in Shown)
        {
            var at = area.Transform.ToLocal(place).AsVector2();
            var inside = Vector2.Min(at - area.Low, area.High - at);
            if (inside.X > rim && inside.Y > rim)
                return true;
        }

        return false;
    }

    protected override void OnShown()
    {
        base.OnShown();
        Shown.Add(this);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        Shown.Remove(this);
    }

    static bool IsCovered(Vector2 place, Camera uiCamera)
    {
        for (var i = 0; i < Shown.Count; i++)
        {
            var inside = Vector2.Min(place - SideOf(2 * i, uiCamera), SideOf(2 * i + 1, uiCamera) - place);
            if (inside is { X: > Hair, Y: > Hair })
                return true;
        }

        return false;
    }

    /// <summary>Answers the lower left corner of an area for even numbers, and the upper right one for odd ones.</summary>
    static Vector2 SideOf(int number, Camera uiCamera)
    {
        var area = Shown[number / 2];
        return uiCamera.ToViewport(area.Transform.ToWorld(new Vector3(number % 2 == 0 ? area.Low : area.High, 0))).AsVector2();
    }
}
