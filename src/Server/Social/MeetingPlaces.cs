using Rules;

namespace Server;

/// <summary>
/// Friends, also future ones, who go to the same place don't meet there, unless it is a shared one. They hear so once, and where friends do. Whoever
/// stays behind on a shared one hears that a friend has gone.
/// </summary>
sealed class MeetingPlaces : Feature
{
    /// <summary>Milliseconds after which a player whose link was lost is back.</summary>
    const int Patience = 5000;

    /// <summary>Milliseconds for which whoever stays behind waits to see where a friend goes.</summary>
    const int Curiosity = 20_000;

    readonly HashSet<Player> told = [];

    /// <summary>Nobody has been told of them yet.</summary>
    readonly List<Parting> partings = [];

    /// <param name="gone">The player who has gone.</param>
    /// <param name="others">Those who are still there.</param>
    /// <param name="isAway">Asked a moment later, when a player whose link was lost may be back.</param>
    internal void TellOfParting(Player gone, IEnumerable<Player> others, Func<bool> isAway)
    {
        foreach (var other in others.Where(other => !other.IsNeighbour && Friendships.AreFriends(other, gone)))
        {
            if (gone.IsUp())
                partings.Add(new(gone, other, Remarks.MapOf(other), Server.Clock.Now, IsMissed));
            else
                Remarks.Say(other, "txt_server_friend_fallen", [gone.Name], Patience, IsMissed);

            bool IsMissed() => isAway() && !HasTeamTold(gone, other);
        }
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

    protected internal override void OnLeft(Player player)
    {
        told.Remove(player);
        partings.RemoveAll(parting => parting.Other == player);
    }

    protected internal override void OnSecond()
    {
        partings.RemoveAll(parting => !parting.IsMissed() || Remarks.MapOf(parting.Other) != parting.Map);
        foreach (var parting in partings.FindAll(parting => parting.Time + Patience <= Server.Clock.Now))
        {
            var (key, goal) = GoalOf(parting.Gone);
            if (goal is null && parting.Time + Curiosity > Server.Clock.Now)
                continue;

            // Whoever has left the game may be back before somebody who fights reads it.
            partings.Remove(parting);
            var hasLeft = !parting.Gone.IsPlaying;
            Remarks.Say(
                parting.Other, key, [parting.Gone.Name, goal ?? ""], 0, () => parting.IsMissed() && !(hasLeft && parting.Gone.IsPlaying));
        }
    }

    /// <summary>Where somebody has gone, and the text that says so; null as long as he still looks at the valley's map.</summary>
    (string Key, string? Goal) GoalOf(Player gone)
    {
        var place = gone.Get<LocationState>();
        if (!gone.IsPlaying)
            return ("txt_server_friend_sleeps", "");
        if (Server.Feature<HomeCompany>().HostOf(gone) is { } host)
            return host == gone ? ("txt_server_friend_home", "") : ("txt_server_friend_visits", host.Name);

        var isSettled = place.Shared != 0 || place.Entered != 0 || place.IsWalking(Server.Clock.Now);
        var map = isSettled ? Server.Tables.Map(place.Shared != 0 ? place.Shared : place.Map) : null;
        return map switch
        {
            null => ("txt_server_friend_gone", null),
            { iMapID: WorldEntry.HomeMap } => ("txt_server_friend_home", ""),
            _ => ("txt_server_friend_out", map.sMapName)
        };
    }

    /// <summary>Whoever leaves the game is missed by his team, which has said so.</summary>
    bool HasTeamTold(Player gone, Player other) =>
        !gone.IsPlaying && Server.Feature<Teams>().Of(other) is { } team && team.Members.Contains(gone);

    Remarks Remarks => Server.Feature<Remarks>();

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
            Remarks.Say(player, "txt_server_each_alone", [friend.Name]);
    }

    sealed record Parting(Player Gone, Player Other, int Map, long Time, Func<bool> IsMissed);
}
