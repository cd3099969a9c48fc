using System.Numerics;
using Game.ServerCore.pb;
using Zell.GameData;

namespace Server;

/// <summary>What lies on the ground where players share a place, until somebody picks it up.</summary>
sealed class SharedDrops(LocalServer server, ISharedPlace place)
{
    /// <summary>How far from their owner things fall, in metres.</summary>
    const float Spread = 1.5f;
    const float PickUpReach = 1;

    /// <summary>Metres within which a player's own things come first, whatever he reaches for among them.</summary>
    const float OwnReach = 2 * Spread + PickUpReach;
    const int DropTime = 1800 * Second;

    readonly List<Drop> drops = [];

    public bool IsEmpty => drops.Count == 0;

    /// <summary>What the place has given, and nobody has picked up yet.</summary>
    public List<ProtoBaseItem> Finds => Goods.Of(drops.Where(drop => drop.IsFind).Select(drop => drop.Stack));

    public void PickUp(SharedPlayer player, long serial)
    {
        if (drops.Find(drop => drop.Sight.pickUpSrl == serial) is not { } drop || !player.IsUp || !IsInReach(player, drop.Sight))
            return;

        // What others have lost may lie between his own things, which come first.
        var hasRoom = true;
        var isOwnNear = drops.Exists(lost => lost.Loser == player.Player && player.IsNear(lost.Sight.pos, OwnReach));
        if (isOwnNear)
            hasRoom = TakeBack(player.Player);
        if (!isOwnNear || (!hasRoom && drop.Loser != player.Player))
            hasRoom = TakeHeap(player.Player, drop);
        if (!hasRoom)
            player.Player.Tell("txt_server_bags_full");
    }

    /// <param name="stacks">What is to lie there.</param>
    /// <param name="centre">Where it falls from.</param>
    /// <param name="isFind">It counts as gathered for whoever takes it.</param>
    /// <param name="loser">The player who has lost it by his death.</param>
    /// <param name="store">Where it is kept until somebody has taken it, however long that may be.</param>
    /// <param name="sinks">It is kept there no longer than other things lie about.</param>
    /// <param name="giver">The name of the player who has laid it down.</param>
    public void Scatter(IEnumerable<ProtoInventoryItem> stacks, Vector3 centre, bool isFind, Player? loser = null,
        List<ProtoInventoryItem>? store = null, bool sinks = false, string giver = "")
    {
        // Things of one kind lie in one heap.
        var places = new Dictionary<int, Pos>();
        var fallen = stacks.Select(stack => new Drop(
            new()
            {
                pickUpSrl = place.NewSerial(),
                itemid = stack.itemId,
                num = stack.itemCount,
                pos = places.TryGetValue(stack.itemId, out var heap) ? heap : places[stack.itemId] = place.Around(centre, Spread),
                srcPos = centre,
                giver = giver,
                loser = loser?.Name ?? "",
            },
            stack,
            store is null || sinks ? server.Clock.Now + DropTime : long.MaxValue,
            isFind,
            loser,
            store)).ToList();
        drops.AddRange(fallen);
        if (fallen.Count > 0)
            place.Tell(ViewOf(fallen));
    }

    /// <summary>Lays down what the place has to give.</summary>
    public void Scatter(List<ProtoBaseItem> finds, Vector3 centre)
    {
        var heap = new List<ProtoInventoryItem>();
        var stacks = new Container(server.Tables, heap, int.MaxValue, place.NewSerial, _ => { }) { HoldsFinds = true };
        foreach (var item in finds)
            stacks.Add(item.itemId, item.itemCount);
        Scatter(heap, centre, isFind: true);
    }

    public bool Holds(ProtoInventoryItem stack) => drops.Exists(drop => drop.Stack == stack);

    public S2CUdpAddPickupScreen View() => ViewOf(drops);

    /// <summary>What nobody has wanted sinks into the mud.</summary>
    public void TidyUp()
    {
        while (drops.Find(drop => drop.Until <= server.Clock.Now) is { } old)
            Remove(old);
    }

    /// <summary>A wall may have stopped it on its way, which only the games know.</summary>
    static bool IsInReach(SharedPlayer player, ProtoPickUpItem thing) =>
        player.IsNear(thing.pos, PickUpReach) || player.IsNear(thing.srcPos, PickUpReach);

    static S2CUdpAddPickupScreen ViewOf(IEnumerable<Drop> seen)
    {
        var answer = new S2CUdpAddPickupScreen();
        answer.pickuplist.AddRange(seen.Select(drop => drop.Sight));
        return answer;
    }

    /// <summary>Takes all of one kind that lies in one place, and then what else was laid down with it. Answers whether it found room.</summary>
    bool TakeHeap(Player player, Drop drop)
    {
        var heap = drops.Where(other => IsOneHeap(drop, other));
        var gift = drops.Where(other => IsOneGift(player, drop, other));
        var hasRoom = true;
        foreach (var other in heap.Union(gift).ToList())
            hasRoom &= Take(player, other);
        return hasRoom;
    }

    static bool IsOneHeap(Drop drop, Drop other) => other.Sight.itemid == drop.Sight.itemid && other.Sight.pos == drop.Sight.pos;

    /// <summary>Another player has laid both down where he stood. Whoever has laid them down himself takes back one at a time.</summary>
    static bool IsOneGift(Player player, Drop drop, Drop other) =>
        drop.Sight.giver != "" && drop.Sight.giver != player.Name && other.Sight.giver == drop.Sight.giver
        && Vector3.Distance(drop.Sight.srcPos, other.Sight.srcPos) < Spread;

    /// <summary>Answers whether it found room. What didn't stays there.</summary>
    bool Take(Player player, Drop drop)
    {
        var bags = new Bags(server, player);
        var own = player.Get<Belongings>();
        var ground = new Container(server.Tables, [drop.Stack], 1, own.NewSerial, _ => { });
        // Each player numbers his things by himself.
        drop.Stack.itemSrl = own.NewSerial();
        bags.TakeOver(ground, drop.Stack);
        bags.Tell();
        if (ground.Items.Contains(drop.Stack) && server.Feature<Equipment>().PutOnInstead(player, drop.Stack.itemId))
            ground.Remove(drop.Stack);
        var left = ground.Items.Sum(stack => stack.itemCount);
        if (drop.IsFind && left < drop.Sight.num)
            server.Raise(new Collected(player, drop.Sight.itemid, drop.Sight.num - left));
        drop.Sight.num = left;
        if (left == 0)
            Remove(drop);
        if (drop.Loser is { } loser)
            Loss.TidyUp(server, loser);
        server.SaveSoon();
        return left == 0;
    }

    /// <summary>
    /// A player who comes back for his things takes all of them at once. He puts his bag on first, so that it takes the rest.
    /// </summary>
    bool TakeBack(Player player)
    {
        var lost = drops.Where(drop => drop.Loser == player).OrderBy(drop => server.Tables.Bagpack(drop.Stack.itemId) is null).ToList();
        var equipment = server.Feature<Equipment>();
        var hasRoom = true;
        foreach (var drop in lost)
        {
            hasRoom &= Take(player, drop);
            equipment.PutOn(player, (int)InventoryTypes.CharacterPocket, 0, _ => true);
            equipment.FillBelt(player, (int)InventoryTypes.CharacterPocket, 0);
            equipment.FillBelt(player, (int)InventoryTypes.CharacterExtraBag, 0);
        }

        return hasRoom;
    }

    void Remove(Drop drop)
    {
        drops.Remove(drop);
        drop.Store?.Remove(drop.Stack);
        var answer = new S2CUdpRemovePickupScreen();
        answer.pickupids.Add(drop.Sight.pickUpSrl);
        place.Tell(answer);
    }

    sealed record Drop(
        ProtoPickUpItem Sight, ProtoInventoryItem Stack, long Until, bool IsFind, Player? Loser, List<ProtoInventoryItem>? Store);
}
