using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Where a camera draws for a texture: a picture with smooth edges that is copied there.</summary>
sealed class TextureTarget : DeviceTexture
{
    const int Samples = 4;

    readonly DrawTarget smooth;
    readonly uint frame;

    TextureTarget(RenderTexture texture) : base(TextureStore.Load(texture))
    {
        Version = texture.Version;
        smooth = new DrawTarget(texture.Width, texture.Height, Samples);
        frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(frame);
        Rlgl.FramebufferAttach(frame, Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.DisableFramebuffer();
    }

    public static TextureTarget Of(RenderTexture texture)
    {
        if (texture.DeviceData is TextureTarget known)
            return known;

        texture.DeviceData?.Dispose();
        var made = new TextureTarget(texture);
        texture.DeviceData = made;
        return made;
    }

    public void Begin() => smooth.Begin();

    /// <summary>Takes the picture over. What is drawn next goes to the window.</summary>
    public void End()
    {
        smooth.CopyTo(frame);
        Rlgl.DisableFramebuffer();
    }

    public override void Dispose()
    {
        if (Id == 0)
            return;

        smooth.Dispose();
        Rlgl.UnloadFramebuffer(frame);
        base.Dispose();
    }
}
