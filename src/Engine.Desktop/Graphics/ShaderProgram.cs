using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A program that runs on the drawing device, read from the files under "Shaders" or beside the pass that uses it.</summary>
public sealed unsafe class ShaderProgram : IDisposable
{
    const string Version = "#version 330\n";

    readonly Dictionary<string, int> places = new(StringComparer.Ordinal);
    readonly Raylib_cs.Shader shader;

    /// <summary>Builds the program from "name.vert" and "name.frag".</summary>
    /// <param name="name">The name of both files.</param>
    /// <param name="defines">Words, or words with values such as "LAMPS 4", that both files can ask for.</param>
    public ShaderProgram(string name, params ReadOnlySpan<string> defines) : this($"{name}.vert", $"{name}.frag", defines)
    {
    }

    public ShaderProgram(string vertexFile, string fragmentFile, params ReadOnlySpan<string> defines)
    {
        var head = new StringBuilder(Version);
        foreach (var define in defines)
            head.Append("#define ").Append(define).Append('\n');

        shader = Raylib.LoadShaderFromMemory(head + ShaderFiles.Read(vertexFile), head + ShaderFiles.Read(fragmentFile));
        if (shader.Id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException(
                $"The drawing device refuses {vertexFile} with {fragmentFile} ({string.Join(", ", defines)}).");
    }

    public void Use() => Rlgl.EnableShader(shader.Id);

    public void Set(string name, int value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Int, 1);

    public void Set(string name, float value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector2 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec2, 1);

    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Rlgl.SetUniform(Find(name), first, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    public void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* first = values)
            Rlgl.SetUniform(Find(name), first, (int)ShaderUniformDataType.Vec3, values.Length);
    }

    public void Set(string name, ReadOnlySpan<int> values)
    {
        fixed (int* first = values)
            Rlgl.SetUniform(Find(name), first, (int)ShaderUniformDataType.Int, values.Length);
    }

    /// <summary>Sets a matrix that takes row vectors, as System.Numerics has them.</summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Find(name), Matrix4x4.Transpose(value));

    public void Dispose() => Raylib.UnloadShader(shader);

    int Find(string name)
    {
        if (places.TryGetValue(name, out var place))
            return place;

        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return places[name] = Rlgl.GetLocationUniform(shader.Id, (sbyte*)text);
    }
}
