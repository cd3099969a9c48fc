using System.Numerics;
using Game.ServerCore.pb;

namespace Server;

/// <summary>What a player had when he died on a shared map. It lies there, and is saved with him for when the server ends meanwhile.</summary>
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
        map.Loot.Scatter(things, place, player);
    }

    /// <summary>Lays down again for a player who comes back what the server has forgotten.</summary>
    internal static void LayOut(SharedMap map, Player player)
    {
        foreach (var loss in player.Get<SharedMapState>().Losses.Where(loss => loss.MapId == map.Config.iMapID))
            map.Loot.Scatter(loss.Things.FindAll(thing => !map.Loot.Holds(thing)), new Vector3(loss.East, 0, loss.North), player);
    }

    /// <summary>Somebody has taken it, or nobody wanted it.</summary>
    internal static void Forget(Player loser, ProtoInventoryItem thing)
    {
        var losses = loser.Get<SharedMapState>().Losses;
        losses.ForEach(loss => loss.Things.Remove(thing));
        losses.RemoveAll(loss => loss.Things.Count == 0);
    }
}
