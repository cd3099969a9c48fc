using System.Numerics;
using Engine;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>A picture while it is drawn: red, green, blue and opacity of each pixel, from the top left.</summary>
sealed class Picture(string name, int width, int height)
{
    public string Name { get; } = name;

    public int Width { get; } = width;

    public int Height { get; } = height;

    public SpriteBorder Border { get; init; }

    /// <summary>Edges and middle repeat when the picture grows.</summary>
    public bool IsTiled { get; init; }

    /// <summary>Pixels for a unit of the interface.</summary>
    public float Density { get; init; } = 1;

    public Vector4[] Pixels { get; } = new Vector4[width * height];

    public ref Vector4 this[int x, int y] => ref Pixels[y * Width + x];

    /// <summary>Draws with lines and curves.</summary>
    public static unsafe Picture Draw(string name, int width, int height, Action<SKCanvas> draw, SpriteBorder border = default, bool isTiled = false)
    {
        var picture = new Picture(name, width, height) { Border = border, IsTiled = isTiled };
        var pixels = new uint[width * height];
        fixed (uint* start = pixels)
        {
            var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(info, (IntPtr)start, width * sizeof(uint));
            draw(surface.Canvas);
        }

        for (var i = 0; i < pixels.Length; i++)
        {
            var color = new Vector4(pixels[i] & 255, pixels[i] >> 8 & 255, pixels[i] >> 16 & 255, pixels[i] >> 24) / 255;
            picture.Pixels[i] = color.W > 0 ? new Vector4(color.AsVector3() / color.W, color.W) : default;
        }

        return picture;
    }

    /// <summary>How dark the contour is at a point that sets off what is drawn from its ground.</summary>
    public float ContourAt(int x, int y)
    {
        const float Darkness = 0.62f;
        var contour = 0f;
        for (var down = -2; down <= 2; down++)
        {
            for (var right = -2; right <= 2; right++)
            {
                if (right * right + down * down <= 5)
                    contour = Math.Max(contour, OpacityAt(x + right, y + down - 1));
            }
        }

        return contour * Darkness;
    }

    /// <summary>The opacity of a point, which may lie outside.</summary>
    public float OpacityAt(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Height ? this[x, y].W : 0;

    /// <summary>Four bytes a pixel.</summary>
    public void CopyTo(Span<byte> target, int x, int y, int targetWidth)
    {
        for (var row = 0; row < Height; row++)
        {
            for (var column = 0; column < Width; column++)
            {
                var at = ((y + row) * targetWidth + x + column) * 4;
                BitConverter.TryWriteBytes(target[at..], ((Color)this[column, row]).ToBytes());
            }
        }
    }
}
