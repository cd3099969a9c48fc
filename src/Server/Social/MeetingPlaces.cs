using Rules;

namespace Server;

/// <summary>
/// Friends, also future ones, who go to the same place don't meet there, unless it is a shared one. They hear so once, and where friends do. Whoever
/// stays behind on a shared one hears that a friend has gone.
/// </summary>
sealed class MeetingPlaces : Feature
{
    readonly HashSet<Player> told = [];

    /// <param name="gone">The player who has gone.</param>
    /// <param name="others">Those who are still there.</param>
    /// <param name="isAway">Asked a moment later, when a player whose link was lost may be back.</param>
    internal void TellOfParting(Player gone, IEnumerable<Player> others, Func<bool> isAway)
    {
        const int Patience = 5000;
        var key = gone.IsUp() ? "txt_server_friend_gone" : "txt_server_friend_fallen";
        foreach (var other in others.Where(other => !other.IsNeighbour && Friendships.AreFriends(other, gone)))
            Server.Feature<Remarks>().Say(other, key, [gone.Name], Patience, () => isAway() && !HasTeamTold(gone, other));
    }

    /// <summary>Friends in the same place hear at once where his things lie: he himself has a long way back to them.</summary>
    internal void TellOfDeath(SharedMap map, SharedPlayer fallen, bool hasLost)
    {
        foreach (var other in map.People.Where(other => Friendships.AreFriends(other.Player, fallen.Player)))
        {
            var side = Server.Text($"txt_wave_side_{Compass.SideTowards(fallen.Place - other.Place)}");
            other.Player.Remark(hasLost ? "txt_server_friend_lost" : "txt_server_friend_fallen", fallen.Player.Name, side);
        }
    }

    /// <summary>
    /// Where some players could fight side by side right now, for the end of what keeps them from doing so here; empty when there is no such place.
    /// </summary>
    internal string Suggest(IReadOnlyCollection<Player> players)
    {
        var entry = Server.Feature<BattleEntry>();
        var places = Server.Tables.CSVMapConfig.Where(map => map.iSyncMap == 1 && entry.WouldMeet(players, map)).DistinctBy(map => map.sMapRes)
            .Select(map => map.sMapName).ToList();
        return places.Count > 0 ? Server.Text("txt_server_fight_together", string.Join(", ", places)) : "";
    }

    protected internal override void OnLeft(Player player) => told.Remove(player);

    /// <summary>Whoever leaves the game is missed by his team, which has said so.</summary>
    bool HasTeamTold(Player gone, Player other) =>
        !gone.IsPlaying && Server.Feature<Teams>().Of(other) is { } team && team.Members.Contains(gone);

    protected override void Listen() => On<Arrived>(deed =>
    {
        if (Server.Players.All.FirstOrDefault(other => other.IsPlaying && other.Get<LocationState>().Entered == deed.MapId
            && Friendships.KnowEachOther(deed.Player, other)) is not { } friend)
            return;

        Tell(deed.Player, friend);
        Tell(friend, deed.Player);
    });

    void Tell(Player player, Player friend)
    {
        if (told.Add(player))
            Server.Feature<Remarks>().Say(player, "txt_server_each_alone", [friend.Name]);
    }
}
