using Engine;

namespace Zell.Scene;

/// <summary>Tells how a map was cut into streamed chunks.</summary>
[Element("ZellSeamlessMapExporter")]
public sealed class ZellSeamlessMapExporter : Component
{
    public const string scene_effect_root = "scene_effect_root";

    public int HorizonCount { get; set; } = 1;

    public int VerticalCount { get; set; } = 1;

    public float ChunkSize { get; set; } = 96;

    /// <summary>How many chunks the editor has written.</summary>
    public int mProcessed { get; set; }

    /// <summary>The folder of the scene that was cut, for the editor.</summary>
    public string mRootSceneDir { get; set; } = "";

    public string mRootScene { get; set; } = "";
}
