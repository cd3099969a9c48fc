using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>Lets players move, split, merge and arrange what they carry.</summary>
sealed class BagMoves : Feature
{
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        snapshot.pocketItems.AddRange(player.Get<Belongings>().Pocket);
        snapshot.bagItems.AddRange(player.Get<Belongings>().ExtraBag);
    }

    protected override void Listen()
    {
        OnLogic<ProtoSequenceInventoryRequest>((player, request) =>
            Find(player, request.inventoryType, request.resId)?.Order(request.itemSrlAndLocInfos));
        OnLogic<PBBagArrangeRequest>(Arrange);
        OnLogic<ProtoTakeDownItemRequest>(Split);
        OnLogic<ProtoMergeItemRequest>((player, request) => Move(
            player,
            (request.srcInventoryType, request.srcResId, 0),
            request.srcItemSrl,
            (request.destInventoryType, request.destResId, 0),
            request.destItemSrl));
        OnLogic<ProtoExchangeItemRequest>((player, request) => Move(
            player,
            (request.scrInventoryType, request.srcResId, request.srcItemtype),
            request.itemSrl,
            (request.destInventoryType, request.destResId, request.destItemtype),
            request.destItemSrl));
        OnLogic<ProtoDelItemRequest>(Delete);
    }

    Container? Find(Player player, int kind, long box) => new Bags(Server, player).Find(kind, box);

    /// <summary>What lies in both of the player's bags goes onto the piles in his pockets, if it is they that are arranged.</summary>
    void Arrange(Player player, PBBagArrangeRequest request)
    {
        var bags = new Bags(Server, player);
        if (bags.Find(request.inventoryType, request.resId) is not { } container)
        {
            bags.Refuse();
            return;
        }

        if (container == bags.Pocket)
        {
            foreach (var stack in bags.ExtraBag.Items.ToList())
                container.TakeFrom(bags.ExtraBag, stack, onlyOntoStacks: true);
        }

        container.Arrange();
        bags.Tell();
        var answer = new PBBagArrangeResponse { inventoryType = request.inventoryType, resId = request.resId };
        answer.items.AddRange(container.Items);
        player.Send(answer);
    }

    void Split(Player player, ProtoTakeDownItemRequest request)
    {
        var srl = request.itemSrl;
        var kind = request.inventoryType;
        var bags = new Bags(Server, player);
        if (bags.Find(kind, request.resId) is not { } container || container.Find(srl) is not { } stack
            || !container.Split(stack, RoomBeside(bags, container)))
        {
            bags.Refuse();
            return;
        }

        bags.Tell();
        player.Send(new ProtoTakeDownItemResponse { itemSrl = srl, inventoryType = kind, resId = request.resId });
    }

    /// <summary>Half of a stack in a full bag goes into the other one, and half of what hangs on the belt into either.</summary>
    static Container RoomBeside(Bags bags, Container container)
    {
        if (!container.IsFull || (container != bags.Pocket && container != bags.ExtraBag && container != bags.Belt))
            return container;

        return bags.Pocket.IsFull ? bags.ExtraBag : bags.Pocket;
    }

    void Delete(Player player, ProtoDelItemRequest request)
    {
        var srl = request.itemSrl;
        var kind = request.inventoryType;
        var bags = new Bags(Server, player);
        if (bags.Find(kind, request.resId) is not { } container || container.Find(srl) is not { } stack)
        {
            bags.Refuse();
            return;
        }

        if (StoryItems.Contains(Server.Tables.Item(stack.itemId)))
        {
            player.Tell("txt_del_story");
            bags.Refuse();
            return;
        }

        container.Remove(stack);
        bags.Tell();
        Server.Feature<SharedMaps>().LayDown(player, stack);
        player.Send(new ProtoDelItemResponse { itemSrl = srl, inventoryType = kind, resId = request.resId });
    }

    /// <summary>Only weapons and what can be used up fit on the belt.</summary>
    bool Accepts(int kind, ProtoInventoryItem item) =>
        (InventoryTypes)kind != InventoryTypes.EquipSupplyBag
        || Server.Tables.Weapon(item.itemId) is not null
        || Server.Tables.Supply(item.itemId) is not null;

    /// <summary>Lays a stack on another of its kind, changes places with one of another kind, or takes a free slot.</summary>
    void Move(Player player, (int Kind, long Box, int Part) source, long srl, (int Kind, long Box, int Part) goal, long targetSrl)
    {
        var bags = new Bags(Server, player);

        // What is opened first is told first: whoever has emptied part of a bench knows then how much room is left for the rest.
        if (bags.Find(goal.Kind, goal.Box, goal.Part) is not { } to || bags.Find(source.Kind, source.Box, source.Part) is not { } from
            || from.Find(srl) is not { } stack || srl == targetSrl)
        {
            bags.Refuse();
            return;
        }

        if (bags.IsMoney(stack.itemId))
        {
            bags.TakeOver(from, stack);
            bags.Tell();
            bags.Refuse();
            return;
        }

        // A pile on a bench can be larger than any stack.
        if (Server.Tables.Item(stack.itemId) is { } row && stack.itemCount > StackRule.Most(row))
        {
            var rest = goal.Kind == (int)InventoryTypes.BuildBox ? to.Add(stack.itemId, stack.itemCount) : bags.Give(stack.itemId, stack.itemCount);
            from.Grow(stack, rest - stack.itemCount);
            bags.Tell();
            bags.Refuse();
            return;
        }

        var target = to.Find(targetSrl);
        var wanted = from == to ? stack.itemCount : to.Wants(stack.itemId);
        if (!to.Takes(stack) || wanted <= 0)
        {
            var isKept = goal.Kind == (int)InventoryTypes.MapBox && StoryItems.Contains(Server.Tables.Item(stack.itemId));
            if ((isKept ? "txt_del_story" : to.Refusal) is { } reason)
                player.Tell(reason);
            bags.Refuse();
            return;
        }

        if (wanted < stack.itemCount)
            from.Grow(stack, to.Add(stack.itemId, wanted) - wanted);
        else if (target?.itemId == stack.itemId && to.Room(target) > 0)
            from.Grow(stack, -to.Grow(target, Math.Min(stack.itemCount, to.Room(target))));
        else if (from != to && Accepts(goal.Kind, stack)
            && (target is null ? !to.IsFull : Accepts(source.Kind, target) && from.Takes(target) && !bags.IsMoney(target.itemId)))
            Swap(from, stack, to, target);
        else if (goal.Kind != (int)InventoryTypes.ChariotBag || from == to || target is not null)
            bags.Refuse();
        else
            UseInVehicle(player, bags, from, stack);
        bags.Tell();
        if (from != to && goal is { Kind: (int)InventoryTypes.HomeProduct, Part: (int)ProductionItemTypes.NeedItem })
            Server.Feature<Benches>().LayFire(player, goal.Box);
        if (bags[source.Kind] is null)
            Server.Feature<Equipment>().PutOnLarger(player);
        if (source.Kind == (int)InventoryTypes.MapBox)
            Server.Feature<Equipment>().PutOnTaken(player, stack);
    }

    /// <summary>What a vehicle would use at once needs no room in its luggage.</summary>
    void UseInVehicle(Player player, Bags bags, Container from, ProtoInventoryItem stack)
    {
        if (!Server.Feature<Driving>().UsesAtOnce(player, from, stack.itemId))
            player.Tell("txt_box_full");
        bags.Refuse();
    }

    static void Swap(Container from, ProtoInventoryItem stack, Container to, ProtoInventoryItem? target)
    {
        from.Remove(stack);
        if (target is not null)
            from.TakeFrom(to, target, onlyOntoStacks: false);
        to.Put(stack);
    }
}
