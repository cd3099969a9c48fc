using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnGetRobberyPlyaerResponse(PBCMD code, GetRobberyPlyaerResponse ret)
    {
        ret.robberyPlyaers.ForEach(OfferHome);
        if (State.MainPlayerData?.CurMapState.state == NetPlayerMapState.Walking)
            MainMapSceneContainer.HandleMovingMap();
    }

    protected override void OnRefreshRobberyResponse(PBCMD code, RefreshRobberyResponse ret)
    {
        EndWait();
        OfferHome(ret.robberyPlyaer);
        Post(UIMsg.MsgCode.RefershMapInfo);
    }

    protected override void OnEnterRobberyPlyaerResponse(PBCMD code, EnterRobberyPlyaerResponse ret)
    {
        EndWait();
        if (State.RobMap.GetInfo(ret.mapId) is not { } target)
        {
            MyLog.LogError("try enter robbery home not initialized!");
            return;
        }

        target.OnEnterMap();
        State.MyHomeData?.EndProtection();
        State.HomeData = new RobNetHomeLand(target.PlayerId);
        State.HomeData.ResetBuildings(target.BuildingProto ?? []);
        LoadingSceneComponent.StartLoad(ret.mapId, 0);
    }

    protected override void OnOpenNpcPlayerHomeBoxResponse(PBCMD code, OpenNpcPlayerHomeBoxResponse ret)
    {
        EndWait();
        State.MainPlayerData?.CurOpenBoxSkilledNumber = ret.openBoxSkilledNumber;
        if (!ret.isOpen || State.HomeData?.GetBuilding<NetHomeBuild>(ret.buildSrl) is not { } building)
        {
            State.HomeData?.GetBuilding<NetHomeRobBox>(ret.buildSrl)?.OnPickBroken();
            ShowTip("txt_robhome_lockpic_openfailed");
            return;
        }

        if (building is NetHomeRobBox box)
        {
            box.OnOpened();
            HomeSceneContainer.OnOpenRobBox(ret.buildSrl);
            HomeSceneContainer.UpdateBuildState(ret.buildSrl);
        }

        Post(UIMsg.MsgCode.OnOpenBuildBox, ret.buildSrl);
    }

    protected override void OnNpcPlayerHomeItemUpdateResponse(PBCMD code, NpcPlayerHomeItemUpdateResponse ret)
    {
        switch (State.HomeData?.GetBuilding<NetHomeBuild>(ret.buildSrl))
        {
            case NetHomeRobBox box:
                box.ResetInfo(ret.changeItems);
                Post(UIMsg.MsgCode.RefreshBoxBag);
                NetworkManager.Instance.OnBoxChanged(box.ItemBox.Empty);
                break;
            case NetHomeRobProduction bench:
                EndWait();
                bench.ResetInfo(ret.changeItems);
                Post(UIMsg.MsgCode.RefreshBuildProduction, bench);
                break;
            case NetHomeBuildBike bike:
                bike.ResetInfo(ret.changeItems);
                Post(UIMsg.MsgCode.RefreshCarItem, bike);
                EndWait();
                break;
            case NetHomeRobCar car:
                car.ResetInfo(ret.changeItems);
                Post(UIMsg.MsgCode.RefreshCarItem, car);
                break;
            case NetHomeRobDogHouse kennel:
                EndWait();
                kennel.ResetInfo(ret.changeItems);
                Post(UIMsg.MsgCode.RefreshDogHouse, kennel);
                break;
            case null when State.HomeData is not null:
                MyLog.LogError("NpcPlayerHomeItemUpdateResponse 返回的build srl没有对应的建筑");
                break;
        }
    }

    protected override void OnTortureOtherPlayerResponse(PBCMD code, TortureOtherPlayerResponse ret)
    {
        if (ret.item is null)
            ShowTip("txt_homecage_prisoner_no_drop");
        RunAwaiting(ret);
    }

    protected override void OnHomeRevengeResponse(PBCMD code, HomeRevengeResponse ret)
    {
        EndWait();
        if (ret.matchState != NetRobberyMapInfo.RevengeMatch_Success)
        {
            ShowTip(ret.matchState switch
            {
                NetRobberyMapInfo.RevengeMatch_AlreadyMatched => "txt_RevengeMatch_AlreadyMatched",
                NetRobberyMapInfo.RevengeMatch_AlreadyRevenged => "txt_RevengeMatch_AlreadyRevenged",
                NetRobberyMapInfo.RevengeMatch_InvalidRecord => "txt_RevengeMatch_InvalidRecord",
                NetRobberyMapInfo.RevengeMatch_AlreadyMatchOther => "txt_RevengeMatch_AlreadyMatchOther",
                _ => "txt_RevengeMatch_NoRevegable",
            });
            return;
        }

        if (ret.robberyPlyaer is not { } target)
            return;

        if (State.MyHomeData?.GetBuilding<NetHomeBuildRobLogs>(ret.buildSrl) is { } log)
        {
            log.OnRevengeMatched(target.otherPlayerId);
            Post(UIMsg.MsgCode.UpdateHomeAttackRecords);
        }

        State.RobMap.ResetMapInfo(target);
        Post(UIMsg.MsgCode.NetMessage, new UINetMsgData(0,
            Tables.GetString("msg_box_notification"), Tables.GetString("txt_RevengeMapCreated")));
    }

    /// <summary>A march that never began says that no wave is on its way.</summary>
    protected override void OnProtoZombieWaveStateResponse(PBCMD code, ProtoZombieWaveStateResponse ret)
    {
        var before = State.ZWaveState;
        State.IsNightUncertain = false;
        State.ZWaveState = ret.state is { startTime: > 0 } ? new NetZWaveState(ret.state) : null;
        if (State.ZWaveState is { } wave)
        {
            NetZWaveState.Explain();

            // Whoever has heard that they wait for the end of a visit needn't hear after each that they come.
            if (!State.HaveLateTurnedBack || !wave.IsAwaitingNight)
                wave.AnnounceNews(before);
            if (SleepersSun.Current.TakeCall())
                NetZWaveState.AskIn();
        }

        State.HaveLateTurnedBack = State.ZWaveState is null && (before is not null || State.HaveLateTurnedBack);
        State.ZWaveContext?.ResetLostLuxury(ret.state?.costLuxury ?? 0);
        Post(UIMsg.MsgCode.ZombieWaveStateReceived);
    }

    protected override void OnProtoZombieWaveStartResponse(PBCMD code, ProtoZombieWaveStartResponse ret)
    {
        if (State.ZWaveState is { } wave)
            (State.ZWaveContext ??= new NetZombieWaveContext(wave.LostLuxury)).SpwanHomeZombies(ret.res);
        else
            MyLog.LogError("ProtoZombieWaveStartResponse 收到时 ZWaveState 为空");
    }

    /// <summary>What the late have done to the buildings, or what of it has been mended.</summary>
    protected override void OnProtoZombieWaveBuildingInfoResponse(PBCMD code, ProtoZombieWaveBuildingInfoResponse ret) =>
        ret.builds.ForEach(NetZombieWaveContext.Damage);

    protected override void OnS2CWallGaps(PBCMD code, S2CWallGaps ret) => State.WallGaps = new WallGaps(ret.walls);

    protected override void OnProtoZombieWaveAttackBuildResponse(PBCMD code, ProtoZombieWaveAttackBuildResponse ret)
    {
        if (State.ZWaveContext is { } context)
            context.ZombieWaveAttackBuild(ret.info);
        else
            MyLog.LogError("ProtoZombieWaveAttackBuildResponse 收到 ZWaveContext为空");
    }

    protected override void OnProtoZombieWaveEndResponse(PBCMD code, ProtoZombieWaveEndResponse ret)
    {
        if (ret.attackRecord is { } record)
        {
            State.MyHomeData?.RaidLog?.Add(record);
            SmallTalk.Current.NoteNight(record, isMissed: false);
            Post(UIMsg.MsgCode.OpenHomeAttackRecords, new List<PbAttackHomeInfo> { record });
        }

        State.ZWaveContext = null;
        State.ZWaveState = null;
    }

    static void OfferHome(RobberyPlyaerInfo home)
    {
        State.RobMap.ResetMapInfo(home);
        MainMapSceneContainer.ResetNpcHome(home.mapId);
    }
}
