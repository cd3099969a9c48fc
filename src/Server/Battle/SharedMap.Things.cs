/*
 * Keeps the chests of a shared map and what lies on its ground. Opening a chest draws its items
 * and scatters them as drops; PickUp moves a drop into a player's bags, and TidyUp removes old
 * drops and closes chests again. Players are told when drops appear or vanish and when a chest
 * changes. The list of drops must stay ordered by expiry, because TidyUp looks only at its head.
 */
using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

partial class SharedMap
{
    /// <summary>How far from their owner things fall, in metres.</summary>
    const float Spread = 1.5f;
    const float PickUpReach = 1;
    const int DropTime = 1800 * Second;

    readonly List<ProtoCollectResourceBasic> chests = [];

    /// <summary>Those that stand open, and when they close again.</summary>
    readonly List<(ProtoCollectResourceBasic Chest, long Until)> openChests = [];

    /// <summary>What lies on the ground, the oldest first.</summary>
    readonly List<Drop> drops = [];

    public void Scatter(IEnumerable<ProtoInventoryItem> stacks, Vector3 centre)
    {
        // ToList matters: a lazy query would hand out new serials and places each time it is read,
        // and the drops kept would differ from those shown. All get the same lifetime and go to
        // the end, which keeps the oldest first.
        var fallen = stacks.Select(stack => new Drop(
            new() { pickUpSrl = ++lastSerial, itemid = stack.itemId, num = stack.itemCount, pos = Around(centre, Spread), srcPos = centre },
            stack,
            Now + DropTime)).ToList();
        drops.AddRange(fallen);
        if (fallen.Count > 0)
            Tell(ViewOf(fallen.Select(drop => drop.Sight)));
    }

    public void Scatter(List<ProtoBaseItem> items, Vector3 centre)
    {
        var heap = new List<ProtoInventoryItem>();
        // Turns bare item counts into inventory stacks in heap. The size of int.MaxValue keeps
        // room from being a limit.
        var stacks = new Container(server.Tables, heap, int.MaxValue, () => ++lastSerial, _ => { });
        foreach (var item in items)
            stacks.Add(item.itemId, item.itemCount);
        Scatter(heap, centre);
    }

    internal void OpenChest(SharedPlayer player, long serial)
    {
        if (chests.Find(chest => chest.resSrl == serial) is not { } chest)
            return;

        if (chest.done || !player.IsUp || KindOf(chest) is not { } kind || !IsNear(player, chest.pos, kind.fItemActiveRange))
        {
            // His client has opened it already.
            player.Player.Battle?.Send(NewsOf(chest));
            return;
        }

        // This is the same object that NewsOf sends and Enter shows to newcomers, so it must be
        // marked before the news goes out.
        chest.done = true;
        // TidyUp refills only what is queued here, so a chest on a team map stays open.
        if (Config.iMapType != OfTeam)
            openChests.Add((chest, Now + (long)kind.iSvrRefreshDuration * Second));
        Tell(NewsOf(chest));
        Scatter(server.Draw(UnitMaker.DropsOf(kind)), chest.pos);
        player.Player.AddExperience(server, kind.iAddExp);
    }

    internal void PickUp(SharedPlayer player, long serial)
    {
        if (drops.Find(drop => drop.Sight.pickUpSrl == serial) is not { } drop || !player.IsUp
            || !IsNear(player, drop.Sight.pos, PickUpReach))
            return;

        var bags = new Bags(server, player.Player);
        var own = player.Player.Get<Belongings>();
        // The drop's stack is wrapped as a container with a single place, so that it can be moved
        // like things between bags and a part can stay behind.
        var ground = new Container(server.Tables, [drop.Stack], 1, own.NewSerial, _ => { });
        // Each player numbers his things by himself.
        drop.Stack.itemSrl = own.NewSerial();
        bags.TakeOver(ground, drop.Stack);
        bags.Tell();
        // What is left decides the rest. Of 10 with room for 7, 3 stay: Collected tells of 7, the
        // drop lives on with 3, and the player hears that his bags are full. When nothing fits, no
        // Collected is raised.
        var left = ground.Items.Sum(stack => stack.itemCount);
        if (left < drop.Sight.num)
            server.Raise(new Collected(player.Player, drop.Sight.itemid, drop.Sight.num - left));
        drop.Sight.num = left;
        if (left > 0)
            player.Player.Tell("txt_server_bags_full");
        else
            Remove(drop);
    }

    /// <summary>
    /// The var pattern matches whatever comes, so it merely names the parsed value, and default is
    /// never reached.
    /// </summary>
    static Vector3 PlaceOf(CSVMapResourceConfig row) => ConfigText.ToV2(row.sPosInfo) is var at ? new Vector3(at.X, 0, at.Y) : default;

    static S2CUdpAddPickupScreen ViewOf(IEnumerable<ProtoPickUpItem> fallen)
    {
        var answer = new S2CUdpAddPickupScreen();
        answer.pickuplist.AddRange(fallen);
        return answer;
    }

    static S2CUpdateProtoCollectResourceBasic NewsOf(ProtoCollectResourceBasic chest)
    {
        var answer = new S2CUpdateProtoCollectResourceBasic();
        answer.collectResList.Add(chest);
        return answer;
    }

    IEnumerable<CSVMapResourceConfig> Rows(int kind)
    {
        // A map without a first copy gives null here, and so no rows.
        var copy = server.Tables.FirstCopy(Config.iMapID)?.iMapCopyID;
        return server.Tables.CSVMapResourceConfig.Where(row => row.iMapCopyID == copy && row.iDataType == kind);
    }

    void PlaceChests()
    {
        foreach (var row in Rows(UnitKind.Chest))
        {
            // The turn is the third part between the # signs, in degrees. 0 faces along Z, and 90
            // gives the direction (1, 0, 0).
            Numbers.TryFloat(row.sPosInfo.Split('#').ElementAtOrDefault(2) ?? "", out var turn);
            var (x, z) = MathF.SinCos(float.DegreesToRadians(turn));
            chests.Add(new() { resSrl = ++lastSerial, resId = row.iID, pos = PlaceOf(row), dir = new Vector3(x, 0, z) });
        }
    }

    /// <summary>
    /// resId is the id of the map's row, which leads on to the collect point. Null makes OpenChest
    /// refuse.
    /// </summary>
    CSVMapCollectPoint? KindOf(ProtoCollectResourceBasic chest) =>
        server.Tables.Point(server.Tables.CSVMapResourceConfig.Find(row => row.iID == chest.resId)?.iDataId ?? 0);

    void Remove(Drop drop)
    {
        drops.Remove(drop);
        var answer = new S2CUdpRemovePickupScreen();
        answer.pickupids.Add(drop.Sight.pickUpSrl);
        Tell(answer);
    }

    /// <summary>Chests fill again, and what nobody has wanted sinks into the mud.</summary>
    void TidyUp()
    {
        // Each round looks at the head anew, since Remove has taken the last one away. It ends at
        // the first drop that still has time, or when the list is empty.
        while (drops is [var oldest, ..] && oldest.Until <= Now)
            Remove(oldest);
        // Refresh times differ by kind, so this list isn't in order and is checked whole. Going
        // backwards, RemoveAt shifts only entries already seen.
        for (var index = openChests.Count - 1; index >= 0; index--)
        {
            var (chest, until) = openChests[index];
            if (until > Now)
                continue;

            openChests.RemoveAt(index);
            chest.done = false;
            Tell(NewsOf(chest));
        }
    }

    /// <summary>
    /// Sight is what clients are shown, Stack the thing that goes into a bag. PickUp sets the count
    /// in Sight to what remains.
    /// </summary>
    sealed record Drop(ProtoPickUpItem Sight, ProtoInventoryItem Stack, long Until);
}
