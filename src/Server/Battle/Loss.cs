using System.Numerics;
using Game.ServerCore.pb;

namespace Server;

/// <summary>What a player had when he died on a shared map. It lies there until somebody takes it, and is saved with him.</summary>
public sealed class Loss
{
    public int MapId { get; set; }

    public float East { get; set; }

    public float North { get; set; }

    public List<ProtoInventoryItem> Things { get; set; } = [];

    internal static void Leave(SharedMap map, Player player, Vector3 place, List<ProtoInventoryItem> things)
    {
        if (things.Count == 0)
            return;

        player.Get<SharedMapState>().Losses.Add(new() { MapId = map.Config.iMapID, East = place.X, North = place.Z, Things = [.. things] });
        LayOut(map, player);
    }

    /// <summary>
    /// Lays down what a player has lost here and what lies on no copy any more: the server has been away, or a defence or a team is over.
    /// </summary>
    internal static void LayOut(SharedMap map, Player player)
    {
        var server = map.Server;
        var copies = server.Feature<SharedMaps>().All;
        foreach (var loss in player.Get<SharedMapState>().Losses)
        {
            if (server.Tables.Map(loss.MapId)?.sMapRes != map.Config.sMapRes)
                continue;

            var forgotten = loss.Things.FindAll(thing => !copies.Any(copy => copy.Loot.Holds(thing)));
            if (forgotten.Count == 0)
                continue;

            loss.MapId = map.Config.iMapID;
            map.Loot.Scatter(forgotten, new Vector3(loss.East, 0, loss.North), player, loss.Things);
        }

        PlayerZombies.Tell(server, player);
    }

    /// <summary>They are their owner's, so whoever has taken something of them, his file is written too.</summary>
    internal static void TidyUp(LocalServer server, Player loser)
    {
        if (loser.Get<SharedMapState>().Losses.RemoveAll(loss => loss.Things.Count == 0) > 0)
            PlayerZombies.Tell(server, loser);
    }
}
