namespace Engine.Desktop;

/// <summary>The shader programs of all surfaces, built when they are first needed and again when the quality changes.</summary>
sealed class SurfacePrograms : IDisposable
{
    readonly Dictionary<(string File, bool Skinned, bool Faded), SurfaceProgram> programs = [];
    int quality = -1;

    public SurfaceProgram Find(in Look look, bool forShadow)
    {
        if (quality != Quality.Current.Level)
        {
            Dispose();
            quality = Quality.Current.Level;
        }

        var key = (forShadow ? "Shadow" : look.Kind.File, look.Skinned, look.Faded);
        if (!programs.TryGetValue(key, out var program))
            programs[key] = program = Build(key);
        return program;
    }

    public void Dispose()
    {
        foreach (var program in programs.Values)
            program.Shader.Dispose();
        programs.Clear();
    }

    SurfaceProgram Build((string File, bool Skinned, bool Faded) key)
    {
        List<string> defines = [$"QUALITY {quality}", $"LAMPS {Lighting.MostLamps}", key.File.ToUpperInvariant()];
        if (key.Skinned)
            defines.Add("SKINNED");
        if (key.Faded)
            defines.Add("FADED");
        return new SurfaceProgram(new ShaderProgram("Surface.vert", $"{key.File}.frag", [.. defines]));
    }
}

/// <summary>A shader program and the view whose values it has.</summary>
sealed class SurfaceProgram(ShaderProgram shader)
{
    public ShaderProgram Shader { get; } = shader;

    public int View { get; set; }
}
