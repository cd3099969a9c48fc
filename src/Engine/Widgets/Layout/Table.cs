using System.Numerics;

namespace Engine;

/// <summary>Puts its children in rows as high, and columns as wide, as what stands in them. With one column it is a list.</summary>
[Element("Table")]
public class Table : Layout
{
    /// <summary>So many children are measured on the stack.</summary>
    const int Few = 64;

    public Table() => Columns = 1;

    /// <summary>The room between columns and between rows.</summary>
    public Vector2 Gap { get; set; }

    /// <summary>Where a row stands that is shorter than the others: 0 for the left, 0.5 for the middle.</summary>
    public float RowPivot { get; set; }

    protected override Vector2 Arrange(IReadOnlyList<SceneObject> children)
    {
        var most = Columns > 0 ? Math.Min(Columns, children.Count) : children.Count;
        var sizes = children.Count <= Few ? stackalloc (Vector2 Low, Vector2 High)[children.Count] : new (Vector2, Vector2)[children.Count];
        var widths = most <= Few ? stackalloc float[most] : new float[most];
        for (var i = 0; i < sizes.Length; i++)
        {
            sizes[i] = Measure(children[i]);
            widths[i % most] = MathF.Max(widths[i % most], sizes[i].High.X - sizes[i].Low.X);
        }

        var whole = Gap.X * (most - 1);
        foreach (var width in widths)
            whole += width;

        var top = 0f;
        for (var start = 0; start < sizes.Length; start += most)
        {
            var end = Math.Min(start + most, sizes.Length);
            var free = 0f;
            for (var column = end - start; column < most; column++)
                free += widths[column] + Gap.X;

            float left = free * RowPivot, height = 0;
            for (var i = start; i < end; i++)
            {
                Put(children[i], new Vector2(left - sizes[i].Low.X, top - sizes[i].High.Y));
                height = MathF.Max(height, sizes[i].High.Y - sizes[i].Low.Y);
                left += widths[i % most] + Gap.X;
            }

            top -= height + Gap.Y;
        }

        return new Vector2(whole, -top - Gap.Y);
    }

    /// <summary>The corners of a child around its own place: those of its area, or of all that it shows when it has none.</summary>
    static (Vector2 Low, Vector2 High) Measure(SceneObject child)
    {
        if (child.Get<Widget>() is { Size: { X: > 0, Y: > 0 } } area)
        {
            var scale = new Vector2(child.Transform.LocalScale.X, child.Transform.LocalScale.Y);
            var (low, high) = area.Extent;
            return (low * scale, high * scale);
        }

        var place = new Vector2(child.Transform.LocalPosition.X, child.Transform.LocalPosition.Y);
        var bounds = WidgetBounds.Of(child);
        return bounds == default ? bounds : (bounds.Low - place, bounds.High - place);
    }
}
