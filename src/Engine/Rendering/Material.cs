using System.Numerics;

namespace Engine;

/// <summary>How a surface is drawn: a shader by name and the values that it takes.</summary>
public sealed class Material : Asset
{
    readonly Dictionary<string, Vector4> values;
    readonly Dictionary<string, Texture?> textures;

    public Material(string shader)
    {
        Shader = shader;
        values = [];
        textures = [];
    }

    /// <summary>A copy that can be changed without changing the original.</summary>
    public Material(Material original)
    {
        Name = original.Name;
        Shader = original.Shader;
        Queue = original.Queue;
        values = new Dictionary<string, Vector4>(original.values);
        textures = new Dictionary<string, Texture?>(original.textures);
    }

    public string Shader { get; set; }

    /// <summary>Surfaces are drawn from the lowest to the highest: 2000 solid, 3000 seen through.</summary>
    public int Queue { get; set; } = 2000;

    /// <summary>Grows with each change.</summary>
    public int Version { get; private set; }

    public Color Color
    {
        get => GetColor("_Color");
        set => Set("_Color", value);
    }

    public IReadOnlyDictionary<string, Vector4> Values => values;

    public IReadOnlyDictionary<string, Texture?> Textures => textures;

    public bool Has(string name) => values.ContainsKey(name) || textures.ContainsKey(name);

    public float GetFloat(string name) => values.GetValueOrDefault(name).X;

    public Vector4 GetVector(string name) => values.GetValueOrDefault(name);

    /// <summary>A named colour; white when it was never set.</summary>
    public Color GetColor(string name) => values.TryGetValue(name, out var value) ? (Color)value : Color.White;

    public Texture? GetTexture(string name) => textures.GetValueOrDefault(name);

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public void Set(string name, Color value) => Set(name, (Vector4)value);

    public void Set(string name, Vector4 value)
    {
        values[name] = value;
        Version++;
    }

    public void Set(string name, Texture? texture)
    {
        textures[name] = texture;
        Version++;
    }
}
