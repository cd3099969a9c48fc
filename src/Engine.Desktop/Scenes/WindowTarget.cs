namespace Engine.Desktop;

/// <summary>Where cameras draw for the window: a picture of its own that is copied there, or on slow machines the window itself.</summary>
sealed class WindowTarget(TextureStore textures) : IDisposable
{
    const int SmoothSamples = 4;

    readonly EffectPass effects = new(textures);
    GlowDrawer? glow;
    Texture? picture;
    TextureFrame? pictureFrame;
    int samples;
    bool? isCopied;

    /// <summary>The picture that the cameras draw, or null for the window itself.</summary>
    public DrawTarget? Target { get; private set; }

    /// <summary>Gets ready for the cameras that draw one after the other.</summary>
    public void Prepare(List<Camera> cameras)
    {
        effects.Find(cameras);
        var screen = Screen.Current;
        var wanted = Quality.Current.Level == 0 ? 0 : SmoothSamples;
        if (wanted == 0 && effects.IsEmpty)
        {
            Free();
            return;
        }

        if (Target is not null && Target.Width == screen.Width && Target.Height == screen.Height && samples == wanted)
            return;

        Free();
        samples = wanted;
        Target = new DrawTarget(screen.Width, screen.Height, samples);
        picture = new Texture(screen.Width, screen.Height, null);
        pictureFrame = new TextureFrame(textures.Find(picture));
    }

    public void Begin()
    {
        if (Target is not null)
            Target.Begin();
        else
            DrawState.UseWindow();
    }

    public void End()
    {
        if (Target is null)
            return;

        if (Quality.Current.Level > 0 && effects.IsEmpty)
        {
            // The small pictures are made from the finished one, and the shine is added in the window.
            Target.CopyTo(pictureFrame!.Id);
            if (!CopyToWindow(Target))
                effects.Draw(picture!);
            glow ??= new GlowDrawer();
            glow.Draw(textures.Find(picture!), Target.Width, Target.Height, DrawState.UseWindow);
            return;
        }

        if (effects.IsEmpty && CopyToWindow(Target))
            return;

        Target.CopyTo(pictureFrame!.Id);
        effects.Draw(picture!);
    }

    public void Dispose()
    {
        effects.Dispose();
        glow?.Dispose();
        Free();
    }

    /// <summary>
    /// Not all devices can make one sample of several on the way to the window; then the effect pass takes the picture there.
    /// </summary>
    bool CopyToWindow(DrawTarget from)
    {
        if (isCopied == false)
            return false;

        if (isCopied is null)
            OpenGl.HasRefused();
        from.CopyTo(0);
        isCopied ??= !OpenGl.HasRefused();
        return isCopied.Value;
    }

    void Free()
    {
        Target?.Dispose();
        pictureFrame?.Dispose();
        picture?.Unload();
        Target = null;
        pictureFrame = null;
        picture = null;
    }
}
