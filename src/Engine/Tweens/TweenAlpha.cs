namespace Engine;

/// <summary>Fades what shows the object: a widget, a panel or a renderer.</summary>
[Element("TweenAlpha")]
public sealed class TweenAlpha : FloatTween
{
    public TweenAlpha() => From = To = 1;

    public override float Value
    {
        get => Object.Get<IHasAlpha>()?.Alpha ?? 1;
        set
        {
            if (Object.Get<IHasAlpha>() is { } shown)
                shown.Alpha = Math.Clamp(value, 0, 1);
        }
    }
}
