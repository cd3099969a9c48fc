namespace Engine;

[Element("TweenWidth")]
public sealed class TweenWidth : FloatTween
{
    public override float Value
    {
        get => Object.Get<IHasSize>()?.Width ?? 0;
        set
        {
            if (Object.Get<IHasSize>() is { } sized)
                sized.Width = value;
        }
    }
}
