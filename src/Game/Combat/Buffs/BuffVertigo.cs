using CSV;

namespace Zell.Character;

/// <summary>Dazes its owner.</summary>
public sealed class BuffVertigo : BuffAction
{
    public BuffVertigo(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner, bool bPlayAnim)
        : base(srl, cfg, addUnitSrl, owner, bPlayAnim) => Expect(EBuffType.Vertigo, nameof(BuffVertigo));

    public override bool Invincible => false;

    public override bool AllowInput => false;

    public override void OnStart()
    {
        base.OnStart();
        if (!CanAnimate || Duration <= ShortestAnim)
            return;

        Interrupt();
        mOwner.AnimController?.Vertigo(Duration);
    }

    public override void OnStop()
    {
        ResumeIdle(0);
        base.OnStop();
    }

    public override bool OnAddActionBuff(EBuffType type, out bool replace) => replace = false;

    public override void OnRemoveActionBuff(EBuffType type)
    {
        if (type != EBuffType.Freeze)
            return;

        mbPlayAnim = true;
        WoundForRest(Duration, ShortestAnim);
    }
}
