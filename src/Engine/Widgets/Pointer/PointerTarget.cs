using System.Numerics;

namespace Engine;

/// <summary>Finds what lies under the pointer: the topmost touch box of the interface, or else a thing of the world that listens.</summary>
sealed class PointerTarget
{
    const float Depth = 10000;

    readonly List<RayHit> hits = [];

    /// <summary>The object at a place of the screen in pixels from the lower left corner, and the camera that shows it.</summary>
    public SceneObject? Find(Vector2 position, out Camera? camera)
    {
        camera = UIRoot.CameraOf(Layers.UI);
        return FindInInterface(position) ?? FindInWorld(position, ref camera);
    }

    /// <summary>Whether one object of the interface lies over another where both are.</summary>
    public static bool IsOver(SceneObject item, SceneObject other)
    {
        var panels = World.Current.Get<PanelList>().Panels;
        var order = OrderOf(item, Panel.Of(item), panels).CompareTo(OrderOf(other, Panel.Of(other), panels));
        return order == 0 ? TreeOrder.Compare(item, other) > 0 : order > 0;
    }

    /// <summary>The point of the interface at a place of the screen.</summary>
    public static Vector2 ToInterface(Vector2 position)
    {
        var view = PixelView.Current;
        var pixel = new Vector2(position.X, Screen.Current.Height - position.Y) - view.Origin;
        return new Vector2(pixel.X, -pixel.Y) / view.Scale;
    }

    SceneObject? FindInInterface(Vector2 position)
    {
        var point = new Vector3(ToInterface(position), -Depth);
        Physics.Current.CastAll(new Ray(point, Vector3.UnitZ), hits, Depth * 2, 1 << Layers.UI, true);
        var panels = World.Current.Get<PanelList>().Panels;
        SceneObject? top = null;
        (int Panel, int Depth) topOrder = default;
        foreach (var hit in hits)
        {
            var item = hit.Collider.Object;
            if (!IsVisible(item, point, out var panel))
                continue;

            var order = OrderOf(item, panel, panels);
            if (top is not null && order.CompareTo(topOrder) is var over && (over < 0 || (over == 0 && TreeOrder.Compare(item, top) < 0)))
                continue;

            top = item;
            topOrder = order;
        }

        return top;
    }

    static SceneObject? FindInWorld(Vector2 position, ref Camera? camera)
    {
        if (Camera.Main is not { } main)
            return null;

        var mask = main.Mask & ~(1 << Layers.UI);
        if (!Physics.Current.Cast(main.RayThrough(position), out var hit, mask: mask) || hit.Collider.Object.Get<PointerListener>() is null)
            return null;

        camera = main;
        return hit.Collider.Object;
    }

    /// <summary>No panel above the object cuts the point away, and nothing above it is faded out or has closed in this frame.</summary>
    static bool IsVisible(SceneObject item, Vector3 point, out Panel? panel)
    {
        panel = null;
        for (var above = item; above is not null; above = above.Parent)
        {
            if (above.IsCondemned)
                return false;

            for (var i = 0; i < above.Components.Count; i++)
            {
                var component = above.Components[i];
                if (component is Panel { Enabled: true } found)
                {
                    panel ??= found;
                    if (found.SideOf(point) != ClipSide.Inside)
                        return false;
                }

                // A button that isn't seen is there for its key, also once its panel has faded.
                var hides = above != item && !(component == panel && item.Get<HotKey>() is { IsUnseen: true });
                if (hides && component is IHasAlpha { Alpha: < PanelState.LeastAlpha } and (Panel or Widget))
                    return false;
            }
        }

        return true;
    }

    static (int Panel, int Depth) OrderOf(SceneObject item, Panel? panel, IReadOnlyList<Panel> panels) =>
        (IndexOf(panels, panel), item.Get<Widget>()?.Depth ?? 0);

    static int IndexOf(IReadOnlyList<Panel> panels, Panel? panel)
    {
        for (var i = 0; i < panels.Count; i++)
        {
            if (panels[i] == panel)
                return i;
        }

        return -1;
    }
}
