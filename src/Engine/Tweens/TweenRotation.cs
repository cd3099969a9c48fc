using System.Numerics;

namespace Engine;

/// <summary>Turns the object by angles in degrees, so that it can make whole turns.</summary>
[Element("TweenRotation")]
public sealed class TweenRotation : VectorTween
{
    public override Vector3 Value
    {
        get => Transform.LocalAngles;
        set => Transform.LocalAngles = value;
    }
}
