namespace Engine;

sealed class TextureCodec : AssetCodec<Texture>
{
    const int PixelSize = 4;

    protected override Texture Read(AssetReader reader) => ReadTexture(reader);

    protected override void Write(AssetWriter writer, Texture asset) => WriteTexture(writer, asset);

    internal static Texture ReadTexture(AssetReader reader)
    {
        int width = reader.ReadInt(), height = reader.ReadInt();
        var repeats = reader.ReadBool();
        var pixels = reader.ReadArray<byte>();
        return width > 0 && height > 0 && (long)width * height * PixelSize == pixels.Length
            ? new Texture(width, height, pixels) { Repeats = repeats }
            : throw new InvalidDataException($"{pixels.Length} bytes make no picture of {width} x {height}.");
    }

    internal static void WriteTexture(AssetWriter writer, Texture texture)
    {
        writer.Write(texture.Width);
        writer.Write(texture.Height);
        writer.Write(texture.Repeats);
        writer.WriteArray<byte>(texture.Pixels);
    }
}
