using System.Numerics;
using Game.ServerCore.pb;

namespace Server;

/// <summary>What friends have left for a player at his home. It is kept until somebody there takes it.</summary>
sealed class Presents(LocalServer server, Player host)
{
    /// <summary>They are the host's, so his file is written too, whoever has taken something of them.</summary>
    Dictionary<string, List<ProtoInventoryItem>> ByGiver => host.Get<FriendState>().Presents;

    /// <summary>A neighbour puts what he finds to use. It isn't seen again, but he says thanks.</summary>
    public void Add(Player giver, ProtoInventoryItem present)
    {
        server.Raise(new PresentLeft(giver, host));
        if (host.IsNeighbour)
            return;

        if (!ByGiver.TryGetValue(giver.Name, out var things))
            ByGiver[giver.Name] = things = [];
        things.Add(present);
        server.SaveSoon();
    }

    /// <summary>Lays them beside the host, who has come home, and tells him of those that he hasn't seen yet.</summary>
    public void Welcome(SharedDrops drops, Vector3 place)
    {
        LayAbout(drops, place);
        if (LayOut(drops, place) is { Count: > 0 } givers)
            server.Feature<Remarks>().Say(host, "txt_server_presents", [string.Join(", ", givers)], HomeCompany.LookAround);
    }

    /// <summary>Lays down those that don't lie there yet, and answers whose they were.</summary>
    public List<string> LayOut(SharedDrops drops, Vector3 place)
    {
        var givers = new List<string>();
        foreach (var (giver, things) in ByGiver)
        {
            var unseen = things.FindAll(thing => !drops.Holds(thing));
            if (unseen.Count == 0)
                continue;

            drops.Scatter(unseen, place, isFind: false, store: things, giver: giver);
            givers.Add(giver);
        }

        return givers;
    }

    /// <summary>Lays down what the host has for his guests, unless it lies there already: the server may have ended meanwhile.</summary>
    public void LayAbout(SharedDrops drops, Vector3 place, string giver = "")
    {
        var things = host.Get<FriendState>().LaidDown;
        drops.Scatter(things.FindAll(thing => !drops.Holds(thing)), place, isFind: false, store: things, sinks: true, giver: giver);
    }

    /// <summary>Forgets the friends of whose presents nothing is left.</summary>
    public void TidyUp()
    {
        foreach (var giver in ByGiver.Keys.Where(giver => ByGiver[giver].Count == 0).ToList())
            ByGiver.Remove(giver);
    }
}

/// <summary>A player has left something for a friend at his home.</summary>
sealed record PresentLeft(Player Giver, Player Host);
