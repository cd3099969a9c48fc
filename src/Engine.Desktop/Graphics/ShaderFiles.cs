namespace Engine.Desktop;

/// <summary>The texts of the shaders, which are built into the program. A line "#include name" takes in another file.</summary>
static class ShaderFiles
{
    const string Include = "#include ";

    public static string Read(string name)
    {
        using var stream = typeof(ShaderFiles).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException($"There is no shader file {name}.");
        using var reader = new StreamReader(stream);
        var lines = reader.ReadToEnd().Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            if (lines[i].StartsWith(Include, StringComparison.Ordinal))
                lines[i] = Read(lines[i][Include.Length..].Trim());
        }

        return string.Join('\n', lines);
    }
}
