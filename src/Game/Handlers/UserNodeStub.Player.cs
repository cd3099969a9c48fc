using Game.ServerCore.pb;
using SDK;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoUpdateGoldInfoResponse(PBCMD code, ProtoUpdateGoldInfoResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        player.GGold = ret.golds;
        Post(UIMsg.MsgCode.UpdatePlayerGold);
    }

    protected override void OnProtoUpdateSilverInfoResponse(PBCMD code, ProtoUpdateSilverInfoResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        player.Silver = ret.silver;
        Post(UIMsg.MsgCode.UpdatePlayerSliver);
        RunAwaiting(ret);
    }

    protected override void OnProtoUpdatePointInfoResponse(PBCMD code, ProtoUpdatePointInfoResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        player.CurPoint = ret.points;
        player.SeenPoints = Math.Min(player.SeenPoints, ret.points);
        Post(UIMsg.MsgCode.UpdatePlayerPoint);
    }

    protected override void OnS2CConversion(PBCMD code, S2CConversion ret)
    {
        State.MainPlayerData?.RefreshClip(ret.num);
        Post(UIMsg.MsgCode.UpdatePlayerGold);
        Post(UIMsg.MsgCode.RefreshGoodsMessage);
        RunAwaiting(ret);
    }

    protected override void OnProtoUpdateExpAndLevelInfoResponse(PBCMD code, ProtoUpdateExpAndLevelInfoResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        var isHigher = player.UpdateLvExp(ret.level, ret.exp);
        Post(UIMsg.MsgCode.UpdatePlayerLevel, new PlayerLevelUp(ret.addExp, isHigher));
        if (!isHigher)
            return;

        HomeSceneContainer.OnPlayerLevelUp();
        State.GuideInfo?.OnPlayerLevelUp();
        State.NetAllTimeLimitGiftStateData?.CheckTrriggerCondition();
        SdkMgr.Instance.Sdk?.LevelUpUpload();
    }

    protected override void OnS2CPlayerAttrChange(PBCMD code, S2CPlayerAttrChange ret)
    {
        State.MainPlayerData?.Attr.Refresh(ret.attrs);
        Post(UIMsg.MsgCode.OnRefreshCharacterAttr);
        Post(UIMsg.MsgCode.UpdatePlayerHp);
        Post(UIMsg.MsgCode.UpdateInfect);
    }

    protected override void OnS2CUpdateRoleZombieMonsterMapId(PBCMD code, S2CUpdateRoleZombieMonsterMapId ret) =>
        State.MainPlayerData?.UpdateRoleZombie(ret.roleZombieMonsterMapIds);

    protected override void OnProtoUpdateSystemSettigResponse(PBCMD code, ProtoUpdateSystemSettigResponse ret) =>
        State.Options = new NetOptions(ret.setting);

    protected override void OnS2CUpdatePhoneInfo(PBCMD code, S2CUpdatePhoneInfo ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        if (player.Phone < ret.phone)
            Post(UIMsg.MsgCode.ShowTipMsg, TextFormat.Fill(Tables.GetString("txt_phone_get"), ret.phone - player.Phone, ret.phone));
        player.Phone = ret.phone;
        Post(UIMsg.MsgCode.RefreshChatItemNum);
    }

    protected override void OnProtoUpdatephysicalPowerResponse(PBCMD code, ProtoUpdatephysicalPowerResponse ret)
    {
        State.MainPlayerData?.SetCurStamina(ret.curPhysicalPower);
        Post(UIMsg.MsgCode.UpdatePlayerStamina);
        if (!NetworkManager.Instance.Awaits(ret))
            return;

        EndWait();
        RunItemCallback(ret);
    }

    protected override void OnProtoPhysicalPowerInfoResponse(PBCMD code, ProtoPhysicalPowerInfoResponse ret)
    {
        State.MainPlayerData?.OnPhysicalPowerInfo(ret.physicalPower, ret.refreshTime);
        Post(UIMsg.MsgCode.UpdatePlayerStamina);
    }
}
