using Game.ServerCore.pb;
using static Zell.GameData.NetTeamMapStateData;

namespace Zell.GameData;

/// <summary>The dungeons that the player's team has entered, by map.</summary>
public sealed class NetAllTeamMapStateData
{
    readonly Dictionary<int, NetTeamMapStateData> AllTeamMapStates = [];

    public NetAllTeamMapStateData(ProtoPlayerTeam teams)
    {
        foreach (var dungeon in teams.dungeonTimes)
        {
            var state = new NetTeamMapStateData(dungeon.dungeonId, dungeon.enterTime);
            if (state.CurrentTeamMapState != TeamMapState.DungeonCDDone)
                AllTeamMapStates[dungeon.dungeonId] = state;
        }
    }

    /// <summary>The team has entered its dungeon.</summary>
    public void Refresh(long enterTime)
    {
        if (NetData.Instance.NetTeamDataInfo is not { MapId: var mapId })
            return;

        if (AllTeamMapStates.TryGetValue(mapId, out var state))
            state.ResetTime(enterTime);
        else
            AllTeamMapStates.Add(mapId, new NetTeamMapStateData(mapId, enterTime));
    }

    public void ClearDungeon(int mapId) => AllTeamMapStates.Remove(mapId);

    public TeamMapState GetTeamMapState(int mapId) => AllTeamMapStates.GetValueOrDefault(mapId)?.CurrentTeamMapState ?? TeamMapState.None;

    /// <summary>Whether a player who has fallen in his team's dungeon may go back for his things: its gates are still open.</summary>
    public bool MayFetch(int mapId) =>
        GetTeamMapState(mapId) == TeamMapState.DungeonExist
        && NetData.Instance is { NetTeamDataInfo: { } team, MainPlayerData: { } player }
        && team.MapId == mapId
        && player.RoleZombieMapIdLst.Contains(mapId);

    public int GetRefreshTime(int mapId) => AllTeamMapStates.GetValueOrDefault(mapId)?.RefreshTime ?? 0;

    public int GetDungoneRemainTime(int mapId) => AllTeamMapStates.GetValueOrDefault(mapId)?.RemainTime ?? 0;
}
