using System.Numerics;

namespace Engine;

/// <summary>Sizes the object.</summary>
[Element("TweenScale")]
public sealed class TweenScale : VectorTween
{
    public TweenScale() => From = To = Vector3.One;

    public override Vector3 Value
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }
}
