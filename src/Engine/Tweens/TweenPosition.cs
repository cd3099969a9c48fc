using System.Numerics;

namespace Engine;

/// <summary>Moves the object within its parent.</summary>
[Element("TweenPosition")]
public sealed class TweenPosition : VectorTween
{
    public override Vector3 Value
    {
        get => Transform.LocalPosition;
        set => Transform.LocalPosition = value;
    }
}
