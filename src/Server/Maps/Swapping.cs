using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Lets somebody who stands on a map open his bag once the player has laid down what he asks for.</summary>
sealed class Swapping : Feature
{
    /// <summary>How many more of an item somebody on a map asks for. A chest, or an open bag, takes anything.</summary>
    public static int WantedOf(TableSet tables, ProtoMapResource unit, int item)
    {
        if (unit is not { resType: UnitKind.Trader, isDone: false } || tables.Point(unit.resDataId) is not { } trader)
            return int.MaxValue;

        var given = unit.items.Where(stack => stack.itemId == item).Sum(stack => stack.itemCount);
        return NeedsOf(trader).Where(need => need.Item == item).Sum(need => need.Count) - given;
    }

    /// <summary>What a trader asks for, or what it takes to open a chest.</summary>
    public static List<(int Item, int Count)> NeedsOf(CSVMapCollectPoint trader) => ConfigText.ToPairs(trader.sNPCExchangeNeeds, ';', '#');

    protected override void Listen() => OnLogic<ProtoDungeonExchangeRequest>(Swap);

    /// <summary>What was laid down beyond his wishes stays among his goods. What is lacking comes from what the player has on him.</summary>
    void Swap(Player player, ProtoDungeonExchangeRequest request)
    {
        if (!player.IsUp() || Field.Of(Server, player) is not { } field
            || field.Find(request.resId) is not { resType: UnitKind.Trader, isDone: false } unit
            || Server.Tables.Point(unit.resDataId) is not { } trader
            || new Bags(Server, player).Find((int)InventoryTypes.MapBox, unit.resId) is not { } offer)
        {
            player.Tell("txt_server_nothing_there");
            return;
        }

        var needs = NeedsOf(trader);
        var bags = new Bags(Server, player);
        Container[] sources = [offer, bags.Pocket, bags.ExtraBag, bags.Belt];
        if (needs.Exists(need => sources.Sum(source => source.CountOf(need.Item)) < need.Count))
        {
            player.Tell("txt_server_not_enough_to_swap");
            return;
        }

        needs.ForEach(need => Container.TakeFromAll(sources, need.Item, need.Count));
        bags.Tell();
        field.Finish(unit, trader.iSvrRefreshDuration);
        new UnitMaker(Server, player).Fill(unit, UnitMaker.DropsOf(trader));
        var answer = new ProtoDungeonExchangeResponse { resId = unit.resId };
        answer.dropItem.AddRange(unit.items);
        player.Send(answer);
        player.AddExperience(Server, trader.iAddExp);
        Server.SaveSoon();
    }
}
