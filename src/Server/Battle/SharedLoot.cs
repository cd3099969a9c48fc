using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>The chests of a shared map, and what lies on its ground.</summary>
public sealed class SharedLoot(SharedMap map)
{
    /// <summary>Half of what a chest takes, with an elbow's room.</summary>
    static readonly Vector2 half = new(0.6f, 0.45f);

    /// <summary>What many go to together is filled so much sooner than what everybody has for himself.</summary>
    const int Supplied = 5;

    readonly LocalServer server = map.Server;
    readonly List<ProtoCollectResourceBasic> chests = [];

    /// <summary>Those that stand open, and when they close again.</summary>
    readonly List<(ProtoCollectResourceBasic Chest, long Until)> openChests = [];

    readonly SharedDrops drops = new(map.Server, map);

    public IReadOnlyList<ProtoCollectResourceBasic> Chests => chests;

    internal List<ProtoBaseItem> Finds => drops.Finds;

    /// <summary>Minutes until there is something in a chest again; 0 when there is already, or never will be.</summary>
    internal int MinutesUntilFull => openChests.Count > 0 && chests.TrueForAll(static chest => chest.done)
        ? (int)((openChests.Min(static open => open.Until) - Now) / (60 * Second)) + 1
        : 0;

    long Now => server.Clock.Now;

    /// <summary>Lays down what belonged to a player. Whoever picks it up hasn't found anything.</summary>
    public void Scatter(
        IEnumerable<ProtoInventoryItem> belongings, Vector3 centre, Player? loser = null, List<ProtoInventoryItem>? store = null) =>
        drops.Scatter(belongings, centre, false, loser, store);

    /// <summary>Lays down what a player has no more use for, or has for a friend.</summary>
    internal void LayDown(ProtoInventoryItem thing, SharedPlayer giver) =>
        drops.Scatter([thing], giver.Place, isFind: false, giver: giver.Player.Name);

    internal bool Holds(ProtoInventoryItem thing) => drops.Holds(thing);

    /// <summary>Lays down what somebody has opened or beaten something for.</summary>
    public void Scatter(IEnumerable<int> rows, SharedPlayer finder, Vector3 centre)
    {
        var finds = server.Draw(rows, finder.Player, finder.Given);
        finder.Given.UnionWith(finds.Select(static item => item.itemId));
        Scatter(finds, centre);
    }

    /// <summary>Lays down what the map has to give.</summary>
    public void Scatter(List<ProtoBaseItem> items, Vector3 centre) => drops.Scatter(items, centre);

    /// <summary>Everything that lies on the ground.</summary>
    internal S2CUdpAddPickupScreen View() => drops.View();

    internal void OpenChest(SharedPlayer player, long serial)
    {
        if (chests.Find(chest => chest.resSrl == serial) is not { } chest)
            return;

        if (chest.done || !player.IsUp || KindOf(chest) is not { } kind || !player.IsNear(chest.pos, kind.fItemActiveRange))
        {
            // His client has opened it already.
            player.Player.Battle?.Send(NewsOf(chest));
            return;
        }

        chest.done = true;
        if (map.Config.iMapType != SharedMap.OfTeam)
            openChests.Add((chest, Now + (long)kind.iSvrRefreshDuration * Second / Supplied));
        map.Tell(NewsOf(chest));
        Scatter(UnitMaker.DropsOf(kind), player, chest.pos);
        player.Player.AddExperience(server, kind.iAddExp);
    }

    internal void PickUp(SharedPlayer player, long serial) => drops.PickUp(player, serial);

    internal void PlaceChests()
    {
        foreach (var row in map.Rows(UnitKind.Chest))
        {
            Numbers.TryFloat(row.sPosInfo.Split('#').ElementAtOrDefault(2) ?? "", out var turn);
            var place = SharedMap.PlaceOf(row);
            chests.Add(new() { resSrl = map.NewSerial(), resId = row.iID, pos = place, dir = SharedMap.Facing(turn) });
            map.Ground.Close(place, half, turn);
        }
    }

    /// <summary>Chests fill again.</summary>
    internal void TidyUp()
    {
        drops.TidyUp();
        for (var index = openChests.Count - 1; index >= 0; index--)
        {
            var (chest, until) = openChests[index];
            if (until > Now)
                continue;

            openChests.RemoveAt(index);
            chest.done = false;
            map.Tell(NewsOf(chest));
        }
    }

    static S2CUpdateProtoCollectResourceBasic NewsOf(ProtoCollectResourceBasic chest)
    {
        var answer = new S2CUpdateProtoCollectResourceBasic();
        answer.collectResList.Add(chest);
        return answer;
    }

    CSVMapCollectPoint? KindOf(ProtoCollectResourceBasic chest) =>
        server.Tables.Point(server.Tables.CSVMapResourceConfig.Find(row => row.iID == chest.resId)?.iDataId ?? 0);
}
