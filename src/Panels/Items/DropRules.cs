/*
 * Turns the drop of one item slot on another into a server request, a local exchange or nothing.
 * Apply looks up the pair in one ordered table of slot types, asks the row's condition and then
 * runs its action. Moves between containers go through Take, which reserves the target and sends
 * both places; Move reserves the source first. Drops within one container go to Reorder, and what
 * touches the body goes to the equipment methods. The class holds no changing state: that lies in
 * the slots, their boxes and the black market cache.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using static Zell.UI.ItemController;

namespace Zell.UI;

/// <summary>
/// What may be dropped where. The first row that knows both kinds of slots decides; without one, or when its condition
/// fails, the item stays in its cell.
/// </summary>
static class DropRules
{
    /// <summary>
    /// Fuel and DogFood are values of iParamType in an item's data, which Is compares.
    /// </summary>
    public const int Fuel = 1;
    public const int DogFood = 3;

    /// <summary>
    /// Rows match derived slot types too, so special pairs must stand before general ones.
    /// EquipItemController to ItemController, for instance, fits every target: placed ahead of the
    /// other two equipment rows it would catch their drops, and its action is empty.
    /// </summary>
    static readonly Rule[] rules =
    [
        // Out of the player's bags.
        Row<BagItemController, EquipItemController>((from, to) => ValidateItemType(to.ItemEquipPos, from.ItemData!), PutOn),
        Row<BagItemController, UnlockableItemController>((from, to) => from.ItemId == to.ItemId && !to.IsFull, Move),
        Row<BagItemController, MapBoxItemController>(Always, Move),
        Row<BagItemController, BuildBoxItemController>((_, _) => MayDeposit(), Move),
        Row<BagItemController, CarLuggageItemController>((_, to) => to.IsMine, Move),
        Row<BagItemController, ChariotItemController>(Always, Move),
        Row<BagItemController, FuelItemController>((from, to) => Is(from, Fuel) && to.IsMine, Move),
        Row<BagItemController, ProductNeedItemController>((_, to) => to.IsMine, Move),
        Row<BagItemController, MaterialItemController>((from, to) => to.Takes(from), Build),
        Row<BagItemController, GasItemController>((from, to) => from.ItemId == to.GasItemId && to.IsMine, Move),
        Row<BagItemController, DogFoodItemController>((_, to) => to.IsMine, FillBowl),
        Row<BagItemController, BlackMarketItemController>((from, to) => from.ItemId == to.ItemId && to.ItemInfo?.SellableNum > 0, PutAside),
        Row<PocketItemController, PocketItemController>(Always, (from, to) => Reorder(from, to, from.Place, UIMsg.MsgCode.RefreshPocket)),
        Row<ExtraBagItemController, ExtraBagItemController>(
            Always, (from, to) => Reorder(from, to, from.Place, UIMsg.MsgCode.RefreshExtraBag)),
        Row<CarriedItemController, CarriedItemController>(Always, Move),

        // Off the body.
        Row<EquipItemController, CarriedItemController>((from, to) => ComesOff(from) && MayTakeOff(from, to), TakeOff),
        Row<EquipItemController, EquipItemController>((from, to) => ComesOff(from) && from.CanExchangeSupplyWeapon(to), SwapWeapons),
        Row<EquipItemController, ItemController>((from, _) => ComesOff(from), (_, _) => { }),

        // Out of boxes.
        Row<UnlockableItemController, CarriedItemController>((from, to) => !from.IsEmpty && to.IsEmpty, Move),
        Row<UnlockableItemController, MapBoxItemController>((from, to) => !from.IsEmpty && from.ItemId == to.ItemId, ReorderBox),
        Row<MapBoxItemController, CarriedItemController>(Always, Move),
        Row<MapBoxItemController, MapBoxItemController>(Always, ReorderBox),
        Row<BuildBoxItemController, CarriedItemController>((from, to) => IsFreeOrSame(from, to) && !to.IsFull || MayDeposit(), Move),
        Row<BuildBoxItemController, BuildBoxItemController>(Always, ReorderBox),

        // Out of vehicles.
        Row<CarLuggageItemController, CarriedItemController>(Always, Move),
        Row<CarLuggageItemController, CarLuggageItemController>((from, _) => from.IsMine, ReorderLuggage),
        Row<CarLuggageItemController, GasItemController>((from, to) => from.ItemId == to.GasItemId && to.IsMine, FillTank),
        Row<GasItemController, CarriedItemController>((from, to) => to.IsEmpty || to.ItemId == from.GasItemId, Take),
        Row<GasItemController, CarLuggageItemController>((from, to) => (to.IsEmpty || to.ItemId == from.GasItemId) && from.IsMine, Take),
        Row<ChariotItemController, CarriedItemController>(Always, Move),
        Row<ChariotItemController, ChariotItemController>(
            Always, (from, to) => Reorder(from, to, from.Place, UIMsg.MsgCode.OnChariotBagUpdate)),

        // Out of benches and kennels. In somebody else's home nothing may be left in exchange.
        Row<FuelItemController, CarriedItemController>((from, to) => (to.IsEmpty || Is(to, Fuel)) && (from.IsMine || !to.IsFull), Take),
        Row<ProductNeedItemController, CarriedItemController>((from, to) => from.IsMine || !to.IsFull, Move),
        Row<ProductItemController, CarriedItemController>((from, to) => IsFreeOrSame(from, to) && (from.IsMine || !to.IsFull), TakeAndWait),
        Row<DogProductItemController, CarriedItemController>(IsFreeOrSame, Take),
        Row<DogFoodItemController, CarriedItemController>((_, to) => to.IsEmpty || Is(to, DogFood), Take),
    ];

    public static void Apply(ItemController from, ItemController to)
    {
        // The search looks at types alone. The condition is asked once, of the chosen row, so a
        // refusal doesn't send the search on to a later row.
        if (Array.Find(rules, rule => rule.From.IsInstanceOfType(from) && rule.To.IsInstanceOfType(to)) is { } rule
            && rule.Allows(from, to))
            rule.Does(from, to);
    }

    /// <summary>
    /// Wraps typed delegates in ones that take the base type, so that rows for different slots fit
    /// in one array. The casts hold because Apply has tested both slots against the same two types;
    /// calling Allows or Does without that test could throw.
    /// </summary>
    static Rule Row<TFrom, TTo>(Func<TFrom, TTo, bool> allows, Action<TFrom, TTo> does)
        where TFrom : ItemController
        where TTo : ItemController =>
        new(typeof(TFrom), typeof(TTo), (from, to) => allows((TFrom)from, (TTo)to), (from, to) => does((TFrom)from, (TTo)to));

    /// <summary>
    /// Taking the base type lets this method, like Move and Take, stand in a row of any slot types.
    /// </summary>
    static bool Always(ItemController from, ItemController to) => true;

    /// <summary>
    /// False for an empty slot, since null equals no number; rows that also accept an empty cell
    /// have to ask for that separately.
    /// </summary>
    static bool Is(ItemController slot, int use) => slot.ItemData?.csvData.iParamType == use;

    /// <summary>
    /// In the row from a building's box to the bags, MayDeposit is asked only if this or the check
    /// for a full cell fails, as &amp;&amp; binds before ||.
    /// </summary>
    static bool IsFreeOrSame(ItemController from, ItemController to) => to.IsEmpty || to.ItemId == from.ItemId;

    static bool Merges(ItemController from, ItemController to) => from.ItemId == to.ItemId && from.Stacks && !to.IsFull;

    /// <summary>
    /// IsExtraBagFree is asked only for the backpack's place; anything else worn passes at once.
    /// </summary>
    static bool ComesOff(EquipItemController from) => from.ItemEquipPos != WornAt.ExtraBag || IsExtraBagFree();

    /// <summary>What lies in the cell is put on in exchange. A backpack doesn't go into itself.</summary>
    static bool MayTakeOff(EquipItemController from, CarriedItemController to) => (from.ItemEquipPos, to.ItemData) switch
    {
        (WornAt.ExtraBag, _) when to is ExtraBagItemController => false,
        (_, null) => true,
        (WornAt.Supply, var other) => other.csvData.iSupply == 0,
        var (place, other) => ValidateItemType(place, other),
    };

    /// <summary>What comes back, the rest of the stack or what lay there, lands in the cell from which the item came.</summary>
    static void Move(ItemController from, ItemController to)
    {
        // With either end gone no request is sent; only the source slot is emptied.
        if (from.IsGone || to.IsGone)
        {
            from.InitItem(null);
            return;
        }

        from.Reserve();
        Take(from, to);
    }

    /// <summary>
    /// Used without Move, this leaves the source cell unreserved. The serial of what lies in the
    /// target goes along with the request.
    /// </summary>
    static void Take(ItemController from, ItemController to)
    {
        to.Reserve();
        from.Send(from.Place, to.Place, to.ItemSrl);
    }

    static void TakeAndWait(ItemController from, ItemController to)
    {
        Take(from, to);
        StartWait();
    }

    static void FillBowl(ItemController from, ItemController to)
    {
        // The row checks only whose bowl it is, so wrong food gets as far as this and earns a tip
        // instead of a silent refusal.
        if (Is(from, DogFood))
            Move(from, to);
        else
            ShowTip("txt_dog_wants_meat");
    }

    /// <summary>
    /// The copied place keeps all but its kind, which becomes Car. Unlike Take, this reserves no
    /// cell.
    /// </summary>
    static void FillTank(CarLuggageItemController from, GasItemController to) =>
        from.Send(from.Place with { Kind = InventoryTypes.Car }, to.Place, to.ItemSrl);

    static void ReorderBox(ItemController from, ItemController to) => Reorder(from, to, from.Place, UIMsg.MsgCode.RefreshBoxBag);

    static void ReorderLuggage(CarLuggageItemController from, ItemController to) =>
        Reorder(from, to, from.Place with { Kind = InventoryTypes.Car }, UIMsg.MsgCode.RefreshCarItem, from.Vehicle);

    /// <summary>Within one container only merging is the server's business: the order is told when the panel closes.</summary>
    static void Reorder(ItemController from, ItemController to, ItemPlace place, UIMsg.MsgCode changed, object? owner = null)
    {
        // Merging needs room in both stacks. If a stack holds 10, then 4 dropped on 6 is sent to
        // the server, while 10 dropped on 6 only changes places with it.
        if (Merges(from, to) && !from.IsFull)
        {
            from.Send(place, place, to.ItemSrl);
            return;
        }

        // Both indexes are used in the source's box, so the two slots must share a container.
        from.Box?.ItemExchange(from.ItemIndex, to.ItemIndex);
        Post(changed, owner);
    }

    static void PutOn(BagItemController from, EquipItemController to)
    {
        // Only the supply place goes through an exchange of items; all others use Wear, and the
        // bag cell isn't reserved here.
        if (to.ItemEquipPos != WornAt.Supply)
        {
            from.Wear(to.ItemEquipPos);
            return;
        }

        from.Reserve();
        ExchangeWithBelt(from, to);
    }

    static void TakeOff(EquipItemController from, CarriedItemController to)
    {
        // Read before Reserve and captured by the request below, so it carries the place and bag
        // as they were at the drop.
        var place = from.ItemEquipPos;
        var bag = to.myInventoryType;
        to.Reserve();
        // The belt exchanges whether or not the cell is empty. Elsewhere an empty cell means
        // taking off, with only the bag named and not the cell, while a filled one means wearing
        // its item in that place.
        if (place == WornAt.Supply)
            ExchangeWithBelt(from, to);
        else if (to.IsEmpty)
            from.AskToWear<ProtoUnWearEquipResponse>(
                server => server.ProtoUnWearEquipRequest(new() { equipPos = place, inventoryType = bag }));
        else
            from.AskToWear<ProtoWearEquipResponse>(server => server.ProtoWearEquipRequest(to.WearRequest(place)));
    }

    /// <summary>
    /// Serves both directions: the belt is the target when called from PutOn and the source when
    /// called from TakeOff.
    /// </summary>
    static void ExchangeWithBelt(ItemController from, ItemController to) =>
        from.AskToWear<ProtoUpdateAssistItemBagResponse>(
            server => server.ProtoExchangeItemRequest(from.Exchange(from.Place, to.Place, to.ItemSrl)));

    static void SwapWeapons(EquipItemController from, EquipItemController to)
    {
        // The target alone decides the direction, and any place but Weapon counts as supply; the
        // row's CanExchangeSupplyWeapon has to hold first.
        var way = to.ItemEquipPos == WornAt.Weapon ? EquipItemController.SupplyToWeapon : EquipItemController.WeaponToSupply;
        NetworkManager.Instance.MapProxy?.ProtoReplaceEquipRequest(new() { exchangeType = way });
        StartWait();
        from.InitItem(null);
    }

    static void Build(BagItemController from, MaterialItemController to)
    {
        from.Reserve();
        // The serial must be read before the slot is emptied below.
        to.AskToAdd(from.ItemSrl);
        from.InitItem(null);
    }

    /// <summary>The stack stays in the bag until it is sold.</summary>
    static void PutAside(BagItemController from, BlackMarketItemController to)
    {
        if (from.GetBlackMarketLocalCache() is not { } cache)
            return;

        // With 5 sellable, a stack of 8 puts aside 5 and a stack of 3 all 3. ItemInfo can't be
        // null here, because the row demands a SellableNum above 0.
        cache.Append(from.ItemSrl, from.ItemId, Math.Min(to.ItemInfo!.SellableNum, from.ItemCount));
        to.RefreshItem();
        // No request is sent here, so these messages announce the change to both bags and the
        // market panel.
        Post(UIMsg.MsgCode.RefreshExtraBag);
        Post(UIMsg.MsgCode.RefreshPocket);
        Post(UIMsg.MsgCode.RefreshBlackmarketerPanel);
    }

    sealed record Rule(Type From, Type To, Func<ItemController, ItemController, bool> Allows, Action<ItemController, ItemController> Does);
}
