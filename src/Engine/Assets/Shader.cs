namespace Engine;

/// <summary>A way of drawing surfaces that materials name.</summary>
public sealed class Shader : Asset
{
    public Shader(string name) => Name = name;
}
