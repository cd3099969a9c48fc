namespace Engine.Desktop;

/// <summary>The shader programs of all surfaces, built when they are first needed and again when the quality changes.</summary>
sealed class SurfacePrograms : IDisposable
{
    const string Shadow = "Shadow";

    readonly Dictionary<(string File, SurfaceTraits Traits, int Lamps), SurfaceProgram> programs = [];
    int quality = -1;

    public SurfaceProgram Find(in Look look, Lighting lighting)
    {
        var traits = lighting.IsMasked ? look.Traits | SurfaceTraits.Masked : look.Traits;
        if ((traits & SurfaceTraits.Rippled) != 0 && look.Texture.Exists()
            && RenderState.Current.Keywords.Contains(RenderState.WaterReflective))
            traits |= SurfaceTraits.Mirroring;
        return Find((look.Kind.File, traits, lighting.LampCount));
    }

    public SurfaceProgram FindShadow(in Look look) => Find((Shadow, look.Traits, 0));

    public void Dispose()
    {
        foreach (var program in programs.Values)
            program.Shader.Dispose();
        programs.Clear();
    }

    SurfaceProgram Find((string, SurfaceTraits, int) key)
    {
        if (quality != Quality.Current.Level)
        {
            Dispose();
            quality = Quality.Current.Level;
        }

        if (!programs.TryGetValue(key, out var program))
            programs[key] = program = Build(key);
        return program;
    }

    SurfaceProgram Build((string File, SurfaceTraits Traits, int Lamps) key)
    {
        List<string> defines = [$"QUALITY {quality}", $"LAMPS {key.Lamps}", key.File.ToUpperInvariant()];
        foreach (var trait in Enum.GetValues<SurfaceTraits>())
        {
            if ((key.Traits & trait) != 0)
                defines.Add(trait.ToString().ToUpperInvariant());
        }

        return new SurfaceProgram(new ShaderProgram("Surface.vert", $"{key.File}.frag", [.. defines]));
    }
}

/// <summary>A shader program and the view whose values it has.</summary>
sealed class SurfaceProgram(ShaderProgram shader)
{
    public ShaderProgram Shader { get; } = shader;

    public int View { get; set; }
}
