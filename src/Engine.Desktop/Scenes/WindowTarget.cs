using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Where cameras draw for the window: a picture of its own that is copied there, or on slow machines the window itself.</summary>
sealed class WindowTarget(TextureStore textures) : IDisposable
{
    const int SmoothSamples = 4;

    readonly EffectPass effects = new(textures);
    DrawTarget? target;
    Texture? picture;
    TextureFrame? pictureFrame;
    int samples;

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

        if (target is not null && target.Width == screen.Width && target.Height == screen.Height && samples == wanted)
            return;

        Free();
        samples = wanted;
        target = new DrawTarget(screen.Width, screen.Height, samples);
        picture = new Texture(screen.Width, screen.Height, null);
        pictureFrame = new TextureFrame(textures.Find(picture));
    }

    public void Begin()
    {
        if (target is not null)
            target.Begin();
        else
            DrawState.UseWindow();
    }

    public void End()
    {
        if (target is null)
            return;

        // A picture with several samples can only be copied to one of the same format, which the window need not have.
        target.CopyTo(pictureFrame!.Id);
        if (effects.IsEmpty)
        {
            Rlgl.BindFramebuffer(OpenGl.ReadFramebuffer, pictureFrame.Id);
            Rlgl.BindFramebuffer(OpenGl.DrawFramebuffer, 0);
            OpenGl.CopyColors(target.Width, target.Height);
        }
        else
        {
            effects.Draw(picture!);
        }
    }

    public void Dispose()
    {
        effects.Dispose();
        Free();
    }

    void Free()
    {
        target?.Dispose();
        pictureFrame?.Dispose();
        picture?.Unload();
        target = null;
    }
}
