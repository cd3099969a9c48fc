/*
 * Stores a sheet as the size and packed pixels of one texture, followed by the pictures cut from
 * it. Writing reuses pixels that are already packed and packs the raw ones otherwise. Reading
 * builds the texture first, because each picture refers to it and is checked against its size.
 */
using System.Numerics;

namespace Engine;

sealed class SpriteSheetCodec : AssetCodec<SpriteSheet>
{
    protected override SpriteSheet Read(AssetReader reader)
    {
        int width = reader.ReadInt(), height = reader.ReadInt();
        var texture = new Texture(width, height, null) { Packed = PackedPixels.Read(reader, width, height) };
        var images = new SpriteImage[reader.ReadCount(32)];
        for (var i = 0; i < images.Length; i++)
            images[i] = ReadImage(reader, texture);
        return new SpriteSheet(texture, images);
    }

    protected override void Write(AssetWriter writer, SpriteSheet asset)
    {
        var texture = asset.Texture;
        writer.Write(texture.Width);
        writer.Write(texture.Height);
        (texture.Packed ?? PackedPixels.Pack(texture.Width, texture.Height, texture.Pixels!)).Write(writer);
        writer.Write(asset.Images.Count);
        foreach (var image in asset.Images)
        {
            writer.Write(image.Name);
            writer.Write(image.X);
            writer.Write(image.Y);
            writer.Write(image.Width);
            writer.Write(image.Height);
            writer.WriteValue(image.Border);
            writer.Write(image.IsTiled);
            writer.Write(image.Density);
            writer.WriteValue(image.Pivot);
        }
    }

    static SpriteImage ReadImage(AssetReader reader, Texture texture)
    {
        var name = reader.ReadText();
        int x = reader.ReadInt(), y = reader.ReadInt(), width = reader.ReadInt(), height = reader.ReadInt();
        // Subtracting the size instead of adding it to the position avoids an overflow with huge
        // values. In a sheet 100 wide, a picture 30 wide may start at 70, but 71 throws.
        if (x < 0 || y < 0 || width < 0 || height < 0 || x > texture.Width - width || y > texture.Height - height)
            throw new InvalidDataException($"The picture \"{name}\" lies outside its sheet.");

        // Initializers run in the order they are written, so these reads must keep the order in
        // which Write puts the values.
        return new SpriteImage(texture, x, y, width, height)
        {
            Name = name,
            Border = reader.Read<SpriteBorder>(),
            IsTiled = reader.ReadBool(),
            Density = reader.ReadFloat(),
            Pivot = reader.Read<Vector2>(),
        };
    }
}
