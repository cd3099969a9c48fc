using System.Numerics;

namespace Engine;

/// <summary>A shape that rays hit and that walkers touch. It follows its object and counts only while it runs.</summary>
public abstract class Collider : Component
{
    [NotCopied] Bounds bounds;
    [NotCopied] int measuredVersion = -1;
    bool isTrigger;

    /// <summary>A trigger stops nothing: it tells its object's listeners who enters and leaves.</summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            if (isTrigger == value)
                return;

            var physics = IsListed ? Physics.Current : null;
            physics?.Remove(this);
            isTrigger = value;
            physics?.Add(this);
        }
    }

    /// <summary>The box along the world's axes around the shape.</summary>
    public Bounds Bounds
    {
        get
        {
            if (measuredVersion != Transform.Version)
            {
                bounds = LocalBounds.Transformed(Transform.Matrix);
                measuredVersion = Transform.Version;
            }

            return bounds;
        }
    }

    /// <summary>The box around the shape as the object sees it.</summary>
    public abstract Bounds LocalBounds { get; }

    /// <summary>The place in the tree of boxes; -1 outside it.</summary>
    [field: NotCopied]
    internal int Leaf { get; set; } = -1;

    [field: NotCopied]
    internal bool HasMoved { get; set; }

    bool IsListed => Leaf >= 0;

    /// <summary>The box of the shape, turned like the object.</summary>
    internal TurnedBox Box => new(LocalBounds, Transform.Matrix);

    /// <summary>Where a ray enters the shape.</summary>
    public abstract bool Cast(Ray ray, float length, out float distance);

    internal virtual bool Touches(in TurnedBox box) => Box.Touches(box);

    protected override void OnShown()
    {
        Physics.Current.Add(this);
        Transform.Moved += NoteMove;
    }

    protected override void OnHidden()
    {
        Transform.Moved -= NoteMove;
        Physics.Current.Remove(this);
    }

    /// <summary>To be called when the shape has changed.</summary>
    protected void Reshape()
    {
        measuredVersion = -1;
        NoteMove();
    }

    /// <summary>A ray as the object sees it, with the same distances along it; false for an object without size.</summary>
    private protected bool ToLocal(Ray ray, out Vector3 origin, out Vector3 direction)
    {
        var visible = Matrix4x4.Invert(Transform.Matrix, out var inverse);
        origin = Vector3.Transform(ray.Origin, inverse);
        direction = Vector3.TransformNormal(ray.Direction, inverse);
        return visible;
    }

    void NoteMove()
    {
        if (IsListed && !HasMoved)
            Physics.Current.NoteMove(this);
    }
}
