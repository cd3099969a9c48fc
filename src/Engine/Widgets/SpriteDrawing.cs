using System.Numerics;

namespace Engine;

/// <summary>Takes a picture apart into the rectangles that show it in an area: a frame, edges and a middle, stretched or repeated.</summary>
readonly ref struct SpriteDrawing(Painter painter, SpriteImage? image, Vector2 low, Vector2 high, Color color, bool flipX, bool flipY)
{
    const float LeastTile = 0.5f;

    readonly Texture? texture = image?.Texture;
    readonly float density = image?.Density ?? 1;
    readonly Vector2 pixel = image is null ? default : new Vector2(image.X, image.Y);
    readonly Vector2 pixels = image is null ? default : new Vector2(image.Width, image.Height);

    /// <summary>Shows the picture with its frame as far as it is filled.</summary>
    public void Show(SpriteBorder border, float fill, FillStyle from)
    {
        var (from1, to1) = Filled(fill, from);
        if (image is null || border.IsNone)
        {
            Part(low, high, pixel, pixel + pixels, from1, to1);
            return;
        }

        var size = high - low;
        var shrink = MathF.Min(1, MathF.Min(size.X * density / MathF.Max(border.Left + border.Right, 1), size.Y * density / MathF.Max(border.Top + border.Bottom, 1)));
        for (var row = 0; row < 3; row++)
        {
            var y = Band(row, low.Y, high.Y, border.Bottom, border.Top, pixels.Y, shrink);
            for (var column = 0; column < 3; column++)
                Tiles(Band(column, low.X, high.X, border.Left, border.Right, pixels.X, shrink), y, image.IsTiled && (row == 1 || column == 1), from1, to1);
        }
    }

    /// <summary>Shows the part of the picture that a hand has passed which turns clockwise from the top.</summary>
    public void ShowClock(float fill)
    {
        Vector2 middle = (low + high) / 2, half = (high - low) / 2;
        Vector2 from = Vector2.UnitY, to = Vector2.UnitX;
        Span<(Vector2, Vector2)> shape = stackalloc (Vector2, Vector2)[4];
        for (var quarter = 0; quarter < 4 && fill * 4 > quarter; quarter++)
        {
            var part = MathF.Min(fill * 4 - quarter, 1);
            var count = 0;
            shape[count++] = Corner(middle, half, Vector2.Zero);
            shape[count++] = Corner(middle, half, from);
            if (part > 0.5f)
                shape[count++] = Corner(middle, half, from + to);
            shape[count++] = Corner(middle, half, part > 0.5f ? to + from * MathF.Tan((1 - part) * MathF.PI / 2) : from + to * MathF.Tan(part * MathF.PI / 2));
            painter.ShowCorners(texture, shape[..count], color);
            (from, to) = (to, -from);
        }
    }

    /// <summary>One of the three parts of an axis: where it lies, and from which to which pixel of the picture it shows.</summary>
    (float Low, float High, float From, float To) Band(int number, float start, float end, float first, float last, float length, float shrink)
    {
        float inner = start + first / density * shrink, outer = end - last / density * shrink;
        return number switch
        {
            0 => (start, inner, 0, first),
            1 => (inner, outer, first, length - last),
            _ => (outer, end, length - last, length),
        };
    }

    void Tiles((float Low, float High, float From, float To) x, (float Low, float High, float From, float To) y, bool tiled, Vector2 from, Vector2 to)
    {
        float room = y.High - y.Low, tile = (y.To - y.From) / density;
        if (tiled && room < tile * LeastTile)
        {
            // A part of one tile fits to one end only, so it fades into the part that fits to the other.
            Row(x, (y.Low, y.High, y.From, y.From + room * density), true, false, from, to);
            Row(x, (y.Low, y.High, y.To - room * density, y.To), true, true, from, to);
            return;
        }

        var height = tiled ? TileLength(room, tile) : room;
        for (var bottom = y.Low; bottom < y.High - 0.01f; bottom += height)
            Row(x, (bottom, MathF.Min(bottom + height, y.High), y.From, y.To), tiled, false, from, to);
    }

    void Row((float Low, float High, float From, float To) x, (float Low, float High, float From, float To) y, bool tiled, bool fades, Vector2 from, Vector2 to)
    {
        var width = tiled ? TileLength(x.High - x.Low, (x.To - x.From) / density) : x.High - x.Low;
        for (var left = x.Low; left < x.High - 0.01f; left += width)
        {
            var right = MathF.Min(left + width, x.High);
            var u = x.From + (x.To - x.From) * (right - left) / width;
            // The rows of the texture count from the top, the bands from the bottom.
            Vector2 upperLeft = pixel + new Vector2(x.From, pixels.Y - y.To), lowerRight = pixel + new Vector2(u, pixels.Y - y.From);
            Part(new Vector2(left, y.Low), new Vector2(right, y.High), upperLeft, lowerRight, from, to, fades);
        }
    }

    /// <summary>Stretches tiles a little, so that a whole number fits in and no seam shows. A short room takes a part of one tile.</summary>
    static float TileLength(float room, float tile)
    {
        var count = room / MathF.Max(tile, 1);
        return count < LeastTile ? MathF.Max(tile, 1) : room / MathF.Max(MathF.Round(count), 1);
    }

    /// <summary>Shows a rectangle as far as it lies in the filled part.</summary>
    void Part(Vector2 from, Vector2 to, Vector2 upperLeft, Vector2 lowerRight, Vector2 least, Vector2 most, bool fades = false)
    {
        var scale = (lowerRight - upperLeft) / (to - from);
        Vector2 a = Vector2.Max(from, least), b = Vector2.Min(to, most);
        if (a.X >= b.X || a.Y >= b.Y)
            return;

        upperLeft += new Vector2(a.X - from.X, to.Y - b.Y) * scale;
        lowerRight -= new Vector2(to.X - b.X, a.Y - from.Y) * scale;
        if (flipX)
            (a.X, b.X, upperLeft.X, lowerRight.X) = (low.X + high.X - b.X, low.X + high.X - a.X, lowerRight.X, upperLeft.X);
        if (flipY)
            (a.Y, b.Y, upperLeft.Y, lowerRight.Y) = (low.Y + high.Y - b.Y, low.Y + high.Y - a.Y, lowerRight.Y, upperLeft.Y);
        painter.Show(texture, a, b, upperLeft, lowerRight, color, fades);
    }

    (Vector2 From, Vector2 To) Filled(float fill, FillStyle from)
    {
        var size = (high - low) * fill;
        return from switch
        {
            FillStyle.Left => (low, high with { X = low.X + size.X }),
            FillStyle.Right => (low with { X = high.X - size.X }, high),
            FillStyle.Bottom => (low, high with { Y = low.Y + size.Y }),
            FillStyle.Top => (low with { Y = high.Y - size.Y }, high),
            _ => (low, high),
        };
    }

    (Vector2, Vector2) Corner(Vector2 middle, Vector2 half, Vector2 direction)
    {
        var turned = new Vector2(flipX ? -direction.X : direction.X, flipY ? -direction.Y : direction.Y);
        return (middle + half * turned, pixel + pixels / 2 + pixels / 2 * new Vector2(direction.X, -direction.Y));
    }
}
