using System.Numerics;

namespace Engine;

/// <summary>Measures what widgets show together.</summary>
public static class WidgetBounds
{
    /// <summary>The corners of everything that is shown below an object, as the object sees it; 0 when there is nothing.</summary>
    public static (Vector2 Low, Vector2 High) Below(SceneObject root)
    {
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        for (var i = 0; i < root.ChildCount; i++)
            Include(root[i], Matrix4x4.Identity, ref low, ref high);
        return low.X <= high.X ? (low, high) : default;
    }

    /// <summary>The corners of an object with everything that it shows, as its parent sees it; 0 when there is nothing.</summary>
    public static (Vector2 Low, Vector2 High) Of(SceneObject item)
    {
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        Include(item, Matrix4x4.Identity, ref low, ref high);
        return low.X <= high.X ? (low, high) : default;
    }

    static void Include(SceneObject item, in Matrix4x4 above, ref Vector2 low, ref Vector2 high)
    {
        if (!item.ActiveSelf)
            return;

        var place = item.Transform;
        var local = Matrix4x4.CreateScale(place.LocalScale) * Matrix4x4.CreateFromQuaternion(place.LocalRotation)
            * Matrix4x4.CreateTranslation(place.LocalPosition) * above;
        var isLayout = item.Get<Layout>() is not null;
        if (!isLayout && item.Get<Widget>() is { Enabled: true } widget)
        {
            var (from, to) = widget.Extent;
            if (to.X > from.X && to.Y > from.Y)
            {
                Include(from, local, ref low, ref high);
                Include(to, local, ref low, ref high);
            }
        }

        // What a panel cuts away doesn't count.
        if (item.Get<Panel>() is { Clip: PanelClip.Cut })
            return;

        for (var i = 0; i < item.ChildCount; i++)
            Include(item[i], local, ref low, ref high);
    }

    static void Include(Vector2 point, in Matrix4x4 place, ref Vector2 low, ref Vector2 high)
    {
        var seen = Vector3.Transform(new Vector3(point, 0), place);
        low = Vector2.Min(low, new Vector2(seen.X, seen.Y));
        high = Vector2.Max(high, new Vector2(seen.X, seen.Y));
    }
}
