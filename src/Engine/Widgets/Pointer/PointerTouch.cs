using System.Numerics;

namespace Engine;

/// <summary>A finger on the screen, or the mouse with its button down, and what it does.</summary>
public sealed class PointerTouch(int id, Vector2 position, SceneObject? pressed, double time)
{
    public int Id { get; } = id;

    /// <summary>Pixels from the lower left corner.</summary>
    public Vector2 Position { get; internal set; } = position;

    /// <summary>The press has closed what lay over the pressed object.</summary>
    public bool HasClearedWay { get; internal init; }

    /// <summary>The way since the last frame in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The way since the pointer went down.</summary>
    public Vector2 TotalDelta { get; internal set; }

    /// <summary>The object on which the pointer went down.</summary>
    public SceneObject? Pressed { get; } = pressed;

    /// <summary>The object under the pointer now.</summary>
    public SceneObject? Under { get; internal set; } = pressed;

    public bool IsDragging { get; internal set; }

    /// <summary>Lifting the pointer on the pressed object will be a click.</summary>
    public bool CanClick { get; internal set; } = true;

    /// <summary>The pointer was lifted.</summary>
    public bool IsOver { get; internal set; }

    /// <summary>It has lasted so long that it is more than a click.</summary>
    public bool IsLong { get; internal set; }

    internal double Time { get; } = time;

    /// <summary>The view that is scrolled, when nothing else takes the drag.</summary>
    internal ScrollView? Scrolled { get; set; }
}
