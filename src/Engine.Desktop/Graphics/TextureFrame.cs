using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Lets the drawing device draw into a texture.</summary>
sealed class TextureFrame : IDisposable
{
    public TextureFrame(uint texture)
    {
        Id = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Id);
        Rlgl.FramebufferAttach(Id, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.DisableFramebuffer();
    }

    public uint Id { get; }

    public void Dispose() => Rlgl.UnloadFramebuffer(Id);
}
