using CSV;

namespace Zell.Character;

/// <summary>Stops its owner in the middle of a movement.</summary>
public sealed class BuffFreeze : BuffAction
{
    public BuffFreeze(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner, bool bPlayAnim)
        : base(srl, cfg, addUnitSrl, owner, bPlayAnim) => Expect(EBuffType.Freeze, nameof(BuffFreeze));

    public override void OnStart()
    {
        base.OnStart();
        if (mbPlayAnim)
            mOwner.AnimController?.Pause();
    }

    public override void OnStop()
    {
        if (mbPlayAnim)
            mOwner.AnimController?.Resume();
        base.OnStop();
    }

    public override bool OnAddActionBuff(EBuffType type, out bool replace) => replace = type == EBuffType.Freeze;
}
