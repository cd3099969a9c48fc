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

    /// <summary>A march that never began says that no wave is on its way.</summary>
    protected override void OnProtoZombieWaveStateResponse(PBCMD code, ProtoZombieWaveStateResponse ret)
    {
        State.ZWaveState = ret.state is { startTime: > 0 } ? new NetZWaveState(ret.state) : null;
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

    /// <summary>What a wave has done to the buildings comes blow by blow.</summary>
    protected override void OnProtoZombieWaveBuildingInfoResponse(PBCMD code, ProtoZombieWaveBuildingInfoResponse ret)
    {
    }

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
            Post(UIMsg.MsgCode.OpenHomeAttackRecords, new List<PbAttackHomeInfo> { record });
        (State.ZWaveContext, State.ZWaveState) = (null, null);
    }

    static void OfferHome(RobberyPlyaerInfo home)
    {
        State.RobMap.ResetMapInfo(home);
        MainMapSceneContainer.ResetNpcHome(home.mapId);
    }
}
