namespace Engine;

/// <summary>A tween between two values of a kind.</summary>
public abstract class ValueTween<T> : Tween where T : struct
{
    public T From { get; set; }

    public T To { get; set; }

    /// <summary>The value as the object has it now.</summary>
    public abstract T Value { get; set; }

    /// <summary>Plays from the present value to another one.</summary>
    public void PlayTo(T target, float duration)
    {
        From = Value;
        To = target;
        Duration = duration;
        Sample(0);
        PlayForward();
    }

    protected sealed override void Apply(float part) => Value = Mix(From, To, part);

    protected abstract T Mix(T from, T to, float part);
}
