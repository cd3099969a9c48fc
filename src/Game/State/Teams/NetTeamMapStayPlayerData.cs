using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>The players who wait for a team before a dungeon.</summary>
public sealed class NetTeamMapStayPlayerData
{
    /// <summary>A list up to this length is complete; of more players the server names only some.</summary>
    const int WholeList = 3;

    readonly Queue<ProtoTeamDungeonOuter> StayPlayers = [];

    public NetTeamMapStayPlayerData(ProtoTeamDungeonMapAwaitResponse res) => RefreshInfos(res);

    public int MapId { get; private set; }

    public int StayPlayerNum { get; private set; }

    public void RefreshInfos(ProtoTeamDungeonMapAwaitResponse res)
    {
        MapId = res.mapId;
        StayPlayers.Clear();
        foreach (var player in res.outers.Distinct())
            StayPlayers.Enqueue(player);
        StayPlayerNum = StayPlayers.Count <= WholeList ? StayPlayers.Count : res.playerNum;
    }

    /// <summary>Takes who has waited longest.</summary>
    public ProtoTeamDungeonOuter? GetStayPlayer() => StayPlayers.TryDequeue(out var player) ? player : null;
}
