using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Brings the picture of the cameras to the window, changed by the effects that are switched on.</summary>
sealed class EffectPass(TextureStore textures) : IDisposable
{
    const int RampSlot = 1;
    const int GlowSlot = 2;
    const int OpennessSlot = 3;

    readonly Dictionary<Touches, ShaderProgram> programs = [];
    readonly FullTriangle triangle = new();
    GreyScale? grey;
    WaterWave? wave;
    Blur? blur;

    /// <summary>What the shader does to the picture, by the names that it asks for.</summary>
    [Flags]
    enum Touches
    {
        None = 0,
        Grey = 1,
        Ramp = 2,
        Wave = 4,
        Blur = 8,
        Glow = 16,
        Occluded = 32,
    }

    public bool IsEmpty => grey is null && wave is null && blur is null;

    /// <summary>Finds the running effects of all cameras that show the world in the window.</summary>
    public void Find(List<Camera> cameras)
    {
        grey = null;
        wave = null;
        blur = null;
        foreach (var camera in cameras)
        {
            if (camera.Target is null && !camera.ShowsInterface)
                Take(camera.Object.Components);
        }
    }

    /// <param name="picture">What the cameras have drawn.</param>
    /// <param name="glow">What shines beyond its edges, if anything may.</param>
    /// <param name="occlusion">How much light things take from each other, if that was found.</param>
    public void Draw(Texture picture, GlowDrawer? glow, OcclusionDrawer? occlusion)
    {
        DrawState.Reset();
        Rlgl.DisableColorBlend();
        var shader = Find(Choose(glow is not null, occlusion is not null));
        shader.Use();
        shader.Set("uPicture", 0);
        shader.Set("uRamp", RampSlot);
        shader.Set("uGlow", GlowSlot);
        shader.Set("uOpenness", OpennessSlot);
        shader.Set("uSize", new Vector2(picture.Width, picture.Height));
        shader.Set("uWave", new Vector2(wave?.Strength ?? 0, wave?.Running ?? 0));
        shader.Set("uRadius", blur?.Radius ?? 0);
        occlusion?.Use(OpennessSlot);
        glow?.Use(GlowSlot);
        textures.Use(grey?.Ramp, RampSlot);
        textures.Use(picture);
        triangle.Draw();
    }

    public void Dispose()
    {
        foreach (var program in programs.Values)
            program.Dispose();
        triangle.Dispose();
    }

    void Take(IReadOnlyList<Component> components)
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ScreenEffect { IsRunning: true } effect)
                continue;

            grey = effect as GreyScale ?? grey;
            wave = effect as WaterWave ?? wave;
            blur = effect as Blur ?? blur;
        }
    }

    Touches Choose(bool glows, bool isOccluded)
    {
        var touches = Touches.None;
        if (grey is not null)
            touches |= Touches.Grey;
        if (grey?.Ramp.Exists() == true)
            touches |= Touches.Ramp;
        if (wave is not null)
            touches |= Touches.Wave;
        if (blur is not null)
            touches |= Touches.Blur;
        if (glows)
            touches |= Touches.Glow;
        if (isOccluded)
            touches |= Touches.Occluded;
        return touches;
    }

    ShaderProgram Find(Touches touches)
    {
        if (programs.TryGetValue(touches, out var program))
            return program;

        var defines = new List<string>();
        foreach (var touch in Enum.GetValues<Touches>())
        {
            if ((touches & touch) != 0)
                defines.Add(touch.ToString().ToUpperInvariant());
        }

        return programs[touches] = new ShaderProgram("Full.vert", "Effects.frag", [.. defines]);
    }
}
