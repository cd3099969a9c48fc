using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>What stands in for the objects whose names hold a pattern.</summary>
public sealed class ToolReplacePair
{
    public string src { get; set; } = "";

    public Template? dest { get; set; }

    public float uniformScale { get; set; } = 1;

    public Vector3 uniformRotate { get; set; }

    public Vector3 uniformOffset { get; set; }
}

/// <summary>Knows which templates replace which objects of a scene.</summary>
[Element("SceneObjReplacer")]
public sealed class SceneObjReplacer : Component
{
    public List<ToolReplacePair> replaceList { get; set; } = [new()];

    /// <summary>The first pair whose pattern occurs in the object's name.</summary>
    public ToolReplacePair? GetTemplate(Transform item) =>
        replaceList.Find(pair => pair.src.Length > 0 && item.Name.Contains(pair.src, StringComparison.Ordinal));
}
