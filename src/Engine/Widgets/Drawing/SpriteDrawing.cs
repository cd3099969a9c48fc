using System.Numerics;

namespace Engine;

/// <summary>Takes a picture apart into the rectangles that show it in an area: a frame and a middle, stretched or repeated.</summary>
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
        var filled = Filled(fill, from);
        if (image is null || border.IsNone)
        {
            Part(low, high, pixel, pixel + pixels, filled, false);
            return;
        }

        // A frame thicker than the area is drawn smaller.
        var room = (high - low) * density / Vector2.Max(new Vector2(border.Left + border.Right, border.Top + border.Bottom), Vector2.One);
        var perPixel = MathF.Min(1, MathF.Min(room.X, room.Y)) / density;
        for (var row = 0; row < 3; row++)
        {
            var y = SpriteBand.Of(row, low.Y, high.Y, (border.Bottom, border.Top), pixels.Y, perPixel);
            for (var column = 0; column < 3; column++)
            {
                var x = SpriteBand.Of(column, low.X, high.X, (border.Left, border.Right), pixels.X, perPixel);
                Tiles(x, y, image.IsTiled && (row == 1 || column == 1), filled);
            }
        }
    }

    /// <summary>Shows the part of the picture that a hand has passed which turns clockwise from the top.</summary>
    public void ShowClock(float fill)
    {
        Vector2 from = Vector2.UnitY, to = Vector2.UnitX;
        Span<(Vector2, Vector2)> shape = stackalloc (Vector2, Vector2)[4];
        for (var quarter = 0; quarter < 4 && fill * 4 > quarter; quarter++)
        {
            var part = MathF.Min(fill * 4 - quarter, 1);
            var count = 0;
            shape[count++] = Corner(Vector2.Zero);
            shape[count++] = Corner(from);
            if (part > 0.5f)
                shape[count++] = Corner(from + to);
            var angle = part * MathF.PI / 2;
            shape[count++] = Corner(part > 0.5f ? to + from / MathF.Tan(angle) : from + to * MathF.Tan(angle));
            painter.ShowCorners(texture, shape[..count], color);
            (from, to) = (to, -from);
        }
    }

    /// <summary>
    /// Stretches tiles a little, so that a whole number fits in and no seam shows. A short room takes a part of one tile.
    /// </summary>
    static float TileLength(float room, float tile)
    {
        var count = room / MathF.Max(tile, 1);
        return count < LeastTile ? MathF.Max(tile, 1) : room / MathF.Max(MathF.Round(count), 1);
    }

    void Tiles(SpriteBand x, SpriteBand y, bool tiled, (Vector2 Low, Vector2 High) filled)
    {
        var tile = (y.To - y.From) / density;
        if (tiled && y.Length < tile * LeastTile)
        {
            // A part of one tile fits to one end only, so it fades into the part that fits to the other.
            Row(x, y with { To = y.From + y.Length * density }, true, filled, false);
            Row(x, y with { From = y.To - y.Length * density }, true, filled, true);
            return;
        }

        var height = tiled ? TileLength(y.Length, tile) : y.Length;
        for (var bottom = y.Low; bottom < y.High - 0.01f; bottom += height)
            Row(x, y with { Low = bottom, High = MathF.Min(bottom + height, y.High) }, tiled, filled, false);
    }

    void Row(SpriteBand x, SpriteBand y, bool tiled, (Vector2 Low, Vector2 High) filled, bool fades)
    {
        var width = tiled ? TileLength(x.Length, (x.To - x.From) / density) : x.Length;
        for (var left = x.Low; left < x.High - 0.01f; left += width)
        {
            var right = MathF.Min(left + width, x.High);
            var end = x.From + (x.To - x.From) * (right - left) / width;
            // The rows of the texture count from the top, the bands from the bottom.
            Vector2 upperLeft = pixel + new Vector2(x.From, pixels.Y - y.To), lowerRight = pixel + new Vector2(end, pixels.Y - y.From);
            Part(new Vector2(left, y.Low), new Vector2(right, y.High), upperLeft, lowerRight, filled, fades);
        }
    }

    /// <summary>Shows a rectangle as far as it lies in the filled part.</summary>
    void Part(Vector2 from, Vector2 to, Vector2 upperLeft, Vector2 lowerRight, (Vector2 Low, Vector2 High) filled, bool fades)
    {
        var scale = (lowerRight - upperLeft) / (to - from);
        Vector2 a = Vector2.Max(from, filled.Low), b = Vector2.Min(to, filled.High);
        if (a.X >= b.X || a.Y >= b.Y)
            return;

        upperLeft += new Vector2(a.X - from.X, to.Y - b.Y) * scale;
        lowerRight -= new Vector2(to.X - b.X, a.Y - from.Y) * scale;
        var mirror = low + high;
        if (flipX)
            (a.X, b.X, upperLeft.X, lowerRight.X) = (mirror.X - b.X, mirror.X - a.X, lowerRight.X, upperLeft.X);
        if (flipY)
            (a.Y, b.Y, upperLeft.Y, lowerRight.Y) = (mirror.Y - b.Y, mirror.Y - a.Y, lowerRight.Y, upperLeft.Y);
        painter.Show(texture, a, b, upperLeft, lowerRight, color, fades);
    }

    (Vector2 Low, Vector2 High) Filled(float fill, FillStyle from)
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

    /// <summary>A point of the area and the pixel that it shows; the direction is 1 long towards each edge.</summary>
    (Vector2 Point, Vector2 Pixel) Corner(Vector2 direction)
    {
        var turned = new Vector2(flipX ? -direction.X : direction.X, flipY ? -direction.Y : direction.Y);
        return ((low + high + (high - low) * turned) / 2, pixel + pixels * (Vector2.One + direction * new Vector2(1, -1)) / 2);
    }
}
