namespace Engine;

/// <summary>Keeps what is dropped on it or on something below it.</summary>
[Element("DropArea")]
public sealed class DropArea : Component
{
    /// <summary>The object under which dropped things are put; this one when there is none.</summary>
    public SceneObject? Target { get; set; }
}
