namespace Engine;

[Element("TweenHeight")]
public sealed class TweenHeight : FloatTween
{
    public override float Value
    {
        get => Object.Get<IHasSize>()?.Height ?? 0;
        set
        {
            if (Object.Get<IHasSize>() is { } sized)
                sized.Height = value;
        }
    }
}
