namespace Engine;

/// <summary>
/// Moves one value of its object from a start to an end. It plays while it is enabled, so an enabled tween of a template plays as soon as
/// it is shown, and switches itself off at the end.
/// </summary>
public abstract class Tween : Component
{
    [NotCopied] readonly List<Action> finished = [];
    float waited;

    public float Duration { get; set; } = 1;

    /// <summary>Seconds between the start and the first move.</summary>
    public float Delay { get; set; }

    public TweenStyle Repeat { get; set; }

    /// <summary>Bends the way from start to end; its values may go beyond both. None goes straight.</summary>
    public Curve? Curve { get; set; }

    /// <summary>Keeps going when play is slowed down or stopped.</summary>
    public bool UsesRealTime { get; set; } = true;

    /// <summary>How far the tween is: 0 at the start, 1 at the end.</summary>
    public float Factor { get; private set; }

    public bool IsReversed { get; private set; }

    /// <summary>What to call when the tween arrives at either end. Handlers may be added, removed and cleared at any time.</summary>
    public IList<Action> Finished => finished;

    /// <summary>Plays from where the tween is towards the end.</summary>
    public void PlayForward() => Play(false);

    /// <summary>Plays from where the tween is back to the start.</summary>
    public void PlayReverse() => Play(true);

    /// <summary>Goes to the place where the tween begins: the start, or the end of a reversed one.</summary>
    public void ResetToBeginning()
    {
        waited = 0;
        Sample(IsReversed ? 1 : 0);
    }

    /// <summary>Shows the tween at a point of its way, from 0 to 1, and goes on from there when it plays.</summary>
    public void Sample(float factor)
    {
        Factor = Math.Clamp(factor, 0, 1);
        Apply(Curve?.At(Factor) ?? Factor);
    }

    /// <summary>Sets the value; the part is 0 at the start, 1 at the end, and may lie beyond.</summary>
    protected abstract void Apply(float part);

    protected override void OnFrame()
    {
        var clock = World.Current.Clock;
        var seconds = UsesRealTime ? clock.RealDeltaTime : clock.DeltaTime;
        if (waited < Delay)
        {
            waited += seconds;
            if (waited < Delay)
                return;

            seconds = waited - Delay;
        }

        var step = Duration > 0 ? seconds / Duration : 1;
        var next = IsReversed ? Factor - step : Factor + step;
        switch (Repeat)
        {
            case TweenStyle.Loop:
                Sample(next - MathF.Floor(next));
                break;
            case TweenStyle.PingPong:
                Bounce(next);
                break;
            default:
                Sample(next);
                if (IsReversed ? next <= 0 : next >= 1)
                    Finish();
                break;
        }
    }

    void Play(bool reversed)
    {
        IsReversed = reversed;
        waited = 0;
        Enabled = true;
    }

    void Bounce(float next)
    {
        if (next is < 0 or > 1)
            IsReversed = !IsReversed;
        var way = MathF.Abs(next) % 2;
        Sample(way > 1 ? 2 - way : way);
    }

    void Finish()
    {
        Enabled = false;
        foreach (var handler in finished.ToArray())
            handler();
    }
}
