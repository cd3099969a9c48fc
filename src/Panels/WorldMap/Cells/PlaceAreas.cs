using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>What a place of the world map covers with its sign, its name and its buttons.</summary>
static class PlaceAreas
{
    static readonly string[] buttons = ["EnterBtn", "SpeedUpBtn", "TeamEnterBtn"];

    /// <summary>Half the size of what points from the screen's edge to a place.</summary>
    static readonly Vector2 markerReach = new(34, 34);

    /// <summary>Adds the corners of all that is shown of one in the list of places, as that list sees them.</summary>
    public static void Add(SceneObject place, List<(Vector2 Low, Vector2 High)> areas)
    {
        var foot = place.Transform.LocalPosition.AsVector2();
        if (place.Find("MapIcon") is not { } sign)
        {
            // The markers at the screen's edges stand among the places.
            AddOne((-markerReach, markerReach));
            return;
        }

        if (sign.ActiveSelf)
            AddOne(WidgetBounds.Of(sign));
        AddLine(place.Find<Label>("PlaceName"), Vector2.Zero);
        if (place.Find("Lock") is { ActiveSelf: true } wants)
            AddLine(wants.Find<Label>("Level"), wants.Transform.LocalPosition.AsVector2());
        foreach (var name in buttons)
        {
            if (place.Find(name) is { ActiveSelf: true } button)
                AddOne(WidgetBounds.Of(button));
        }

        void AddLine(Label line, Vector2 at)
        {
            if (line.Alpha == 0 || !line.Object.ActiveSelf)
                return;

            var start = at + line.Transform.LocalPosition.AsVector2() + line.Low;
            AddOne((start, start + new Vector2(line.PrintedSize.X, line.Height)));
        }

        void AddOne((Vector2 Low, Vector2 High) area) => areas.Add((foot + area.Low, foot + area.High));
    }

    /// <summary>How much of an area others cover, in square points.</summary>
    public static float Shared((Vector2 Low, Vector2 High) area, List<(Vector2 Low, Vector2 High)> others)
    {
        var shared = 0f;
        foreach (var (low, high) in others)
        {
            var size = Vector2.Max(Vector2.Min(high, area.High) - Vector2.Max(low, area.Low), Vector2.Zero);
            shared += size.X * size.Y;
        }

        return shared;
    }
}
