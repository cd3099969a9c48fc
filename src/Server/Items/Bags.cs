using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>What a player carries, for every feature that gives or takes something. <see cref="Tell"/> lets the client know.</summary>
public sealed class Bags
{
    const int PocketSlots = 10;

    /// <summary>
    /// What a first hatchet and a first bag are made of lies in so many pockets, beside the hatchet and what is found on the way.
    /// </summary>
    const int SlotsForTools = 6;

    /// <summary>Up to this level a player may not have had a bag yet.</summary>
    const int LastLevelWithoutBag = 3;

    readonly TableSet tables;
    readonly LocalServer server;
    readonly Player player;
    readonly Dictionary<(int Kind, long Serial, int Part), Container> boxes = [];

    public Bags(LocalServer server, Player player)
    {
        tables = server.Tables;
        this.server = server;
        this.player = player;
        var own = player.Get<Belongings>();
        var backpack = own.Worn.GetValueOrDefault(WornAt.ExtraBag);
        var extraSlots = backpack is null ? 0 : tables.Bagpack(backpack.itemId)?.iAddGrid ?? 0;
        Pocket = new Container(tables, own.Pocket, tables.Global("PocketMaxGridNum", PocketSlots), own.NewSerial, items =>
        {
            var answer = new ProtoUpdatePocketResponse();
            answer.inventory.AddRange(items);
            player.Send(answer);
        });
        ExtraBag = new Container(tables, own.ExtraBag, extraSlots, own.NewSerial, items =>
        {
            var answer = new ProtoUpdateBagResponse();
            answer.inventory.AddRange(items);
            player.Send(answer);
        });
        Belt = new Container(tables, own.Belt, 1, own.NewSerial, _ =>
        {
            var answer = new ProtoUpdateAssistItemBagResponse();
            answer.inventory.AddRange(own.Belt);
            player.Send(answer);
        });
    }

    public Container Pocket { get; }

    /// <summary>One stack that is ready for use.</summary>
    public Container Belt { get; }

    public Container ExtraBag { get; }

    public Container? this[int kind] => (InventoryTypes)kind switch
    {
        InventoryTypes.CharacterPocket => Pocket,
        InventoryTypes.CharacterExtraBag => ExtraBag,
        InventoryTypes.EquipSupplyBag => Belt,
        _ => null,
    };

    /// <summary>A container of the player or of the map where he stands; null when it is closed to him.</summary>
    /// <param name="kind">One of <see cref="InventoryTypes"/>.</param>
    /// <param name="box">The serial of a box or building.</param>
    /// <param name="part">Which cells of a building: one of <see cref="ProductionItemTypes"/>.</param>
    public Container? Find(int kind, long box, int part = 0) => (InventoryTypes)kind switch
    {
        InventoryTypes.HomeProduct => Remember(
            kind, box, serial => Bench.Of(server, player, player.BuildingAtHand(server, serial))?.Open((ProductionItemTypes)part), part),

        // A raided kennel can be named like one's own.
        InventoryTypes.DogHouse => Remember(
            kind, box, serial => Kennel.Of(server, player, player.BuildingAtHand(server, serial))?.Open((ProductionItemTypes)part)
                ?? server.Feature<Raids>().Open(player, serial), part),
        InventoryTypes.MapBox => Remember(kind, box, Open),
        InventoryTypes.BuildBox => Remember(kind, box, serial => StorageBoxes.Open(server, player, serial)),
        InventoryTypes.Car or InventoryTypes.Bike => FindInMount(box, (ProductionItemTypes)part),
        InventoryTypes.ChariotBag => Remember(kind, 0, _ => Vehicle.OpenLuggage(server, player)),
        InventoryTypes.RobBuildBox => Remember(kind, box, serial => server.Feature<Raids>().Open(player, serial)),
        _ => this[kind],
    };

    /// <summary>Where a stack lies.</summary>
    public Container? HolderOf(ProtoInventoryItem stack) =>
        new[] { Pocket, ExtraBag, Belt }.FirstOrDefault(container => container.Items.Contains(stack));

    public int CountOf(int itemId) => KindOf(itemId) switch
    {
        ItemTypes.HeroChip => player.Get<Roster>().Letters.GetValueOrDefault(itemId),
        ItemTypes.SilverCoin => (int)Math.Min(int.MaxValue, player.Get<Purse>().Silver),
        _ => Pocket.CountOf(itemId) + ExtraBag.CountOf(itemId),
    };

    /// <summary>It counts at once, and needs no room.</summary>
    public bool IsMoney(int itemId) => tables.Item(itemId) is { } row && StackRule.IsMoney(row);

    /// <summary>When the bags are full, the belt takes more of what hangs there, and an empty one a dressing. Answers how many found no room.</summary>
    public int Give(int itemId, int count)
    {
        switch (KindOf(itemId))
        {
            case ItemTypes.SilverCoin:
                player.AddSilver(count);
                return 0;
            case ItemTypes.GoldCoin:
                player.AddGold(count);
                return 0;
            case ItemTypes.Strength_1:
                new Vitals(server, player).AddStamina(count * tables.Item(itemId)!.iParamValue);
                return 0;
            case ItemTypes.ChariotDrawing:
                Papers.Add(player, itemId, count);
                return 0;
            case ItemTypes.HeroChip:
                server.Feature<Heroes>().AddLetters(player, itemId, count);
                return 0;
            case ItemTypes.Exp:
                player.AddExperience(server, count * tables.Item(itemId)!.iParamValue);
                server.Feature<TornPages>().Read(player);
                return 0;
            case var _ when itemId == ItemAll.PhoneToken:
                player.Send(new S2CUpdatePhoneInfo { phone = player.Get<Purse>().Phone += count });
                return 0;
            default:
                if (itemId == player.Get<Belongings>().MissedOnBelt && !Belt.IsFull)
                    count = Belt.Add(itemId, count);
                var rest = ExtraBag.AddOntoStacks(itemId, Pocket.AddOntoStacks(itemId, Belt.AddOntoStacks(itemId, count)));
                rest = ExtraBag.Add(itemId, Pocket.Add(itemId, rest));
                return HealthIn(itemId) > 0 ? Belt.Add(itemId, rest) : rest;
        }
    }

    /// <summary>
    /// Takes as much of a stack as there is room for. Whatever can be worn stays as worn as it is. Money is told, since no bag shows it.
    /// </summary>
    public void TakeOver(Container from, ProtoInventoryItem stack)
    {
        if (IsMoney(stack.itemId))
            player.Send(new PBItemAchiveResponse { items = { new ProtoBaseItem { itemId = stack.itemId, itemCount = stack.itemCount } } });
        if (IsMoney(stack.itemId) || tables.Item(stack.itemId) is not { } row || StackRule.Most(row) > 1)
        {
            from.Grow(stack, Give(stack.itemId, stack.itemCount) - stack.itemCount);
            return;
        }

        if ((Pocket.IsFull ? ExtraBag : Pocket) is not { IsFull: false } free)
            return;

        from.Remove(stack);
        free.Put(stack);
    }

    /// <summary>
    /// Takes the next stack of an item out of the bags, if nothing is left on the belt. After the last dressing of a kind the best other one follows.
    /// </summary>
    public void RefillBelt(int itemId)
    {
        player.Get<Belongings>().MissedOnBelt = itemId;
        var carried = Pocket.Items.Concat(ExtraBag.Items).ToList();
        if (Belt.IsFull || (carried.Find(item => item.itemId == itemId)
            ?? (HealthIn(itemId) > 0 ? carried.FindAll(item => HealthIn(item.itemId) > 0).MaxBy(item => HealthIn(item.itemId)) : null)) is not { } next)
            return;

        Belt.TakeFrom(HolderOf(next)!, next, false);
        Tell();
    }

    /// <summary>Whether the belt is free and something, a dressing, hangs there when the bags are full.</summary>
    public bool HangsOnEmptyBelt(int itemId) => !Belt.IsFull && HealthIn(itemId) > 0;

    public bool HasRoomFor(List<ProtoBaseItem> items) => SlotsFor(items) <= Pocket.FreeSlots + ExtraBag.FreeSlots;

    /// <summary>Tells a player who may count four free cells why four kinds of things find no room there.</summary>
    public void TellRoomFor(List<ProtoBaseItem> items) =>
        player.Tell("txt_server_bags_need", SlotsFor(items), Pocket.FreeSlots + ExtraBag.FreeSlots);

    /// <summary>
    /// Why a player can't take presents now; null when he can. A newcomer without a bag keeps pockets free, or he could never make one.
    /// </summary>
    public string? WhyPresentsWait(List<ProtoBaseItem> items)
    {
        if (!HasRoomFor(items))
            return BoxFor(KindsOf(items)) is null ? "txt_server_bags_full" : null;

        var slots = SlotsFor(items);
        var needsBag = player.Get<RoleState>().Level <= LastLevelWithoutBag && !player.Get<Belongings>().Worn.ContainsKey(WornAt.ExtraBag);
        return needsBag && slots > 0 && Pocket.FreeSlots - slots < SlotsForTools ? "txt_server_bag_first" : null;
    }

    /// <summary>
    /// Gives nothing and answers false when there is no room for everything. At home one of the player's boxes takes what his bags don't.
    /// </summary>
    public bool GiveAll(List<ProtoBaseItem> items)
    {
        if (!HasRoomFor(items))
            return Store(items);

        foreach (var item in items)
            Give(item.itemId, item.itemCount);
        return true;
    }

    static List<(int Id, int Count)> KindsOf(List<ProtoBaseItem> items) =>
        [.. items.GroupBy(static item => item.itemId).Select(static kind => (kind.Key, kind.Sum(static item => item.itemCount)))];

    bool Store(List<ProtoBaseItem> items)
    {
        var kinds = KindsOf(items);
        if (BoxFor(kinds) is not { } free)
            return false;

        foreach (var (id, count) in kinds)
            ContentOf(free)!.Add(id, count);

        // What the player has got is told first, and where it is stays in his mind.
        server.Feature<Remarks>().Say(
            player, "txt_server_into_crate", [server.Feature<StorageBoxes>().NameOf(player, free)], delay: 0, isUrgent: true);
        return true;
    }

    /// <summary>A box within reach that has room for all of some things; null for none, and for money, which lies in no box.</summary>
    ProtoHomeBuilding? BoxFor(List<(int Id, int Count)> kinds) => kinds.Exists(kind => IsMoney(kind.Id)) ? null
        : player.Get<HomeState>().Buildings.Find(building => ContentOf(building)?.HasRoomFor(kinds) == true);

    Container? ContentOf(ProtoHomeBuilding box) => Find((int)InventoryTypes.BuildBox, box.buildSrl);

    /// <summary>Takes nothing and answers false when the player has too few.</summary>
    /// <param name="itemId">The item.</param>
    /// <param name="count">How many.</param>
    /// <param name="withBelt">What hangs on his belt counts too, and goes last.</param>
    public bool Take(int itemId, int count, bool withBelt = false)
    {
        if (CountOf(itemId) + (withBelt ? Belt.CountOf(itemId) : 0) < count)
            return false;

        if (KindOf(itemId) == ItemTypes.HeroChip)
        {
            server.Feature<Heroes>().AddLetters(player, itemId, -count);
            return true;
        }

        if (KindOf(itemId) == ItemTypes.SilverCoin)
            return player.SpendSilver(count);

        Container.TakeFromAll([.. HoldersOf(itemId), Belt], itemId, count);
        return true;
    }

    /// <summary>Pocket and bag, as far as they hold an item: the smaller heap first, so that no two are left where one would do.</summary>
    public IEnumerable<Container> HoldersOf(int itemId) =>
        new[] { Pocket, ExtraBag }.Where(bag => bag.CountOf(itemId) > 0).OrderBy(bag => bag.CountOf(itemId));

    public void Tell()
    {
        Belt.Tell();
        Pocket.Tell();
        ExtraBag.Tell();
        foreach (var box in boxes.Values)
            box.Tell();
    }

    /// <summary>Refuses a move: the client, which had shown it already, shows again what is really there.</summary>
    public void Refuse()
    {
        player.Send(new ProtoUpdatePocketResponse());
        player.Send(new ProtoUpdateBagResponse());
    }

    /// <summary>What a dressing heals; 0 for anything else.</summary>
    int HealthIn(int itemId) => tables.Item(itemId) is { iItemType: (int)ItemTypes.Medicine } ? tables.Supply(itemId)?.iAddHp ?? 0 : 0;

    ItemTypes KindOf(int itemId) => (ItemTypes)(tables.Item(itemId)?.iItemType ?? 0);

    /// <summary>Requests name the luggage of a bicycle or a car in more than one way.</summary>
    Container? FindInMount(long serial, ProductionItemTypes part)
    {
        part = part == ProductionItemTypes.GasItem ? part : ProductionItemTypes.LuggageItem;
        return Remember((int)InventoryTypes.Car, serial, _ => Mounts.Open(server, player, serial, part), (int)part);
    }

    /// <summary>A box is opened once, so that all its changes are told together.</summary>
    Container? Remember(int kind, long serial, Func<long, Container?> open, int part = 0)
    {
        if (boxes.TryGetValue((kind, serial, part), out var known))
            return known;

        var box = open(serial);
        if (box is not null)
            boxes.Add((kind, serial, part), box);
        return box;
    }

    /// <summary>Only what is dead or has been opened lets anybody reach in, and only who is on his feet.</summary>
    Container? Open(long serial)
    {
        if (!player.IsUp() || Field.Of(server, player)?.Find(serial) is not { } unit || !(unit.isDone || unit.resType == UnitKind.Trader))
            return null;

        return new Container(tables, unit.items, UnitMaker.SlotsOf(tables, unit), player.Get<Belongings>().NewSerial, items =>
        {
            var answer = new ProtoMapResItemUpdateResponse { resId = serial };
            answer.item.AddRange(items);
            player.Send(answer);
        })
        {
            Takes = stack => !StoryItems.Contains(tables.Item(stack.itemId)),
            Wants = item => Swapping.WantedOf(tables, unit, item),
            Refusal = "txt_server_not_wanted",
        };
    }

    int SlotsFor(List<ProtoBaseItem> items) => KindsOf(items).Sum(kind => SlotsFor(kind.Id, kind.Count));

    int SlotsFor(int itemId, int count)
    {
        if (tables.Item(itemId) is not { } row || IsMoney(itemId))
            return 0;

        var most = StackRule.Most(row);
        var rest = Math.Max(0, count - Pocket.Items.Concat(ExtraBag.Items).Concat(Belt.Items).Where(item => item.itemId == itemId).Sum(Pocket.Room));
        return (rest + most - 1) / most;
    }
}
