using Game.ServerCore.pb;
using Zell.GameData;

namespace Server;

/// <summary>Lets players pick up what lies and grows on their map, and empty what they have opened.</summary>
sealed class Gathering : Feature
{
    protected override void Listen()
    {
        OnLogic<ProtoPickUpItemRequest>((player, request) => Use(player, request.collectPointId, PickUp));
        OnLogic<ProtoOpenMapChestRequest>((player, request) => Use(player, request.resId, Open));
        OnLogic<ProtoTakeAllMapResItemRequest>(Empty);
    }

    void Use(Player player, long serial, Action<Player, Field, ProtoMapResource> act)
    {
        if (player.IsUp() && Field.Of(Server, player) is { } field && field.Find(serial) is { } unit)
            act(player, field, unit);
    }

    void PickUp(Player player, Field field, ProtoMapResource unit)
    {
        var point = unit.resType == UnitKind.Point ? Server.Tables.Point(unit.resDataId) : null;
        var isPlant = point is { iFunc: not PointKind.ByTool, iCollectType: not (PointKind.Chest or PointKind.Trader) };
        if (unit.isDone || !(isPlant || unit.resType == UnitKind.Drop))
            return;

        var items = point is null
            ? [.. unit.items.Select(item => new ProtoBaseItem { itemId = item.itemId, itemCount = item.itemCount })]
            : Server.Draw(UnitMaker.DropsOf(point));
        var bags = new Bags(Server, player);
        if (!bags.GiveAll(items))
        {
            player.Tell("txt_server_bags_full");
            return;
        }

        if (point is null)
            field.Remove(unit);
        else
            field.Finish(unit, point.iSvrRefreshDuration);
        player.Send(new S2CRemoveDropResource { resId = unit.resId });
        bags.Tell();
        var gains = new PBItemAchiveResponse();
        gains.items.AddRange(items);
        player.Send(gains);
        player.AddExperience(Server, point?.iAddExp ?? 0);
    }

    void Open(Player player, Field field, ProtoMapResource unit)
    {
        var point = unit.resType is UnitKind.Point or UnitKind.Chest ? Server.Tables.Point(unit.resDataId) : null;
        var chest = point?.iCollectType == PointKind.Chest ? point : null;
        if (chest is not null && !unit.isDone)
        {
            field.Finish(unit, chest.iSvrRefreshDuration);
            player.AddExperience(Server, chest.iAddExp);
        }

        player.Send(new ProtoOpenMapChestResponse { resId = unit.resId, suc = chest is not null });
    }

    /// <summary>What finds no room stays where it is.</summary>
    void Empty(Player player, ProtoTakeAllMapResItemRequest request)
    {
        var bags = new Bags(Server, player);
        if (request.scrInventoryType != (int)InventoryTypes.MapBox || bags.Find(request.scrInventoryType, request.resId) is not { } box)
        {
            bags.Refuse();
            return;
        }

        foreach (var stack in box.Items.ToList())
            bags.TakeOver(box, stack);
        bags.Tell();
    }
}
