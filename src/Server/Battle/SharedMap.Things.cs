using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

partial class SharedMap
{
    /// <summary>How far from their owner things fall, in metres.</summary>
    const double Spread = 1.5;
    const float PickUpReach = 1;

    readonly List<ProtoCollectResourceBasic> chests = [];

    /// <summary>When those that stand open close again.</summary>
    readonly Dictionary<ProtoCollectResourceBasic, long> openChests = [];

    /// <summary>What lies on the ground, with the stacks themselves.</summary>
    readonly Dictionary<ProtoPickUpItem, ProtoInventoryItem> drops = [];

    public void OpenChest(SharedPlayer player, long serial)
    {
        if (chests.Find(chest => chest.resSrl == serial) is not { done: false } chest || !player.Player.IsUp()
            || KindOf(chest) is not { } kind || !IsNear(player, chest.pos, kind.fItemActiveRange))
            return;

        chest.done = true;
        openChests[chest] = Now + kind.iSvrRefreshDuration * (long)Second;
        TellChest(chest);
        Scatter(server.Draw(UnitMaker.DropsOf(kind)), chest.pos);
        player.Player.AddExperience(server, kind.iAddExp);
    }

    public void PickUp(SharedPlayer player, long serial)
    {
        var (drop, stack) = drops.FirstOrDefault(pair => pair.Key.pickUpSrl == serial);
        if (drop is null || !player.Player.IsUp() || !IsNear(player, drop.pos, PickUpReach))
            return;

        var bags = new Bags(server, player.Player);
        var ground = new Container(server.Tables, [stack], 1, player.Player.Get<Belongings>().NewSerial, _ => { });
        bags.TakeOver(ground, stack);
        bags.Tell();
        if (ground.Items.Count > 0)
        {
            player.Player.Tell("txt_server_bags_full");
            return;
        }

        drops.Remove(drop);
        var answer = new S2CUdpRemovePickupScreen();
        answer.pickupids.Add(serial);
        Tell(answer);
    }

    public void Scatter(IEnumerable<ProtoInventoryItem> stacks, Vector3 centre)
    {
        var fallen = new Dictionary<ProtoPickUpItem, ProtoInventoryItem>();
        foreach (var stack in stacks)
        {
            var (x, z) = Math.SinCos(server.Dice.NextDouble() * Math.Tau);
            var drop = new ProtoPickUpItem
            {
                pickUpSrl = ++lastSerial,
                itemid = stack.itemId,
                num = stack.itemCount,
                pos = centre + new Vector3((float)(x * Spread), 0, (float)(z * Spread)),
                srcPos = centre,
            };
            fallen.Add(drop, stack);
            drops.Add(drop, stack);
        }

        if (fallen.Count > 0)
            Tell(ViewOf(fallen));
    }

    static S2CUdpAddPickupScreen ViewOf(Dictionary<ProtoPickUpItem, ProtoInventoryItem> fallen)
    {
        var answer = new S2CUdpAddPickupScreen();
        answer.pickuplist.AddRange(fallen.Keys);
        return answer;
    }

    void Scatter(List<ProtoBaseItem> items, Vector3 centre)
    {
        var heap = new List<ProtoInventoryItem>();
        var stacks = new Container(server.Tables, heap, int.MaxValue, () => ++lastSerial, _ => { });
        foreach (var item in items)
            stacks.Add(item.itemId, item.itemCount);
        Scatter(heap, centre);
    }

    void PlaceChests()
    {
        var copy = server.Tables.FirstCopy(map.iMapID)?.iMapCopyID;
        foreach (var place in server.Tables.CSVMapResourceConfig.Where(row => row.iMapCopyID == copy && row.iDataType == UnitKind.Chest))
        {
            var at = ConfigText.ToV2(place.sPosInfo);
            var angle = Numbers.TryFloat(place.sPosInfo.Split('#').ElementAtOrDefault(2) ?? "", out var degrees) ? degrees * MathF.PI / 180 : 0;
            chests.Add(new ProtoCollectResourceBasic
            {
                resSrl = ++lastSerial,
                resId = place.iID,
                pos = new Vector3(at.X, 0, at.Y),
                dir = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)),
            });
        }
    }

    CSV.CSVMapCollectPoint? KindOf(ProtoCollectResourceBasic chest) =>
        server.Tables.Point(server.Tables.CSVMapResourceConfig.Find(row => row.iID == chest.resId)?.iDataId ?? 0);

    void Close(ProtoCollectResourceBasic chest)
    {
        openChests.Remove(chest);
        chest.done = false;
        TellChest(chest);
    }

    void TellChest(ProtoCollectResourceBasic chest)
    {
        var answer = new S2CUpdateProtoCollectResourceBasic();
        answer.collectResList.Add(chest);
        Tell(answer);
    }
}
