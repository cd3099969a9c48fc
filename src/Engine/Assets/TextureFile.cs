using StbImageSharp;

namespace Engine;

/// <summary>Makes textures of the bytes of PNG and JPEG files.</summary>
public static class TextureFile
{
    const int MostPixels = 4096 * 4096;

    /// <summary>The picture, or null when the bytes are none or it is too large.</summary>
    public static Texture? Read(byte[] file)
    {
        try
        {
            using var stream = new MemoryStream(file, false);
            if (ImageInfo.FromStream(stream) is not { } info || (long)info.Width * info.Height > MostPixels)
                return null;

            var image = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
            return new Texture(image.Width, image.Height, image.Data);
        }
        catch (Exception)
        {
            return null;
        }
    }
}
