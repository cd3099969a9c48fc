using System.Numerics;

namespace Engine;

/// <summary>
/// Marks an object as something that moves, so that triggers notice it. Its values are kept for the game; only cars act on them.
/// </summary>
[Element("RigidBody")]
public sealed class RigidBody : Component
{
    [NotCopied] Collider? collider;

    /// <summary>The game moves the body itself.</summary>
    public bool IsKinematic { get; set; }

    public float Mass { get; set; } = 1;

    /// <summary>The part of a car's speed that air and ground take each second.</summary>
    public float Drag { get; set; } = 0.05f;

    /// <summary>Is asked after each step of a car, with 1 for ahead and -1 for back. True takes the step back.</summary>
    [field: NotCopied]
    public Predicate<int>? IsHeldUp { get; set; }

    /// <summary>
    /// Is asked about each solid thing that a car runs into. True when it no longer stands in the way or, for a mere probe, wouldn't.
    /// </summary>
    [field: NotCopied]
    public Func<Collider, bool, bool>? RunsOver { get; set; }

    public BodyLocks Locks { get; set; }

    /// <summary>Units a second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>The wheels' work, once the body has wheels.</summary>
    [field: NotCopied]
    internal Car? Car { get; set; }

    internal Collider? Collider => collider.Exists() ? collider : collider = Object.Get<Collider>();

    /// <summary>Leaves a car a part of its speed, after it has met something that gives way.</summary>
    public void Slow(float rest) => Car?.Slow(rest);

    protected override void OnShown() => Physics.Current.Add(this);

    protected override void OnHidden() => Physics.Current.Remove(this);
}
