/*
 * Turns a pair of slot descriptions into real slot controllers, plays a drag or double click
 * between them and reduces the effects to a short text. The constructor prepares the player, a
 * chest, the merchant and two homes once, and keeps their boxes by the names used in the
 * descriptions. Drop resets those boxes, has Make build the slots, discards messages caused by the
 * setup, plays the gesture and lets Outcome read requests, posted messages and box states. Slots
 * live on one board, which is emptied after each drop.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Game.Tests.Fakes;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;

namespace Game.Tests.Bag;

/// <summary>
/// Puts any two slots side by side in the real game, drags the one onto the other with the mouse, and tells what came of it.
/// </summary>
sealed class SlotBench : IWyxHandleMessage<UIMsg>, IDisposable
{
    /// <summary>
    /// Added to the serials in the other home so that they differ from the player's own: crate 4200
    /// becomes 104200 there.
    /// </summary>
    const int Foreign = 100000;
    const int Chest = 77;
    /// <summary>
    /// The amount that a locked, frame, spare or trap slot asks for. "frame rubber0" still lacks
    /// everything, while "frame rubber4" is complete and takes no more.
    /// </summary>
    const int Needed = 4;

    static readonly Dictionary<string, int> items = new()
    {
        ["wood"] = 1000,
        ["rubber"] = 1055,
        ["rope"] = 1115,
        ["petrol"] = 1160,
        ["spoon"] = 1200,
        ["axe"] = 2000,
        ["coat"] = 2501,
        ["sack"] = 2800,
        ["berry"] = 3005,
        ["bandage"] = 3045,
        ["biscuit"] = 3130,
    };

    /// <summary>Each building has its model's id as its serial.</summary>
    static readonly Dictionary<string, int> buildings = new()
    {
        ["crate"] = 4200,
        ["car"] = 4248,
        ["tank"] = 4248,
        ["bike"] = 4326,
        ["spare"] = 4326,
        ["frame"] = 4325,
        ["trap"] = 4281,
        ["fuel"] = 4245,
        ["input"] = 4245,
        ["output"] = 4245,
        ["bowl"] = 4400,
        ["hunt"] = 4400,
    };

    readonly GameDriver game = new();
    readonly List<UIMsg> posted = [];
    readonly Dictionary<string, NetInvenBox> boxes = [];
    readonly SentRequests sent;
    readonly SceneObject board;
    /// <summary>
    /// Raised before each use, so no two items made here share a serial, even across drops.
    /// </summary>
    long lastSerial;

    public SlotBench()
    {
        game.Enter();
        sent = SentRequests.OnLogicLink();
        WyxGameService.messageBus.Subscribe(this);
        board = new SceneObject("Board", UIRoot.Current!.Object) { Layer = Layers.UI };
        board.Add<Panel>().Depth = 100;

        var player = State.MainPlayerData!;
        // The sack is worn and the extra bag changed before ExtraBag is stored below, because the
        // stored box is used for the bench's whole life.
        player.WearEquip(new NetBagpackItem(items["sack"], 0));
        player.Inventory!.ChangeExtraBag();
        State.FarmMapResource!.mCollectableRes[Chest] = new MapChest(default, 1, Chest, 5);
        // The merchant wants lots of three wood, which is why five wood dropped on "wanted" give
        // "3 aside".
        State.HomeBlackMerchant = new(new() { backItems = { new() { itemId = items["wood"], itemNum = 3 } } });
        State.MyHomeData = Home(player.PlayerId, 0);
        State.HomeData = Home(0, Foreign);
        boxes["pocket"] = player.Inventory.Pocket;
        boxes["bag"] = player.Inventory.ExtraBag;
        boxes["chest"] = State.FarmMapResource.mCollectableRes[Chest];
        foreach (var (mark, home, first) in new[] { ("", State.MyHomeData, 0), ("~", State.HomeData, Foreign) })
        {
            boxes[mark + "crate"] = home.GetBuilding<NetHomeBuildBox>(first + buildings["crate"])!.ItemBox;
            boxes[mark + "car"] = home.GetBuilding<NetHomeBuildDriven>(first + buildings["car"])!.ItemBox;
            boxes[mark + "bike"] = home.GetBuilding<NetHomeBuildDriven>(first + buildings["bike"])!.ItemBox;
            boxes[mark + "input"] = home.GetBuilding<NetHomeBuildProduction>(first + buildings["input"])!.NeedItemBox!;
        }
    }

    static NetData State => NetData.Instance;

    public void Handle(UIMsg message) => posted.Add(message);

    public void EnterStrangersHouse() => State.MainPlayerData!.ResetMapState(new() { toMapId = 401 });

    /// <summary>
    /// Returns what the gesture did, or an empty text if nothing did happen. A target of "twice" or
    /// "full" is not a slot: it means a double click on the source.
    /// </summary>
    public string Drop(string from, string to)
    {
        State.HomeBlackMerchant!.RenewCaches();
        foreach (var box in boxes.Values)
            box.Clear();
        if (to == "full")
            FillBags();
        // Slots of the pocket and bag are told the serial of the building beside them. For a
        // target of "crate" that is 4200; names that are not in the table, such as "chest" or
        // "~crate", give 0.
        var beside = buildings.GetValueOrDefault(to.Split(' ')[0]);
        var source = Make(from, 0, beside);
        var cell = source.Object.Parent;
        var pixel = Hands.PixelOf(source.Object);
        var target = to is "twice" or "full" ? null : Make(to, 1, beside);
        // The new slots get a frame before the mouse touches them. Requests and messages up to
        // here belong to the setup and are dropped, or they would count as results of the gesture.
        game.Frame();
        sent.Take();
        posted.Clear();
        if (target is null)
        {
            game.Hands.DoubleClick(pixel);
        }
        else
        {
            game.Hands.Drag(pixel, Hands.PixelOf(target.Object));
        }

        // Whatever the result, the dragged slot must be back in its own cell, at its centre.
        Assert.Equal((cell, Vector3.Zero), (source.Object.Parent, source.Transform.LocalPosition));
        var outcome = string.Join(", ", Outcome(source, target));
        // Ends a wait begun by a request, so that it does not reach into the next drop. Outcome
        // has already been read in full by string.Join.
        Bus.EndWait();
        board.Children.ToList().ForEach(child => child.DestroyNow());
        return outcome;
    }

    public void Dispose() => game.Dispose();

    void FillBags()
    {
        foreach (var bag in new[] { boxes["pocket"], boxes["bag"] })
        {
            while (!bag.Full)
                bag.UpdateItems([new ProtoInventoryItem { itemSrl = ++lastSerial, itemId = items["axe"], itemCount = 1, equipAttr = new() }]);
            // Filling must not count as a change, or the outcome would begin with "swapped".
            bag.IsDirty = false;
        }
    }

    static MyNetHomeLand Home(long owner, int first)
    {
        var home = new MyNetHomeLand(owner, 0);
        // Several names share a building, such as car and tank, so each id is added once.
        foreach (var id in buildings.Values.Distinct())
            home.AddBuilding(new() { buildSrl = first + id, buildId = id, MakingFunction = new() });
        return home;
    }

    /// <summary>
    /// Yields the parts in the order that the tables expect. The order also matters in itself:
    /// HasReservation puts items into the boxes, so the dirty flags have to be read before it.
    /// </summary>
    IEnumerable<string> Outcome(ItemController source, ItemController? target)
    {
        // More than one exchange, or more than one replacement, throws here. Both are read before
        // Take, which empties the record.
        var exchange = sent.Of<ProtoExchangeItemRequest>().SingleOrDefault();
        var way = sent.Of<ProtoReplaceEquipRequest>().SingleOrDefault()?.exchangeType;
        // Cuts the message name down to its middle: ProtoReplaceEquipRequest becomes
        // "ReplaceEquip", and with an exchange type of 1 the outcome reads "ReplaceEquip 1".
        var request = sent.Take().Find(name => name.Contains("Equip") || name.Contains("Component"))?["Proto".Length..^"Request".Length];
        if (exchange is not null)
        {
            // The tables show only inventory and item types, so the box and serial numbers in the
            // request are compared with the slots here.
            Assert.Equal(
                (source.Place.Box, target?.Place.Box ?? 0, target?.ItemSrl ?? 0),
                (exchange.srcResId, exchange.destResId, exchange.destItemSrl));
            var onto = exchange.destItemSrl > 0 ? " onto" : "";
            request = $"{exchange.scrInventoryType}.{exchange.srcItemtype}>{exchange.destInventoryType}.{exchange.destItemtype}{onto}";
        }

        // A source that still shows its item after a request adds a text that no row contains,
        // which makes the row fail.
        if (request is not null)
            yield return source.IsEmpty ? $"{request} {way}".Trim() : $"{request}, but still shown";
        else if (source.IsEmpty)
            yield return "emptied";
        if (boxes.Values.Any(box => box.IsDirty))
            yield return "swapped";
        if (boxes.Where(box => HasReservation(box.Value)).Select(box => box.Key).ToList() is [_, ..] kept)
            yield return $"keeps {string.Join(' ', kept)}";
        if (State.HomeBlackMerchant!.BackItems[0].TendingSellNum is > 0 and var aside)
            yield return $"{aside} aside";
        if (posted.Contains(UIMsg.NetWait_START))
            yield return "waits";
        if (posted.Exists(message => message.Code == UIMsg.MsgCode.ShowTipMsg))
            yield return "told";
    }

    /// <summary>A new item takes the first cell, unless another is kept for it. The slots stand for later ones.</summary>
    bool HasReservation(NetInvenBox box)
    {
        // A full box has no cell for the trial item, so nothing could be learned from it.
        if (box.Full)
            return false;

        // If the trial item is not found in cell 0, that cell is being held back. The item stays
        // in the box until the next Drop clears it.
        box.UpdateItems([new ProtoInventoryItem { itemSrl = ++lastSerial, itemId = items["wood"], itemCount = 1 }]);
        return box.GetItemByIdx(0) is null;
    }

    /// <summary>
    /// Reads "~crate wood5" as kind "crate" in the other home, serial 104200, holding five wood.
    /// Side 0 is the source and side 1 the target, placed 200 units to its right so that the two do
    /// not overlap at the same spot.
    /// </summary>
    ItemController Make(string text, int side, long beside)
    {
        var words = text.Split(' ');
        var name = string.Concat(words.ElementAtOrDefault(1)?.Where(char.IsLetter) ?? "");
        // The letters must come before the digits. No second word means an empty slot and a null
        // item, which differs from "rubber0", an item with a count of zero.
        var (id, count) = name.Length > 0 ? (items[name], int.Parse(words[1][name.Length..])) : (0, 0);
        var item =
            id == 0 ? null : NetInventory.AddItem(new() { itemSrl = ++lastSerial, itemId = id, itemCount = count, equipAttr = new() });
        var kind = words[0].TrimStart('~');
        var srl = buildings.GetValueOrDefault(kind) + (kind == words[0] ? 0 : Foreign);
        // Counting starts after cell 0, which HasReservation needs free for its trial item; the
        // input slot has a fixed index.
        var index = kind == "input" ? 1 : side + 1;
        var cell = new SceneObject("Cell", board) { Layer = Layers.UI };
        cell.Transform.LocalPosition = new Vector3(side * 200, 0, 0);

        T Slot<T>(Action<T> setUp) where T : ItemController, new()
        {
            var slot = ItemController.Make<T>(cell);
            setUp(slot);
            // These kinds take their content otherwise: the merchant's slot during setUp, the
            // others through InitItemIcon below.
            if (slot is not (MaterialItemController or BlackMarketItemController))
                slot.InitItem(item);
            return slot;
        }

        // Names without a case of their own are worn slots, whose last character is the place:
        // "worn6" gives 6. "gone" is a building box with serial 0, for which no building exists.
        ItemController made = kind switch
        {
            "pocket" => Slot<PocketItemController>(slot => slot.InitItemCtrl(board, cell, 0, index, beside)),
            "bag" => Slot<ExtraBagItemController>(slot => slot.InitItemCtrl(board, cell, 0, index, beside)),
            "hero" => Slot<HeroItemController>(slot => slot.InitItemCtrl(board, cell, 0, index, beside)),
            "chest" => Slot<MapBoxItemController>(slot => slot.InitItemCtrl(board, cell, index)),
            "locked" => Slot<UnlockableItemController>(slot => slot.InitItemCtrl(board, cell, index)),
            "crate" or "gone" => Slot<BuildBoxItemController>(slot => slot.InitItemCtrl(board, cell, index)),
            "car" or "bike" => Slot<CarLuggageItemController>(slot => slot.InitItemCtrl(board, cell, index, srl)),
            "tank" => Slot<GasItemController>(slot => slot.InitItemCtrl(board, cell, srl, items["petrol"])),
            "garage" => Slot<ChariotItemController>(slot => slot.InitItemCtrl(board, cell, index, srl)),
            "fuel" => Slot<FuelItemController>(slot => slot.InitItemCtrl(board, cell, 3)),
            "input" => Slot<ProductNeedItemController>(slot => slot.InitItemCtrl(board, cell, index, 9)),
            "output" => Slot<ProductItemController>(slot => slot.InitItemCtrl(board, cell)),
            "bowl" => Slot<DogFoodItemController>(slot => slot.InitItemCtrl(board, cell, srl)),
            "hunt" => Slot<DogProductItemController>(slot => slot.InitItemCtrl(board, cell, srl)),
            "frame" => Slot<BuildFillItemController>(slot => slot.InitItemCtrl(board, cell, srl)),
            "spare" => Slot<BuildBikeItemController>(slot => slot.InitItemCtrl(board, cell, srl)),
            "trap" => Slot<BuildTrapItemController>(slot => slot.InitItemCtrl(board, cell, srl)),
            "wanted" => Slot<BlackMarketItemController>(slot => slot.InitItemCtrl(board, cell, State.HomeBlackMerchant!.BackItems[0])),
            _ => Slot<EquipItemController>(slot => slot.InitItemCtrl(board, cell, kind[^1] - '0')),
        };
        (made as BuildingItemController)?.BuildSrl = srl;
        (made as BuildBoxItemController)?.InMapSrl = srl;
        (made as MapBoxItemController)?.InMapSrl = Chest;
        (made as UnlockableItemController)?.InitItem(item!, Needed);
        (made as BuildFillItemController)?.InitItemIcon(id, Needed, count, false);
        (made as BuildFixFillItemController)?.InitItemIcon(id, Needed, count);
        return made;
    }
}
