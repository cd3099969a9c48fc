namespace Zell.Character;

/// <summary>An event at a moment of a movement, once in each of its rounds.</summary>
public abstract class AnimEventBase(float callTime, IAnimEvtCallback? callback) : IAnimEvent
{
    const float Latest = 0.9999f;

    float mCallTime = MathF.Min(callTime, Latest);

    protected IAnimEvtCallback? mCallback { get; } = callback;

    public bool IsCallable(float currentTime)
    {
        if (currentTime <= mCallTime)
            return false;

        mCallTime++;
        return true;
    }

    public abstract void Call();

    public abstract void Cancel();
}
