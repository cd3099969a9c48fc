using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>Lets players pick up what lies and grows on their map, and empty what they have opened.</summary>
sealed class Gathering : Feature
{
    // The least seconds that it takes, with room for requests that the line delivers in a bunch.
    const double DropTime = 0.25;
    const double PlantTime = 0.6;
    const double ChestShare = 0.5;
    const double Bunch = 2;

    /// <summary>For so many seconds the rest of a drop waits that didn't fit into the bags.</summary>
    const int LyingTime = 1800;

    /// <summary>Until when each player's hands were busy, in the server's seconds.</summary>
    readonly Dictionary<Player, double> busyUntil = [];

    protected internal override void OnLeft(Player player) => busyUntil.Remove(player);

    protected override void Listen()
    {
        OnLogic<ProtoPickUpItemRequest>(PickUp);
        OnLogic<ProtoOpenMapChestRequest>(Open);
        OnLogic<ProtoTakeAllMapResItemRequest>(Empty);
    }

    void PickUp(Player player, ProtoPickUpItemRequest request)
    {
        var field = player.IsUp() ? Field.Of(Server, player) : null;
        var unit = field?.Find(request.collectPointId);
        var point = unit?.resType == UnitKind.Point ? Server.Tables.Point(unit.resDataId) : null;
        var isPlant = point is { iFunc: not PointKind.ByTool, iCollectType: not (PointKind.Chest or PointKind.Trader) };
        if (field is null || unit is not { isDone: false } || !(isPlant || unit.resType == UnitKind.Drop))
        {
            player.Tell("txt_server_nothing_there");
            return;
        }

        if (!HasTime(player, isPlant ? PlantTime : DropTime))
            return;

        var items = point is null
            ? [.. unit.items.Select(item => new ProtoBaseItem { itemId = item.itemId, itemCount = item.itemCount })]
            : Server.Draw(UnitMaker.DropsOf(point), player);
        var bags = new Bags(Server, player);
        var left = items.ConvertAll(
            item => new ProtoBaseItem { itemId = item.itemId, itemCount = bags.Give(item.itemId, item.itemCount) });
        left.RemoveAll(item => item.itemCount == 0 || Server.Feature<Equipment>().PutOnInstead(player, item.itemId));
        var taken = Goods.Less(items, left);
        if (left.Count > 0)
        {
            player.Tell("txt_server_bags_full");
            if (taken.Count == 0)
                return;
        }

        if (point is null)
            field.Remove(unit);
        else
            field.Finish(unit, point.iSvrRefreshDuration);
        field.Scatter(unit, left, point?.iSvrRefreshDuration ?? LyingTime);
        player.Send(new S2CRemoveDropResource { resId = unit.resId });
        bags.Tell();
        var gains = new PBItemAchiveResponse();
        gains.items.AddRange(taken);
        player.Send(gains);
        player.AddExperience(Server, point?.iAddExp ?? 0);
        if (point is not null)
            Server.Raise(new Gathered(player, point.iCollectPointID));
        taken.ForEach(item => Server.Raise(new Collected(player, item.itemId, item.itemCount)));
        Server.Feature<Equipment>().PutOnLarger(player);
        Server.SaveSoon();
    }

    void Open(Player player, ProtoOpenMapChestRequest request)
    {
        var answer = new ProtoOpenMapChestResponse { resId = request.resId };
        if (!player.IsUp() || Field.Of(Server, player) is not { } field
            || field.Find(request.resId) is not { resType: UnitKind.Point or UnitKind.Chest } unit
            || Server.Tables.Point(unit.resDataId) is not { iCollectType: PointKind.Chest } chest)
        {
            player.Tell("txt_server_nothing_there");
        }
        else if (unit.isDone)
        {
            answer.suc = true;
        }
        else if (Swapping.NeedsOf(chest).Exists(key => !Levers.HasKey(Server, player, key.Item, key.Count)))
        {
            player.Tell($"txt_lever_locked_{chest.iCollectPointID}");
        }
        else if (HasTime(player, chest.fCollectTime * ChestShare))
        {
            field.Finish(unit, chest.iSvrRefreshDuration);
            player.AddExperience(Server, chest.iAddExp);
            answer.suc = true;
            OpenFarDoor(player, field, chest);
            Server.Raise(new Unpacked(player, unit.resId, chest.iCollectPointID));
        }

        player.Send(answer);
    }

    void OpenFarDoor(Player player, Field field, CSVMapCollectPoint lever)
    {
        var door = Levers.DoorOf(Server.Tables, field.Map.iMapID, lever.iCollectPointID);
        if (!field.OpenDoor(door))
            return;

        player.Send(new PBOpenDoorResponse { doorId = door });
        Levers.Tell(Server, player, lever.iCollectPointID);
        Server.SaveSoon();
    }

    /// <summary>What finds no room stays where it is.</summary>
    void Empty(Player player, ProtoTakeAllMapResItemRequest request)
    {
        var kind = (InventoryTypes)request.scrInventoryType;
        var bags = new Bags(Server, player);
        if (kind is not (InventoryTypes.MapBox or InventoryTypes.DogHouse or InventoryTypes.RobBuildBox)
            || bags.Find(request.scrInventoryType, request.resId) is not { Items.Count: > 0 } box)
        {
            bags.Refuse();
            return;
        }

        if (kind == InventoryTypes.MapBox)
            TakeAndWear(player, request);
        else
            TakeOver(bags, box, static _ => 0);
        if (box.Items.Count > 0)
            player.Tell("txt_server_stays_behind",
                string.Join(", ", box.Items.Select(stack => Server.Tables.Item(stack.itemId)?.sItemName).Distinct()));
    }

    /// <summary>
    /// A player puts on a bag that is larger than his, or his first, so that it takes the rest, and clothes where he wears none. In the end he takes
    /// in his hand what has found no room.
    /// </summary>
    void TakeAndWear(Player player, ProtoTakeAllMapResItemRequest request)
    {
        var equipment = Server.Feature<Equipment>();
        var isLateSelf = Field.Of(Server, player)?.Find(request.resId) is { resType: UnitKind.PlayerZombie };
        equipment.PutOn(player, request.scrInventoryType, request.resId, place => isLateSelf || place != WornAt.Weapon);
        if (isLateSelf)
            equipment.FillBelt(player, request.scrInventoryType, request.resId);

        // He may carry a larger bag by now.
        var bags = new Bags(Server, player);
        var box = bags.Find(request.scrInventoryType, request.resId)!;
        var found = box.Items.ToList();
        TakeOver(bags, box, stack => RankOf(player, stack));

        // A paper that he has taken may make room, since he needs none of those before it.
        Server.Feature<Keepsakes>().LookThrough(player);
        if (box.Items.Count > 0)
            TakeOver(bags, box, stack => RankOf(player, stack));
        equipment.Praise(player, found.FindAll(stack => !box.Items.Contains(stack)));
        equipment.PutOn(player, request.scrInventoryType, request.resId, _ => true);
    }

    /// <summary>
    /// First comes gear that a player lacks and what a story or his diary waits for, then other goods, then a weapon or tool without which he loses
    /// nothing, and last clothes and bags that are no better than his.
    /// </summary>
    int RankOf(Player player, ProtoInventoryItem stack) =>
        StoryItems.Contains(Server.Tables.Item(stack.itemId)) || Server.Feature<Diary>().WaitsFor(player, stack.itemId) ? 0
        : Server.Feature<Equipment>().IsDouble(player, stack) ? Server.Tables.Weapon(stack.itemId) is null ? 3 : 2
        : Server.Tables.IsGear(stack.itemId) ? 0
        : 1;

    /// <summary>Of what is as welcome, the dearest comes first.</summary>
    void TakeOver(Bags bags, Container box, Func<ProtoInventoryItem, int> rank)
    {
        foreach (var stack in box.Items.OrderBy(rank).ThenByDescending(Worth).ToList())
            bags.TakeOver(box, stack);
        bags.Tell();
    }

    float Worth(ProtoInventoryItem stack) => stack.itemCount * Server.Tables.Item(stack.itemId)?.fItemValue ?? 0;

    /// <summary>Whether the player can have spent so many seconds on it. If not, he is told.</summary>
    bool HasTime(Player player, double seconds)
    {
        var now = Server.Clock.Now / 1000.0;
        var begun = Math.Max(busyUntil.GetValueOrDefault(player), now - Math.Max(seconds, Bunch));
        if (now - begun < seconds - 0.001)
        {
            player.Tell("txt_server_too_fast");
            return false;
        }

        busyUntil[player] = begun + seconds;
        return true;
    }
}
