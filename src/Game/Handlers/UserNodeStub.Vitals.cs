using Game.ServerCore.pb;
using Wyx.Services;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Network;

partial class UserNodeStub
{
    const string MostInfection = "InfectMax";

    protected override void OnProtoUpdateHpResponse(PBCMD code, ProtoUpdateHpResponse ret)
    {
        if (ret.attackHeroId != 0)
        {
            State.HeroData?.UpdateHp(ret);
            return;
        }

        if (State.MainPlayerData is not { } player)
            return;

        player.CostHpType = ret.type;
        player.Mending = ret.toCome;
        player.UpdateHp(ret.curHp);
        if (ret is { type: LocalData.CostHpType_Fight, addHp: < 0 })
        {
            Danger.Current.OnStruck();
            State.GuideInfo?.OnStruck();
        }

        Post(UIMsg.MsgCode.UpdatePlayerHp);
        if (ret.addHp != 0 || ret.toCome == 0)
            ShowNumber(ret.addHp, ret.addHp < 1 ? UIFloatTextMsg.EUITextMsgCode.Damage : UIFloatTextMsg.EUITextMsgCode.Healing);
        if (player.CurHP != 0 || LoadingSceneComponent.LoadSceneName != LoadingConfig.mainMap)
            return;

        Server?.ProtoMapReviveRequest(new());
        WyxGameService.messageBus.Post(UIMsg.NetWait_START);
    }

    protected override void OnProtoUpdateHungerResponse(PBCMD code, ProtoUpdateHungerResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        player.HasEaten |= ret.addHunger > 0 && player.CurHP > 0;
        player.CurHunger = Limit(ret.curHunger, player.csvData.iMaxHunger);
        Post(UIMsg.MsgCode.UpdateHunger, ret.addHunger);
    }

    protected override void OnProtoUpdateThirstyResponse(PBCMD code, ProtoUpdateThirstyResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        player.HasEaten |= ret.addThirsty > 0 && player.CurHP > 0;
        player.CurThirsty = Limit(ret.curThirsty, player.csvData.iMaxThirsty);
        Post(UIMsg.MsgCode.UpdateThirsty, ret.addThirsty);
    }

    protected override void OnProtoUpdateBrainResponse(PBCMD code, ProtoUpdateBrainResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        player.CurBrain = Limit(ret.curBrain, player.csvData.iMaxBrain);
        Post(UIMsg.MsgCode.UpdateBrain, ret.addBrain);
    }

    protected override void OnProtoUpdatePollutionResponse(PBCMD code, ProtoUpdatePollutionResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        var most = Tables.Globals.MaxPollution;
        player.CurPollution = Limit(ret.curPollution, most);
        Post(UIMsg.MsgCode.PollutionWarning, most > 0 ? (float)player.CurPollution / most : 0f);
    }

    protected override void OnProtoWeakTimeUpdateResponse(PBCMD code, ProtoWeakTimeUpdateResponse ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        player.RecvWeakingTime = ret.weakTime;
        Post(UIMsg.MsgCode.UpdatePlayerWeakTime);
        if (player.IsSyncMap)
            Server?.ProtoUdpPlayerInfoUpdate(new());
    }

    protected override void OnS2CUpdateInfect(PBCMD code, S2CUpdateInfect ret)
    {
        if (State.MainPlayerData is not { } player)
            return;

        var old = player.CurInfect;
        player.CurInfect = Limit(ret.infect, Tables.Globals.GetIntValue(MostInfection));
        Post(UIMsg.MsgCode.UpdateInfect);
        if (ret.infect != old)
            ShowNumber(ret.infect - old, UIFloatTextMsg.EUITextMsgCode.Infect);
    }

    protected override void OnProtoDeathResponse(PBCMD code, ProtoDeathResponse ret)
    {
        NetworkManager.Instance.CloseBattleClient();
        State.MainPlayerData?.HasDied = true;
        var death = new PlayerDeadData(ret.drops, ret.reliveTime, ret.backSkill);
        if (!ret.backSkill || State.MainPlayerData is not { } player)
        {
            Post(UIMsg.MsgCode.PlayerDead, death);
            return;
        }

        foreach (var kennel in CSV.CSVDogHouse.DataList.Where(row => row.iExtraSkillId == 0))
            ActorContainer.SpawnPickBackDog(kennel.iMonsterID, ret);

        // The dog's time begins now, not when the player went down.
        player.RealDeadTime = Engine.Time.Real;
        player.TellDeathLater(death);
    }

    /// <summary>What he has lost may be the best that he finds again.</summary>
    protected override void OnProtoPlayerDeathClearResponse(PBCMD code, ProtoPlayerDeathClearResponse ret)
    {
        State.MainPlayerData?.DeathClear();
        State.ShownGear?.Clear();
    }

    /// <summary>A table without a limit means that there is none of it.</summary>
    static int Limit(int value, int most) => Math.Clamp(value, 0, Math.Max(0, most));

    static void ShowNumber(int value, UIFloatTextMsg.EUITextMsgCode kind)
    {
        if (SceneUnitContainer.MainPlayer is { } unit)
            WyxGameService.messageBus.Post(BuffManager.CreateDamageDisplay(unit, value, kind));
    }
}
