using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>The chests of a shared map, and what lies on its ground.</summary>
public sealed class SharedLoot(SharedMap map)
{
    /// <summary>How far from their owner things fall, in metres.</summary>
    const float Spread = 1.5f;
    const float PickUpReach = 1;
    const int DropTime = 1800 * Second;

    readonly LocalServer server = map.Server;
    readonly List<ProtoCollectResourceBasic> chests = [];

    /// <summary>Those that stand open, and when they close again.</summary>
    readonly List<(ProtoCollectResourceBasic Chest, long Until)> openChests = [];

    /// <summary>What lies on the ground, the oldest first.</summary>
    readonly List<Drop> drops = [];

    public IReadOnlyList<ProtoCollectResourceBasic> Chests => chests;

    long Now => server.Clock.Now;

    /// <summary>Lays down what belonged to a player. Whoever picks it up hasn't found anything.</summary>
    public void Scatter(IEnumerable<ProtoInventoryItem> belongings, Vector3 centre) => Scatter(belongings, centre, false);

    /// <summary>Lays down what the map has to give.</summary>
    public void Scatter(List<ProtoBaseItem> items, Vector3 centre)
    {
        var heap = new List<ProtoInventoryItem>();
        var stacks = new Container(server.Tables, heap, int.MaxValue, () => map.NewSerial(), _ => { });
        foreach (var item in items)
            stacks.Add(item.itemId, item.itemCount);
        Scatter(heap, centre, true);
    }

    /// <summary>Everything that lies on the ground.</summary>
    internal S2CUdpAddPickupScreen View() => ViewOf(drops);

    internal void OpenChest(SharedPlayer player, long serial)
    {
        if (chests.Find(chest => chest.resSrl == serial) is not { } chest)
            return;

        if (chest.done || !player.IsUp || KindOf(chest) is not { } kind || !SharedMap.IsNear(player, chest.pos, kind.fItemActiveRange))
        {
            // His client has opened it already.
            player.Player.Battle?.Send(NewsOf(chest));
            return;
        }

        chest.done = true;
        if (map.Config.iMapType != SharedMap.OfTeam)
            openChests.Add((chest, Now + (long)kind.iSvrRefreshDuration * Second));
        map.Tell(NewsOf(chest));
        Scatter(server.Draw(UnitMaker.DropsOf(kind)), chest.pos);
        player.Player.AddExperience(server, kind.iAddExp);
    }

    internal void PickUp(SharedPlayer player, long serial)
    {
        if (drops.Find(drop => drop.Sight.pickUpSrl == serial) is not { } drop || !player.IsUp
            || !SharedMap.IsNear(player, drop.Sight.pos, PickUpReach))
            return;

        var bags = new Bags(server, player.Player);
        var own = player.Player.Get<Belongings>();
        var ground = new Container(server.Tables, [drop.Stack], 1, own.NewSerial, _ => { });
        // Each player numbers his things by himself.
        drop.Stack.itemSrl = own.NewSerial();
        bags.TakeOver(ground, drop.Stack);
        bags.Tell();
        var left = ground.Items.Sum(stack => stack.itemCount);
        if (drop.IsFind && left < drop.Sight.num)
            server.Raise(new Collected(player.Player, drop.Sight.itemid, drop.Sight.num - left));
        drop.Sight.num = left;
        if (left > 0)
            player.Player.Tell("txt_server_bags_full");
        else
            Remove(drop);
    }

    static S2CUdpAddPickupScreen ViewOf(IEnumerable<Drop> seen)
    {
        var answer = new S2CUdpAddPickupScreen();
        answer.pickuplist.AddRange(seen.Select(drop => drop.Sight));
        return answer;
    }

    static S2CUpdateProtoCollectResourceBasic NewsOf(ProtoCollectResourceBasic chest)
    {
        var answer = new S2CUpdateProtoCollectResourceBasic();
        answer.collectResList.Add(chest);
        return answer;
    }

    internal void PlaceChests()
    {
        foreach (var row in map.Rows(UnitKind.Chest))
        {
            Numbers.TryFloat(row.sPosInfo.Split('#').ElementAtOrDefault(2) ?? "", out var turn);
            var (x, z) = MathF.SinCos(float.DegreesToRadians(turn));
            chests.Add(new() { resSrl = map.NewSerial(), resId = row.iID, pos = SharedMap.PlaceOf(row), dir = new Vector3(x, 0, z) });
        }
    }

    CSVMapCollectPoint? KindOf(ProtoCollectResourceBasic chest) =>
        server.Tables.Point(server.Tables.CSVMapResourceConfig.Find(row => row.iID == chest.resId)?.iDataId ?? 0);

    void Scatter(IEnumerable<ProtoInventoryItem> stacks, Vector3 centre, bool isFind)
    {
        var fallen = stacks.Select(stack => new Drop(
            new() { pickUpSrl = map.NewSerial(), itemid = stack.itemId, num = stack.itemCount, pos = map.Around(centre, Spread), srcPos = centre },
            stack,
            Now + DropTime,
            isFind)).ToList();
        drops.AddRange(fallen);
        if (fallen.Count > 0)
            map.Tell(ViewOf(fallen));
    }

    void Remove(Drop drop)
    {
        drops.Remove(drop);
        var answer = new S2CUdpRemovePickupScreen();
        answer.pickupids.Add(drop.Sight.pickUpSrl);
        map.Tell(answer);
    }

    /// <summary>Chests fill again, and what nobody has wanted sinks into the mud.</summary>
    internal void TidyUp()
    {
        while (drops is [var oldest, ..] && oldest.Until <= Now)
            Remove(oldest);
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

    /// <param name="IsFind">It counts as gathered for whoever takes it.</param>
    sealed record Drop(ProtoPickUpItem Sight, ProtoInventoryItem Stack, long Until, bool IsFind);
}
