using System.Numerics;
using Engine;

namespace ContentBuilder.Models;

/// <summary>A node of a model: shapes that stay together, what can be found by name, and what its object carries.</summary>
sealed class Part(string name, Part? parent)
{
    public string Name { get; } = name;

    public Part? Parent { get; } = parent;

    /// <summary>The point in the model around which the part turns.</summary>
    public Vector3 Place { get; init; }

    /// <summary>How the part is turned in the model.</summary>
    public Quaternion Turn { get; init; } = Quaternion.Identity;

    public bool IsOff { get; init; }

    public List<PartShape> Shapes { get; } = [];

    /// <summary>Puts something else than shapes on the part's object, whose contents may be turned.</summary>
    public List<Action<SceneObject, Quaternion>> Extras { get; } = [];
}
