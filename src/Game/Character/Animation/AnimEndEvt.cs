namespace Zell.Character;

/// <summary>Tells that a movement has ended or was cut off.</summary>
public class AnimEndEvt(IAnimEvtCallback? callback) : IAnimEvent
{
    protected IAnimEvtCallback? mCallback { get; } = callback;

    public bool IsCallable(float currentTime) => true;

    public virtual void Call() => mCallback?.OnPlayEnd(false);

    public virtual void Cancel() => mCallback?.OnPlayEnd(true);
}
