using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Where a camera draws for a texture: a picture with smooth edges that is copied there.</summary>
sealed class TextureTarget : DeviceTexture
{
    const int Samples = 4;

    readonly DrawTarget smooth;
    readonly TextureFrame frame;

    TextureTarget(RenderTexture texture) : base(TextureStore.Load(texture))
    {
        Version = texture.Version;
        smooth = new DrawTarget(texture.Width, texture.Height, texture.IsSmooth ? Samples : 0);
        frame = new TextureFrame(Id);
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
        smooth.CopyTo(frame.Id);
        Rlgl.DisableFramebuffer();
    }

    protected override void Free()
    {
        smooth.Dispose();
        frame.Dispose();
        base.Free();
    }
}
