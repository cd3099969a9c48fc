namespace Engine;

/// <summary>A picture: four bytes a pixel, red first, rows from the top.</summary>
public class Texture : Asset
{
    public const int PixelSize = 4;

    public Texture(int width, int height, byte[]? pixels)
    {
        Width = width;
        Height = height;
        Pixels = pixels;
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Null when the picture is packed, or only on the drawing device.</summary>
    public byte[]? Pixels { get; private set; }

    /// <summary>Stands for the pixels of a sheet that was loaded.</summary>
    public PackedPixels? Packed { get; internal set; }

    /// <summary>Repeats beyond the edges instead of keeping the last colour.</summary>
    public bool Repeats { get; set; }

    /// <summary>Grows when the pixels change, so that the drawing device takes them anew.</summary>
    public int Version { get; private set; }

    /// <summary>What the drawing device keeps for this texture.</summary>
    public IDisposable? DeviceData { get; set; }

    public void Replace(byte[] pixels)
    {
        Pixels = pixels;
        Packed = null;
        Version++;
    }

    /// <summary>A copy of the pixels of a part; clear where there are none.</summary>
    public byte[] Cut(int x, int y, int width, int height)
    {
        var part = new byte[width * height * PixelSize];
        var band = new byte[Packed?.BandSize ?? 0];
        var rows = Pixels is null ? [] : Pixels.AsSpan(y * Width * PixelSize);
        for (var row = 0; row < height && (Pixels is not null || Packed is not null); row++)
        {
            if (rows.IsEmpty)
                rows = Packed!.Unpack(y + row, band);
            rows.Slice(x * PixelSize, width * PixelSize).CopyTo(part.AsSpan(row * width * PixelSize));
            rows = rows[(Width * PixelSize)..];
        }

        return part;
    }

    protected override void OnUnloaded()
    {
        DeviceData?.Dispose();
        DeviceData = null;
        Pixels = null;
        Packed = null;
    }
}

/// <summary>A picture that a camera draws.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height, null)
{
    /// <summary>Edges are smoothed, which takes several times as long.</summary>
    public bool IsSmooth { get; init; } = true;
}
