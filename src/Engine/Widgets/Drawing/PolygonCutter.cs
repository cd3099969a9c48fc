using System.Numerics;

namespace Engine;

/// <summary>Cuts shapes that don't stand straight to a rectangle of the screen.</summary>
sealed class PolygonCutter
{
    WidgetVertex[] shape = new WidgetVertex[12];
    WidgetVertex[] next = new WidgetVertex[12];

    /// <summary>What is left of a shape without dents; it holds until the next call.</summary>
    public ReadOnlySpan<WidgetVertex> Cut(ReadOnlySpan<WidgetVertex> corners, ScreenBox box)
    {
        corners.CopyTo(shape);
        var count = corners.Length;
        if (float.IsFinite(box.Left))
        {
            count = Cut(count, new Vector3(1, 0, -box.Left));
            count = Cut(count, new Vector3(-1, 0, box.Right));
            count = Cut(count, new Vector3(0, 1, -box.Top));
            count = Cut(count, new Vector3(0, -1, box.Bottom));
        }

        return shape.AsSpan(0, count);
    }

    /// <summary>Drops what lies on the far side of a line: x and y of the line's direction inwards, and its distance.</summary>
    int Cut(int count, Vector3 line)
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            ref readonly var a = ref shape[i];
            ref readonly var b = ref shape[(i + 1) % count];
            float from = a.X * line.X + a.Y * line.Y + line.Z, to = b.X * line.X + b.Y * line.Y + line.Z;
            if (from >= 0)
                next[kept++] = a;
            if (from < 0 != to < 0)
                next[kept++] = Between(a, b, from / (from - to));
        }

        (shape, next) = (next, shape);
        return kept;
    }

    static WidgetVertex Between(in WidgetVertex a, in WidgetVertex b, float part) => a with
    {
        X = a.X + (b.X - a.X) * part,
        Y = a.Y + (b.Y - a.Y) * part,
        U = a.U + (b.U - a.U) * part,
        V = a.V + (b.V - a.V) * part,
        Color = a.Color & 0xffffff | (uint)float.Lerp(a.Color >> 24, b.Color >> 24, part) << 24,
    };
}
