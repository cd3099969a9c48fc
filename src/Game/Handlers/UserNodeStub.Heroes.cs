using Game.ServerCore.pb;
using Zell.Character;
using Zell.Scene;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnS2CGetAllHerosInfo(PBCMD code, S2CGetAllHerosInfo ret) => State.HeroData?.Refresh(ret);

    protected override void OnS2CHeroInfoUpdateResult(PBCMD code, S2CHeroInfoUpdateResult ret) =>
        State.HeroData?.OnS2CHeroInfoUpdateResult(ret);

    /// <summary>Whoever can't strike any more drops the blow for which he was winding up.</summary>
    protected override void OnS2CBuffUpdate(PBCMD code, S2CBuffUpdate ret)
    {
        if (UnitOf(ret.resId) is not { BuffMgr: { } buffs } unit)
            return;

        var blow = unit.SkillMgr?.RunningSkill;
        buffs.AddBuff(ret.buff.buffId);
        if (!buffs.IsAllowSkill && blow is not null && blow == unit.SkillMgr?.RunningSkill)
            unit.SkillMgr.ForceStopSkill();
    }

    protected override void OnS2CBuffRemove(PBCMD code, S2CBuffRemove ret) => UnitOf(ret.resId)?.BuffMgr?.RemoveBuff(ret.buffId);

    static CharacterCombat? UnitOf(long netSrl) => SceneUnitContainer.GetUnit<CharacterCombat>(NetUnitMapping.GetUnitSrl(netSrl));
}
