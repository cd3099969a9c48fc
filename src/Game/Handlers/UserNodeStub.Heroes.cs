using Game.ServerCore.pb;
using Zell.Character;
using Zell.Scene;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnS2CGetAllHerosInfo(PBCMD code, S2CGetAllHerosInfo ret) => State.HeroData?.Refresh(ret);

    protected override void OnS2CHeroInfoUpdateResult(PBCMD code, S2CHeroInfoUpdateResult ret) =>
        State.HeroData?.OnS2CHeroInfoUpdateResult(ret);

    protected override void OnS2CBuffUpdate(PBCMD code, S2CBuffUpdate ret) => BuffsOf(ret.resId)?.AddBuff(ret.buff.buffId);

    protected override void OnS2CBuffRemove(PBCMD code, S2CBuffRemove ret) => BuffsOf(ret.resId)?.RemoveBuff(ret.buffId);

    static BuffManager? BuffsOf(long netSrl) => SceneUnitContainer.GetUnit<CharacterCombat>(NetUnitMapping.GetUnitSrl(netSrl))?.BuffMgr;
}
