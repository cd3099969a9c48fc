using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>A part of the display which the markers at the screen's edge go round, so that they cover no button.</summary>
[Element("ClearArea")]
public sealed class ClearArea : Widget
{
    [field: ThreadStatic] static List<ClearArea> Shown => field ??= [];

    /// <summary>How far one gets on the straight way between two places of the interface before meeting such an area.</summary>
    public static Vector3 Reach(Vector3 from, Vector3 to)
    {
        var share = 1f;
        foreach (var area in Shown)
            share = MathF.Min(share, area.ShareBefore(from, to));
        return Vector3.Lerp(from, to, share);
    }

    /// <summary>Whether a place of the interface lies in such an area, behind what is shown there.</summary>
    public static bool Covers(Vector3 place)
    {
        foreach (var area in Shown)
        {
            var at = area.Transform.ToLocal(place).AsVector2();
            if (at.X > area.Low.X && at.Y > area.Low.Y && at.X < area.High.X && at.Y < area.High.Y)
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

    /// <summary>The part of a way that lies before the area; 1 when the way misses it or begins in it.</summary>
    float ShareBefore(Vector3 from, Vector3 to)
    {
        var start = Transform.ToLocal(from).AsVector2();
        var way = Transform.ToLocal(to).AsVector2() - start;
        Vector2 atLow = (Low - start) / way, atHigh = (High - start) / way;
        Vector2 enters = Vector2.Min(atLow, atHigh), leaves = Vector2.Max(atLow, atHigh);
        var share = MathF.Max(enters.X, enters.Y);
        return share > 0 && share < MathF.Min(leaves.X, leaves.Y) ? share : 1;
    }
}
