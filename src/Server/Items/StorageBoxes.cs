using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Lets players fill, empty, name and paint the storage boxes of their homes. Luggage is filled and emptied like them.</summary>
sealed class StorageBoxes : Feature
{
    const int LongestName = 4;
    const int Colours = 4;
    const int UsualSlots = 8;

    /// <summary>The content of a box; null unless the player is at home, on his feet, and has one of that serial.</summary>
    public static Container? Open(LocalServer server, Player player, long serial) =>
        Find(server, player, serial) is { } box ? ContentOf(server, player, box) : null;

    /// <summary>The content of a box, wherever its owner is.</summary>
    public static Container ContentOf(LocalServer server, Player player, ProtoHomeBuilding box)
    {
        var slots = int.TryParse(server.Tables.Building(box.buildId)?.sFunctionParam, out var count)
            ? count : server.Tables.Global("MonsterGridNum", UsualSlots);
        return new Container(server.Tables, box.deptFunction!.inventory, slots, player.Get<Belongings>().NewSerial, items =>
        {
            var answer = new ProtoHomeDepotItemUpdateResponse { buildSrl = box.buildSrl };
            answer.inventory.AddRange(items);
            player.Send(answer);
        });
    }

    /// <summary>By which its owner knows a box: what he has written on it, or else its kind and, of several, its number.</summary>
    public string NameOf(Player player, ProtoHomeBuilding box)
    {
        if (!string.IsNullOrEmpty(box.deptFunction?.name))
            return box.deptFunction.name;

        var kind = Server.Tables.Item(box.buildId)?.sItemName ?? "";
        var alike = player.Get<HomeState>().Buildings.FindAll(other => other.buildId == box.buildId);
        return alike.Count < 2 ? kind : Server.Text("txt_box_number", kind, alike.Count(other => other.buildSrl <= box.buildSrl));
    }

    protected override void Listen()
    {
        OnLogic<C2SHomeBoxInteraction>(Interact);
        OnLogic<ProtoEditDepotNameRequest>(Rename);
        OnLogic<C2SEditBuildingColor>(Paint);
    }

    static ProtoHomeBuilding? Find(LocalServer server, Player player, long serial)
    {
        var building = player.Get<HomeState>().Find(serial);
        if (building is null || !player.IsUp() || !player.Get<LocationState>().IsAtHome(server.Clock.Now)
            || server.Tables.Building(building.buildId)?.iFunctionType != (int)BuildingFunction.Box)
            return null;

        building.deptFunction ??= new ProtoHomeDepotFunction { name = "" };
        return building;
    }

    void Interact(Player player, C2SHomeBoxInteraction request)
    {
        var interaction = (BoxInteraction)request.type;
        var takesAll = interaction == BoxInteraction.TakeAll;
        var kind = (int)(player.Get<HomeState>().Find(request.resId) switch
        {
            { garageFunction: not null } => InventoryTypes.ChariotBag,
            { bikeFunction: not null } or { transportationFucntion: not null } => InventoryTypes.Car,
            _ => InventoryTypes.BuildBox,
        });

        // A larger bag comes first, so that it takes the rest.
        if (takesAll)
            Server.Feature<Equipment>().PutOn(player, kind, request.resId, place => place == WornAt.ExtraBag);
        var bags = new Bags(Server, player);
        if ((bags.Find(kind, request.resId) ?? bags.Find((int)InventoryTypes.RobBuildBox, request.resId)) is { } box)
        {
            // A neighbour's papers count only when they aren't laid into a bag.
            if (takesAll)
                box.Items.Where(stack => bags.IsMoney(stack.itemId)).ToList().ForEach(money => bags.TakeOver(box, money));
            Container[] carried = [bags.Pocket, bags.ExtraBag];

            // Who lays down everything goes out again with his outfit. It follows when there is nothing else.
            var spare = interaction == BoxInteraction.StoreAll ? Server.Feature<Equipment>().FindSpareWeapons(player) : [];
            if (interaction == BoxInteraction.StoreAll && carried.SelectMany(bag => bag.Items).Any(stack => !IsOutfit(stack, spare)))
                interaction = BoxInteraction.StoreGoods;

            // What joins its like in either bag takes no slot of its own.
            foreach (var bag in takesAll ? carried : [])
                Interact(BoxInteraction.Replenish, box, bag, spare);
            var before = CountIn(box);
            var concerned = carried.ToDictionary(static bag => bag, bag => bag.Items.Where(stack => Concerns(interaction, stack, box, spare)).ToList());
            var others = Stores(interaction) ? OtherBoxes(player, bags, request.resId) : [];

            // An empty box is begun with whatever is laid into it.
            var isSorted = kind == (int)InventoryTypes.BuildBox && before > 0
                && StoreElsewhere(others, concerned, (other, item) => other.CountOf(item) > 0 && box.CountOf(item) == 0);
            foreach (var bag in carried)
                Interact(interaction, box, bag, spare);
            if (kind == (int)InventoryTypes.ChariotBag && Stores(interaction))
                UseInVehicle(player, concerned);
            isSorted &= !StoreElsewhere(others, concerned, static (_, _) => true);
            var elsewhere = others.Sum(static other => CountIn(other.Content) - other.Before);
            var holders = string.Join(", ", others.Where(static other => CountIn(other.Content) > other.Before).Select(static other => other.Name).Distinct());
            var isLeft = Stores(interaction) && concerned.Any(bag => bag.Value.Exists(bag.Key.Items.Contains));
            if (takesAll && box.Items.Count > 0)
                player.Tell("txt_server_bags_full");
            else if (interaction == BoxInteraction.Replenish && CountIn(box) == before)
                player.Tell("txt_server_no_top_up");
            else if (isLeft && elsewhere > 0)
                player.Tell("txt_crate_full_but", elsewhere, holders);
            else if (isLeft)
                player.Tell(player.Get<LocationState>().IsAtHome(Server.Clock.Now) ? "txt_crate_full" : "txt_luggage_full");
            else if (isSorted)
                player.Tell(
                    CountIn(box) > before ? "txt_crate_took_sorted" : "txt_crate_took_all_sorted", elsewhere, CountIn(box) - before, holders);
            else if (elsewhere > 0)
                player.Tell(
                    CountIn(box) > before ? "txt_crate_took_elsewhere" : "txt_crate_took_all_elsewhere", elsewhere, CountIn(box) - before, holders);
            else if (Stores(interaction) && CountIn(box) - before is > 0 and var stored)
                player.Tell(WhatElseIsCarried(interaction, box, carried.SelectMany(bag => bag.Items), spare), stored);
        }

        bags.Tell();
        bags.Refuse();
        if (takesAll)
            Server.Feature<Equipment>().PutOnLarger(player);
    }

    void Interact(BoxInteraction interaction, Container box, Container bag, HashSet<ProtoInventoryItem> spare)
    {
        var (from, to) = Stores(interaction) ? (bag, box) : (box, bag);
        foreach (var stack in from.Items.Where(stack => Concerns(interaction, stack, to, spare)).ToList())
            to.TakeFrom(from, stack, onlyOntoStacks: interaction == BoxInteraction.Replenish);
    }

    /// <summary>What found no room in the luggage still serves the vehicle.</summary>
    void UseInVehicle(Player player, Dictionary<Container, List<ProtoInventoryItem>> concerned)
    {
        foreach (var (bag, stacks) in concerned)
        {
            foreach (var stack in stacks)
            {
                while (bag.Items.Contains(stack) && Server.Feature<Driving>().UsesAtOnce(player, bag, stack.itemId))
                    continue;
            }
        }
    }

    List<(string Name, Container Content, int Before)> OtherBoxes(Player player, Bags bags, long serial) =>
    [
        .. from building in player.Get<HomeState>().Buildings
           where building.buildSrl != serial
           let content = bags.Find((int)InventoryTypes.BuildBox, building.buildSrl)
           where content is not null
           select (NameOf(player, building), content, CountIn(content)),
    ];

    /// <summary>Lays things into such other boxes as may take them, first to their like. Answers whether any went there.</summary>
    static bool StoreElsewhere(
        List<(string Name, Container Content, int Before)> others,
        Dictionary<Container, List<ProtoInventoryItem>> concerned,
        Func<Container, int, bool> mayTake)
    {
        var before = others.Sum(static other => CountIn(other.Content));
        foreach (var (bag, stacks) in concerned)
        {
            foreach (var stack in stacks.Where(bag.Items.Contains))
            {
                foreach (var box in others.Select(static other => other.Content).Where(box => mayTake(box, stack.itemId))
                    .OrderByDescending(box => box.CountOf(stack.itemId)))
                {
                    if (stack.itemCount > 0 && bag.Items.Contains(stack))
                        box.TakeFrom(bag, stack, onlyOntoStacks: false);
                }
            }
        }

        return others.Sum(static other => CountIn(other.Content)) > before;
    }

    static int CountIn(Container box) => box.Items.Sum(stack => stack.itemCount);

    /// <summary>The key of the text that says how much has been stored, and what of the rest.</summary>
    string WhatElseIsCarried(BoxInteraction interaction, Container box, IEnumerable<ProtoInventoryItem> rest, HashSet<ProtoInventoryItem> spare) =>
        interaction switch
        {
            BoxInteraction.StoreSame when rest.Any(stack => !IsOutfit(stack, spare)) => "txt_crate_took_like",

            // Beside a worn-out tool that lies there now, the next click would only lay its like.
            BoxInteraction.StoreGoods when rest.Any(stack => box.CountOf(stack.itemId) > 0) => "txt_crate_took_spare",
            BoxInteraction.StoreGoods when rest.Any() => "txt_crate_took_goods",
            _ => "txt_crate_took",
        };

    static bool Stores(BoxInteraction interaction) => interaction is BoxInteraction.StoreSame or BoxInteraction.StoreAll or BoxInteraction.StoreGoods;

    /// <summary>A stack is among those that are to be moved into a box or bag.</summary>
    bool Concerns(BoxInteraction interaction, ProtoInventoryItem stack, Container to, HashSet<ProtoInventoryItem> spare) => to.Takes(stack) && interaction switch
    {
        BoxInteraction.StoreAll or BoxInteraction.TakeAll => true,
        BoxInteraction.StoreGoods => !IsOutfit(stack, spare),
        _ => to.CountOf(stack.itemId) > 0,
    };

    /// <summary>Whoever goes out again needs it there: food and drink too, unless they make ill. Weapons that he can spare only weigh him down.</summary>
    bool IsOutfit(ProtoInventoryItem stack, HashSet<ProtoInventoryItem> spare) =>
        (IsTool(stack) && !spare.Contains(stack))
        || StoryItems.OpensSomething(stack.itemId)
        || (Server.Tables.Supply(stack.itemId) is { } supply
            && !Server.Tables.Attributes.Parse(supply.sAttribute).Exists(static effect => effect.Id == (int)EAttrType.Infect && effect.Value > 0));

    bool IsTool(ProtoInventoryItem stack) => Server.Tables.Weapon(stack.itemId) is not null;

    static bool IsName(string text) => text.Length <= LongestName && !string.IsNullOrWhiteSpace(text);

    void Rename(Player player, ProtoEditDepotNameRequest request)
    {
        var stock = new Materials(Server, player);
        var box = Find(Server, player, request.buildSrl);
        var isDone = box is not null && IsName(request.name) && stock.Take([(ItemAll.PaintPen, 1)]);
        if (isDone)
            box!.deptFunction!.name = request.name;
        stock.Tell();
        player.Send(new ProtoEditDepotNameResponse { buildSrl = request.buildSrl, name = isDone ? request.name : "", suc = isDone });
    }

    void Paint(Player player, C2SEditBuildingColor request)
    {
        if (Find(Server, player, request.buildSrl) is not { } box || request.color is < 1 or > Colours)
        {
            player.Tell("txt_server_box_closed");
            return;
        }

        box.color = request.color;
        player.Send(new S2CEditBuildingColor { buildSrl = box.buildSrl, color = box.color });
    }
}
