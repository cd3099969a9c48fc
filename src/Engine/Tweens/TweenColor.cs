using System.Numerics;

namespace Engine;

/// <summary>Colours what shows the object.</summary>
[Element("TweenColor")]
public sealed class TweenColor : ValueTween<Color>
{
    public TweenColor() => From = To = Color.White;

    public override Color Value
    {
        get => Object.Get<IHasColor>()?.Color ?? Color.White;
        set
        {
            if (Object.Get<IHasColor>() is { } shown)
                shown.Color = value;
        }
    }

    protected override Color Mix(Color from, Color to, float part) =>
        (Color)Vector4.Clamp(Vector4.Lerp(from, to, part), Vector4.Zero, Vector4.One);
}
