using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A picture that one shader draws and another reads, smoothly between its pixels.</summary>
sealed class ShaderPicture : IDisposable
{
    readonly uint texture;
    readonly TextureFrame frame;

    public unsafe ShaderPicture(int width, int height, PixelFormat format = PixelFormat.UncompressedR8G8B8A8)
    {
        texture = Rlgl.LoadTexture(null, width, height, format, 1);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        frame = new TextureFrame(texture);
    }

    /// <summary>Leaves its framebuffer bound.</summary>
    public void Begin() => Rlgl.EnableFramebuffer(frame.Id);

    /// <summary>Puts it into a texture slot.</summary>
    public void Use(int slot)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
    }

    public void Dispose()
    {
        frame.Dispose();
        Rlgl.UnloadTexture(texture);
    }
}
