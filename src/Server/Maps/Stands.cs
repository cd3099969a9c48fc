using Game.ServerCore.pb;

namespace Server;

/// <summary>
/// Keeps where a player in danger stands on a map of his own, and those who are after him. Whoever leaves the game meanwhile finds the fight
/// as he has left it.
/// </summary>
sealed class Stands : Feature
{
    const int MostFoes = 60;

    protected override void Listen() => OnLogic<C2SMapStand>(Note);

    /// <summary>Word from the last map can come when the player has been put onto the next one.</summary>
    void Note(Player player, C2SMapStand report)
    {
        if (Field.Of(Server, player) is null)
            return;

        var stand = report.stand is { foes.Count: <= MostFoes } ? report.stand : null;
        Server.Feature<HomeCompany>().ShowFoes(player, stand?.foes ?? []);

        // Whoever lies there while others fight for him finds his place as he has fallen.
        if (player.IsUp())
            player.Get<LocationState>().Stand = stand;
    }
}
