namespace Server;

/// <summary>
/// Friends who go to the same place don't meet there, unless it is a shared one. They hear so once, and where they do meet.
/// </summary>
sealed class MeetingPlaces : Feature
{
    readonly HashSet<Player> told = [];

    protected internal override void OnLeft(Player player) => told.Remove(player);

    protected override void Listen() => On<Arrived>(deed =>
    {
        var friends = deed.Player.Get<FriendState>().Friends.Select(Server.Players.Find).OfType<Player>();
        if (friends.FirstOrDefault(friend => friend.IsPlaying && friend.Get<LocationState>().Entered == deed.MapId) is not { } friend)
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
