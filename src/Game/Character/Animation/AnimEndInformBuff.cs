namespace Zell.Character;

/// <summary>Tells a buff that the movement it caused is over.</summary>
public sealed class AnimEndInformBuff(BuffManager? buffMgr, int buffSrl) : AnimEndEvt(null)
{
    public override void Call() => buffMgr?.OnAnimEnd(buffSrl);

    public override void Cancel() => buffMgr?.OnAnimCancel(buffSrl);
}
