/*
 * Tracks a running defence of the clan's buildings: its end time, its waves, the number of players
 * and each building's health. Two kinds of message feed it: OnNetMapGentesInfo may leave figures
 * out, while OnUdpMapGenteBuildingInfoNoti replaces them all. Both first fix the map, without
 * which no time left is reported. ContinueActivity carries this state into a newly built list, so
 * that a new building list doesn't reset the defence.
 */
using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

partial class NetClanBuilds
{
    /// <summary>In a message about the defence: as it was.</summary>
    const int Unchanged = -1;

    /// <summary>
    /// Null until a defence message has found the player's map in the local table; until then
    /// ActivityTimeLeft is 0.
    /// </summary>
    CSVMapConfig? mActivityMapCfg;

    /// <summary>When the defence ends, in the server's milliseconds.</summary>
    long mActivitySvrTimePast;

    public int ActivityMaxMobWave { get; private set; }

    /// <summary>
    /// Goes one past the maximum at victory: of 10 waves, 10 is still being fought and 11 means
    /// won. Before any message both are 0, which isn't a win.
    /// </summary>
    public int ActivityCurMobWave { get; private set; }

    /// <summary>The last wave has fallen.</summary>
    public bool IsActivityWon => ActivityMaxMobWave < ActivityCurMobWave;

    public int ActivityPlayerCount { get; private set; }

    /// <summary>In whole seconds.</summary>
    public int ActivityTimeLeft => mActivityMapCfg is null || NetData.Instance.ServerTime is not { } clock
        ? 0
        : (int)Math.Clamp((mActivitySvrTimePast - clock.currentTimeMillis) / 1000, 0, int.MaxValue);

    /// <summary>A list that comes in the middle of a defence goes on where the one before it stood.</summary>
    public void ContinueActivity(NetClanBuilds before)
    {
        mActivityMapCfg = before.mActivityMapCfg;
        mActivitySvrTimePast = before.mActivitySvrTimePast;
        ActivityMaxMobWave = before.ActivityMaxMobWave;
        ActivityCurMobWave = before.ActivityCurMobWave;
        ActivityPlayerCount = before.ActivityPlayerCount;
        // A building that this list lacks is skipped.
        foreach (var (funcId, old) in before.mBuilds)
            GetBuilding(funcId)?.ContinueActivity(old);
    }

    public void OnNetMapGentesInfo(S2CMapGentesInfo ret)
    {
        TakeMap();
        // Each figure is tested on its own, so a message can change one and leave the rest. 0 is a
        // real value and is stored.
        if (ret.overTime != Unchanged)
            mActivitySvrTimePast = ret.overTime;
        if (ret.maxWave != Unchanged)
            ActivityMaxMobWave = ret.maxWave;
        if (ret.wave != Unchanged)
            ActivityCurMobWave = ret.wave;
        if (ret.roleNum != Unchanged)
            ActivityPlayerCount = ret.roleNum;
        foreach (var info in ret.buildings)
            GetBuilding(info.funcId)?.OnNetMapGentesInfo(info.complete);
    }

    public void OnUdpMapGenteBuildingInfoNoti(UdpMapGenteBuildingInfoNoti noti)
    {
        TakeMap();
        // Stored as the end time despite its name: with an end of 65500 and a server clock of
        // 60000, ActivityTimeLeft gives 5.
        mActivitySvrTimePast = noti.timePast;
        ActivityPlayerCount = noti.memberCnt;
        ActivityMaxMobWave = noti.maxWave;
        ActivityCurMobWave = noti.curWave;
        foreach (var info in noti.infos)
            GetBuilding(info.funId)?.OnUdpMapGenteBuildingInfo(info);
    }

    /// <summary>
    /// Keeps the first map found, even if the player's current map changes later. A failed lookup
    /// leaves null and is tried again with the next message.
    /// </summary>
    void TakeMap() => mActivityMapCfg ??= LocalData.Instance.MapConfig.GetValueOrDefault(NetData.Instance.MainPlayerData?.CurMapId ?? 0);
}
