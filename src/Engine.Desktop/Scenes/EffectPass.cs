using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Brings the picture of the cameras to the window, changed by the effects that are switched on.</summary>
sealed class EffectPass(TextureStore textures) : IDisposable
{
    readonly Dictionary<(bool Grey, bool Ramp, bool Wave, bool Blur), ShaderProgram> programs = [];
    readonly FullTriangle triangle = new();
    GreyScale? grey;
    WaterWave? wave;
    Blur? blur;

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

    public void Draw(Texture picture)
    {
        DrawState.Reset();
        Rlgl.DisableColorBlend();
        var shader = Find((grey is not null, grey?.Ramp.Exists() == true, wave is not null, blur is not null));
        shader.Use();
        shader.Set("uPicture", 0);
        shader.Set("uRamp", 1);
        shader.Set("uSize", new Vector2(picture.Width, picture.Height));
        shader.Set("uWave", new Vector2(wave?.Strength ?? 0, wave?.Running ?? 0));
        shader.Set("uRadius", blur?.Radius ?? 0);
        textures.Use(grey?.Ramp, 1);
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

    ShaderProgram Find((bool Grey, bool Ramp, bool Wave, bool Blur) key)
    {
        if (programs.TryGetValue(key, out var program))
            return program;

        List<string> defines = [];
        if (key.Grey)
            defines.Add("GREY");
        if (key.Ramp)
            defines.Add("RAMP");
        if (key.Wave)
            defines.Add("WAVE");
        if (key.Blur)
            defines.Add("BLUR");
        return programs[key] = new ShaderProgram("Full.vert", "Effects.frag", [.. defines]);
    }
}
