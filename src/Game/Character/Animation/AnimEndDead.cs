/*
 * Reports a fall to OnDeadPlayEnd whether it ended or was cancelled; only the flag differs.
 */
namespace Zell.Character;

/// <summary>Tells that somebody has fallen.</summary>
public sealed class AnimEndDead(IAnimEvtCallback? callback) : AnimEndEvt(callback)
{
    public override void Call() => mCallback?.OnDeadPlayEnd(false);

    public override void Cancel() => mCallback?.OnDeadPlayEnd(true);
}
