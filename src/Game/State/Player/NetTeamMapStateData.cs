using CSV;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>How long a dungeon that the team has entered exists, and when it can be opened again.</summary>
public sealed class NetTeamMapStateData
{
    readonly CSVMapConfig? mMapData;
    DateTime mDungeonEnterTime;

    /// <param name="mapId">The dungeon.</param>
    /// <param name="serverTime">When the team entered it, in milliseconds since 1970.</param>
    public NetTeamMapStateData(int mapId, long serverTime)
    {
        MapId = mapId;
        mMapData = LocalData.Instance.MapConfig.GetValueOrDefault(mapId);
        ResetTime(serverTime);
    }

    public enum TeamMapState
    {
        None = 0,
        DungeonExist = 1,
        DungeonDeleted = 2,
        DungeonCDDone = 3,
    }

    public int MapId { get; }

    public TeamMapState CurrentTeamMapState
    {
        get
        {
            if (mMapData is null || Elapsed < 0 || Elapsed > mMapData.iRefreshTime)
                return TeamMapState.DungeonCDDone;
            return Elapsed > mMapData.iValidTime ? TeamMapState.DungeonDeleted : TeamMapState.DungeonExist;
        }
    }

    /// <summary>Seconds until the dungeon can be opened again.</summary>
    public int RefreshTime => Left(mMapData?.iRefreshTime);

    /// <summary>Seconds until the dungeon is gone.</summary>
    public int RemainTime => Left(mMapData?.iValidTime);

    double Elapsed => (GlobalDate.Now - mDungeonEnterTime).TotalSeconds;

    public void ResetTime(long serverTime) => mDungeonEnterTime = Tools.JavaTime2DateTime(serverTime);

    int Left(int? seconds) => seconds is { } all ? (int)Math.Max(0, all - Math.Truncate(Elapsed)) : 0;
}
