using K4os.Compression.LZ4;

namespace Engine;

/// <summary>
/// The pixels of a large picture, packed in bands of rows. The drawing device has them unpacked; this copy takes a fifth of the room.
/// </summary>
public sealed class PackedPixels
{
    public const int BandHeight = 64;

    readonly int rowSize;
    readonly int height;
    readonly byte[][] bands;

    PackedPixels(int width, int height, byte[][] bands)
    {
        rowSize = width * Texture.PixelSize;
        this.height = height;
        this.bands = bands;
    }

    public int BandSize => BandHeight * rowSize;

    /// <summary>Unpacks the band that holds a row into a buffer of <see cref="BandSize"/>, and answers its rows from that one on.</summary>
    public Span<byte> Unpack(int row, Span<byte> buffer)
    {
        var band = buffer[..SizeOf(row / BandHeight)];
        LZ4Pickler.Unpickle(bands[row / BandHeight], band);
        return band[(row % BandHeight * rowSize)..];
    }

    internal static PackedPixels Pack(int width, int height, byte[] pixels) => new(width, height,
        [.. pixels.Chunk(BandHeight * width * Texture.PixelSize).AsParallel().AsOrdered()
            .Select(band => LZ4Pickler.Pickle(band, LZ4Level.L09_HC))]);

    internal static PackedPixels Read(AssetReader reader, int width, int height)
    {
        var packed = new PackedPixels(width, height, new byte[reader.ReadCount(sizeof(int))][]);
        for (var i = 0; i < packed.bands.Length; i++)
            packed.bands[i] = reader.ReadArray<byte>();

        return width is > 0 and <= ushort.MaxValue && height > 0 && packed.bands.Length == (height - 1) / BandHeight + 1
            && packed.bands.Index().All(band => LZ4Pickler.UnpickledSize(band.Item) == packed.SizeOf(band.Index))
                ? packed
                : throw new InvalidDataException($"These bands make no picture of {width} x {height}.");
    }

    internal void Write(AssetWriter writer)
    {
        writer.Write(bands.Length);
        foreach (var band in bands)
            writer.WriteArray<byte>(band);
    }

    int SizeOf(int band) => Math.Min(BandHeight, height - band * BandHeight) * rowSize;
}
