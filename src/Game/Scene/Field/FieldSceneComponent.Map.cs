using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.Scene;

partial class FieldSceneComponent
{
    const float ZombieWaveInterval = 5;

    /// <summary>Seconds for which the loading picture stays for the bodies of those who are on a shared map.</summary>
    const double LongestGathering = 6;

    double mfLastZWaveCheckTime = double.MinValue;

    bool IsOwnHome => mLocalMapCfg is { iMapType: MapTypes.HomeMap } && State.MainPlayerData is { IsHome: true };

    /// <summary>Nobody else can be there, and what happens there is told to the logic server.</summary>
    bool IsOwnMap => mLocalMapCfg is { iSyncMap: 0 } && State.MainPlayerData is { IsFriendHome: false };

    /// <summary>Shows the home that the state holds, unless a scene shows it already.</summary>
    void AdoptHome()
    {
        if (State.HomeData is not { FieldInstanceId: 0 } home)
            return;

        home.SetInstance(Id);
        HomeSceneContainer.InitScene();
    }

    /// <summary>Fills the map with what the server has placed there.</summary>
    void ResetFarmRes()
    {
        if (State.FarmMapResource is { FieldInstanceId: 0 } resource)
        {
            FarmResUtil.InitAllRes();
            resource.SetInstance(Id);
        }

        if (mLocalMapCfg is not { } map)
            return;

        if (map.iMapType is not (MapTypes.HomeMap or MapTypes.FieldSyncMap or MapTypes.ClanActivity))
        {
            if (State.FarmMapResource is null)
            {
                State.FarmMapResource = new NetFarmMapResource(map.iMapID);
                State.FarmMapResource.SetInstance(Id);
            }

            FarmResUtil.InitMyCar();
        }

        AskForZombieWave();
        ShowShared();
    }

    /// <summary>
    /// Shows whom and what the battle server has told of. It is done once more when the loading picture goes, for those who came since the first
    /// frame.
    /// </summary>
    void ShowShared()
    {
        if (mLocalMapCfg?.IsMultiPlayerMap() != true)
            return;

        UdpUnitWrapper.CreateChestUnit();
        UdpUnitWrapper.CreateDropItemUnit();
        UdpUnitWrapper.CreateMonster();
        UdpUnitWrapper.CreateNetPawn();
    }

    /// <summary>On a slow machine somebody whose body is still to come would fight unseen for seconds.</summary>
    IEnumerator<IWaitable?> WaitForCompany()
    {
        var begun = Time.Real;
        for (var looks = 0; looks < 2; looks++)
        {
            do
                yield return null;
            while (AreBodiesAwaited && Time.Real - begun < LongestGathering);
            ShowShared();
        }

        LoadingSceneComponent.SetWaitJob.Remove(LoadingConfig.wait_job_load_company);
    }

    void InitClanActivity()
    {
        if (mLocalMapCfg is { iMapType: MapTypes.ClanActivity })
            State.ClanBuilds?.lBuilds.ForEach(ClanBuildUnit.Raise);
    }

    /// <summary>Also elsewhere: a player who has just entered the game doesn't know that the late are on their way to his home.</summary>
    void AskForZombieWave()
    {
        if (NetZWaveState.Ask() || State.ZWaveState is not { } wave)
            return;

        NetZWaveState.Explain();
        if (!IsOwnHome)
            return;

        wave.AnnounceToHost();
        wave.CheckContext();
    }

    /// <summary>Not while the player is leaving: whoever came in now would stay behind with the scene.</summary>
    void CheckZombieWave()
    {
        if (LoadingSceneComponent.isLoading || State.ZWaveState is not { } wave || Time.Real - mfLastZWaveCheckTime <= ZombieWaveInterval)
            return;

        mfLastZWaveCheckTime = Time.Real;
        if (IsOwnHome)
            wave.CheckContext();
        else
            wave.AnnounceArrival();
    }

    /// <summary>Lets the team's cards tell where its members are, and how they do.</summary>
    static void WatchTeam()
    {
        if (State is not { MainPlayerData.IsTeamMap: true, NetTeamDataInfo: { } team })
            return;

        var isNews = false;
        foreach (var member in team.lMembers)
            isNews |= member.Watch(UdpUnitWrapper.Find<NetPawn>(member.PlayerId));
        if (isNews)
            Post(UIMsg.MsgCode.RefreshUdpTeamInfo);
    }

    void StartNpcRequests()
    {
        if (State.FarmMapResource is not { MapCopyId: > 0 } resource)
            return;

        if (SceneUnitContainer.MainPlayer is { } player)
            FarmResUtil.PostMainPlayerMoved(player.Position);
        if (LocalData.Instance.MapCopy.GetValueOrDefault(resource.MapCopyId) is { iNPCCheckDuration: > 0 } copy)
            npcRequests = Run(AskForNpcs(copy.iNPCCheckDuration));
    }

    static IEnumerator<IWaitable?> AskForNpcs(float seconds)
    {
        while (true)
        {
            yield return Wait.Seconds(seconds);
            SendNpcPlayerRequest();
        }
    }

    /// <summary>Drops the state that was shown here. What was made for the next map stays.</summary>
    void DropState()
    {
        if (State.HomeData?.FieldInstanceId == Id)
        {
            State.HomeData = null;
            State.HomeBlackMerchant = null;
            State.HomeAttackRecords = null;
            HomeSceneContainer.ClearScene();
        }

        if (State.FarmMapResource?.FieldInstanceId == Id)
            State.FarmMapResource = null;

        // The next display has no cards yet, so whoever is still there is news to it.
        State.NetTeamDataInfo?.lMembers.ForEach(static member => member.Watch(null));
    }

    /// <summary>
    /// Others who are in the same home are shown once the server knows where the player stands, and on a shared map nobody touches him before.
    /// </summary>
    void Appear()
    {
        if ((mLocalMapCfg is not { iMapType: MapTypes.HomeMap } && mLocalMapCfg?.IsMultiPlayerMap() != true)
            || SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        if (State.MainPlayerData is { WakesAtHome: true } info)
        {
            info.WakesAtHome = false;
            if (FindBedside() is { } place)
            {
                // Something else may stand close to the bed.
                GeometryExtensions.GetNearestWalkablePos(place.Position, out var stand);
                player.RefreshPosOrDir(stand, place.Rotation);
            }
        }

        player.TellPlace();
    }

    static Transform? FindBedside() => State.MyHomeData?.lBuilds.Find(static build => build is NetHomeBuildBed) is { BuildSrl: var bed }
        ? HomeSceneContainer.GetUnit<HomeUnitCouch>(bed)?.StandSlot
        : null;

    /// <summary>Tells the servers that the player has gone. After a lost connection they know.</summary>
    void LeaveMap()
    {
        if (mLocalMapCfg is not { } map)
            return;

        var network = NetworkManager.Instance;
        if (map.IsMultiPlayerMap() && LoadingSceneComponent.LoadedCfg != map)
        {
            State.MainPlayerData?.OnQuitSyncMap();
            network.BattleProxy?.C2SPlayerLeaveScene(new());
            network.CloseBattleClient();
        }
        else if (map.iMapType == MapTypes.HomeMap && !network.Sync2UdpSvr)
        {
            UdpUnitWrapper.ClearAllUnit_New();
        }

        if (!network.IsReconnect)
            network.MapProxy?.ProtoQuitCurMapRequest(
                new() { mapType = map.iMapType, leavesGame = LoadingSceneComponent.LoadSceneName == LoadingConfig.login });
        network.IsReconnect = false;
    }
}
