/*
 * Stores a texture as its size, repeat flag and unpacked pixels, and checks on reading that they
 * agree.
 */
namespace Engine;

sealed class TextureCodec : AssetCodec<Texture>
{
    protected override Texture Read(AssetReader reader)
    {
        int width = reader.ReadInt(), height = reader.ReadInt();
        var repeats = reader.ReadBool();
        var pixels = reader.ReadArray<byte>();
        // The product is taken as long because it could wrap in 32 bits: 65536 x 65536 would give
        // 0 and match an empty array.
        return width > 0 && height > 0 && (long)width * height * Texture.PixelSize == pixels.Length
            ? new Texture(width, height, pixels) { Repeats = repeats }
            : throw new InvalidDataException($"{pixels.Length} bytes make no picture of {width} x {height}.");
    }

    protected override void Write(AssetWriter writer, Texture asset)
    {
        writer.Write(asset.Width);
        writer.Write(asset.Height);
        writer.Write(asset.Repeats);
        writer.WriteArray<byte>(asset.Pixels);
    }
}
