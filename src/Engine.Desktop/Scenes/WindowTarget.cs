using System.Numerics;

namespace Engine.Desktop;

/// <summary>Where cameras draw for the window: a picture of its own that is copied there, or on slow machines the window itself.</summary>
sealed class WindowTarget(TextureStore textures) : IDisposable
{
    const int SmoothSamples = 4;

    readonly EffectPass effects = new(textures);
    GlowDrawer? glow;
    OcclusionDrawer? occlusion;
    Texture? picture;
    TextureFrame? pictureFrame;
    int samples;
    bool isOccluded;

    /// <summary>The picture that the cameras draw, or null for the window itself.</summary>
    public DrawTarget? Target { get; private set; }

    /// <summary>Gets ready for the cameras that draw one after the other.</summary>
    public void Prepare(List<Camera> cameras)
    {
        effects.Find(cameras);
        isOccluded = false;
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

    /// <summary>Finds, for a camera that has the effect, where the solid things drawn so far take light from each other.</summary>
    public void Occlude(Camera camera, Vector2 fog, Openings openings)
    {
        if (Target is null || camera.IsOrthographic || camera.Object.Get<AmbientOcclusion>() is not { IsRunning: true } effect)
            return;

        occlusion ??= new OcclusionDrawer();
        occlusion.Find(effect, camera, Target, fog, openings);
        isOccluded = true;
        Target.Begin();
    }

    public void End()
    {
        if (Target is null)
            return;

        Target.CopyTo(pictureFrame!.Id);
        var glows = Quality.Current.Level > 0 && effects.IsEmpty;
        if (glows)
        {
            glow ??= new GlowDrawer();
            glow.Find(textures.Find(picture!), Target.Width, Target.Height);
        }

        effects.Draw(picture!, glows ? glow : null, isOccluded ? occlusion : null);
    }

    public void Dispose()
    {
        effects.Dispose();
        glow?.Dispose();
        occlusion?.Dispose();
        Free();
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
