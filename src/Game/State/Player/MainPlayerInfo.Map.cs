using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

partial class MainPlayerInfo
{
    const int HomeMapType = 1;
    const int NpcHomeMapType = 5;
    const int FieldSyncMapType = 7;
    const int TeamMapType = 8;
    const int ClanActivityMapType = 9;

    /// <summary>The maps on which players don't fight each other.</summary>
    const int FirstPeacefulMode = 1, LastPeacefulMode = 2;

    RealtimeMapState mRealtimeMap;

    /// <summary>What the player does on a map other than the one he has walked to.</summary>
    public enum RealtimeMapState
    {
        None = 0,
        FriendVisit = 1,
        SyncMap = 2,
        NarrateGuide = 3,
    }

    /// <summary>The walk between maps, and with it the map to return to.</summary>
    public NetPlayerMapState CurMapState { get; }

    /// <summary>Null as long as the tables don't know the map.</summary>
    public CSVMapConfig? CurMapCfg { get; private set; }

    /// <summary>The server's cell on a map that players share; -1 for none.</summary>
    public int SeverCellID { get; set; } = -1;

    public int CurMapId => mRealtimeMap == RealtimeMapState.None ? CurMapState.toMapId : CurMapCfg?.iMapID ?? 0;

    public int CurMapType => CurMapCfg?.iMapType ?? 0;

    public int MapCombatMode => CurMapCfg?.iCombatMode ?? 0;

    /// <summary>No player harms another here.</summary>
    public bool IsAmongFriends => IsHome || IsFriendHome || MapCombatMode is >= FirstPeacefulMode and <= LastPeacefulMode;

    public string BGMPath => CurMapCfg?.sBGM ?? "";

    public bool IsHome => Is(RealtimeMapState.None, HomeMapType);

    public bool IsNpcHome => Is(RealtimeMapState.None, NpcHomeMapType);

    public bool IsSyncMap => IsTeamMap || IsFieldSyncMap || IsClanActivityMap;

    public bool IsTeamMap => Is(RealtimeMapState.SyncMap, TeamMapType);

    public bool IsFieldSyncMap => Is(RealtimeMapState.SyncMap, FieldSyncMapType);

    public bool IsClanActivityMap => Is(RealtimeMapState.SyncMap, ClanActivityMapType);

    /// <summary>The shared map on which the player still stands has sent him away.</summary>
    public bool IsPutAshore
    {
        get => field && IsSyncMap;
        private set;
    }

    public bool IsFriendHome => mRealtimeMap == RealtimeMapState.FriendVisit;

    public bool IsNarrateGuide => mRealtimeMap == RealtimeMapState.NarrateGuide;

    public void ResetMapState(ProtoPlayerMapState mapState)
    {
        CurMapState.Reset(mapState);
        Return();
    }

    public void OnEnterSyncMap(int mapId)
    {
        CurMapState.ForgetLostMap();
        Visit(RealtimeMapState.SyncMap, mapId);
    }

    public void OnQuitSyncMap()
    {
        if (CurMapCfg?.IsMultiPlayerMap() == true)
            Return();
        mRealtimeMap = RealtimeMapState.None;
    }

    /// <summary>Nobody is left who could help the player up, if he lies there.</summary>
    public void OnPutAshore()
    {
        IsPutAshore = true;
        GiveUp();
    }

    public void OnVisitFriend() => Visit(RealtimeMapState.FriendVisit, LocalData.DefaultHomeMapId);

    public void OnQuitVisitFriend() => Return();

    public void OnNarrateGuide() => Visit(RealtimeMapState.NarrateGuide, LocalData.NarrateGuideMapId);

    public void OnQuitNarrateGuide() => Return();

    public void OnEnterUdpMap(int netSrl, int realCellId)
    {
        NetSrl = netSrl;
        SeverCellID = realCellId;
    }

    bool Is(RealtimeMapState state, int mapType) => mRealtimeMap == state && CurMapType == mapType;

    void Visit(RealtimeMapState state, int mapId)
    {
        mRealtimeMap = state;
        IsPutAshore = false;
        SetMap(mapId);
    }

    void Return()
    {
        mRealtimeMap = RealtimeMapState.None;
        FollowMapState();
    }

    void FollowMapState() => SetMap(CurMapState.toMapId);

    /// <summary>A map that the tables don't know changes nothing.</summary>
    void SetMap(int mapId) => CurMapCfg = Tables.MapConfig.GetValueOrDefault(mapId, CurMapCfg!);
}
