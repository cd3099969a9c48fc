using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A slot of one of the player's own bags. What a double click does depends on the panel beside it.</summary>
public abstract class BagItemController : ItemController
{
    /// <summary>Beside what the bag is shown, such as <see cref="ItemController.MapBoxOpen"/>.</summary>
    public int CurOpenIndex { get; private set; }

    /// <summary>The box or building beside the bag; 0 for none.</summary>
    public long InMapSrl { get; private set; }

    public abstract int myInventoryType { get; }

    /// <summary>The player's own bench beside the bag.</summary>
    NetHomeBuildProduction? Bench =>
        CurOpenIndex == BuildProductOpen && Buildings.IsMine(InMapSrl) ? Buildings.Find<NetHomeBuildProduction>(InMapSrl) : null;

    /// <summary>His own kennel beside the bag.</summary>
    NetHomeBuildDogHouse? Kennel =>
        CurOpenIndex == BuildProductOpen && Buildings.IsMine(InMapSrl) ? Buildings.Find<NetHomeBuildDogHouse>(InMapSrl) : null;

    bool IsToWear => ItemData is ISlotItem and not NetSupplyItem;

    bool IsDogFood => ItemData?.csvData.iParamType == DropRules.DogFood;

    public override ItemPlace Place => new((InventoryTypes)myInventoryType);

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, int openIndex, int idx, long inMapSrl)
    {
        InitItemCtrl(dragPanel, parentGo);
        CurOpenIndex = openIndex;
        ItemIndex = idx;
        InMapSrl = inMapSrl;
    }

    public void ResverBagLoc() => Reserve();

    /// <summary>Whoever carries something to his own figure means to eat it, or to put it on.</summary>
    public void UseOnPlayer() => OnBtnRightClick();

    /// <summary>What was put aside from this bag for the merchant; null while nobody trades.</summary>
    public abstract BlackMarketLocalCache? GetBlackMarketLocalCache();

    public override void DoubleClickEquipItem()
    {
        switch (CurOpenIndex)
        {
            case CharacterEquipOpen:
                PutOn();
                break;
            case MapBoxOpen when NetData.Instance.FarmMapResource?.GetFarmInMapBox(InMapSrl) is { } box:
                Stow(box, new(InventoryTypes.MapBox, Box: InMapSrl));
                break;
            case BuildBoxOpen when MayDeposit():
                Stow(Buildings.Find<NetHomeBuildBox>(InMapSrl)?.ItemBox, Buildings.BoxPlace(InMapSrl));
                break;
            case BuildProductOpen when Bench is { } bench && (IsMaterialOf(bench) || IsFuelOf(bench)):
                Supply(bench);
                break;
            case BuildProductOpen when Bench is not null && !IsToWear:
                ShowTip(ItemData?.csvData.iUsable == InventoryBtnUse.Unusable ? "txt_server_bench_no_use" : "txt_bag_use_beside");
                break;
            case BuildProductOpen when Kennel is { } kennel:
                Feed(kennel);
                break;
            case BuildProductOpen when Panel.GetAllBelow<MaterialItemController>(false).Find(slot => slot.Takes(this)) is { } place:
                DropRules.Apply(this, place);
                break;
            case BuildProductOpen when Panel.GetAllBelow<BlackMarketItemController>(false).Find(slot => slot.ItemId == ItemId) is { } wanted:
                DropRules.Apply(this, wanted);
                break;
            case BuildProductOpen when IsToWear:
                ShowTip("txt_bag_wear_beside");
                break;
            case BuildCarOpen:
                Stow(Buildings.Find<NetHomeBuildDriven>(InMapSrl)?.ItemBox, Buildings.LuggagePlace(InMapSrl));
                break;
            case ChariotBagOpen when NetGarageData.Own is { } garage && garage.GetCurChariotBag() is { } luggage
                && (luggage.GetUsedCount() < garage.GetChariotBagContent() || luggage.GetCanAddSameItem(ItemId) is not null):
                Stow(luggage, new(InventoryTypes.ChariotBag));
                break;
            case ChariotBagOpen:
                Send(Place, new(InventoryTypes.ChariotBag), 0);
                break;
        }
    }

    /// <summary>Whether the bench makes something of the item, or the dog eats it.</summary>
    internal bool IsWantedBeside() => (Bench is { } bench && IsMaterialOf(bench)) || (Kennel is not null && IsDogFood);

    internal ProtoWearEquipRequest WearRequest(int equipPos) =>
        new() { itemSrl = ItemSrl, equipPos = equipPos, inventoryType = myInventoryType };

    internal void Wear(int equipPos)
    {
        ResverBagLoc();
        AskToWear<ProtoWearEquipResponse>(server => server.ProtoWearEquipRequest(WearRequest(equipPos)));
    }

    internal void PutOn()
    {
        switch (ItemData)
        {
            case NetWeaponItem:
            case NetEquipment clothes when FitsPlayer(clothes.EquipData):
            case NetBagpackItem when MayReplaceBag(ItemData):
                Wear(((ISlotItem)ItemData).EquipPos);
                break;
            case NetSupplyItem meal when !IsDressing(meal) || Player?.GetEquipSlot(WornAt.Supply)?.WearingItem is NetWeaponItem:
                // Whoever clicks on a bar of chocolate means to eat it. What he wants on his belt he drags there, also in place of a weapon.
                OnBtnRightClick();
                break;
            case NetSupplyItem supply:
                TellOfBelt(supply);
                ResverBagLoc();
                Send(
                    Place, new(InventoryTypes.EquipSupplyBag), (Player?.GetEquipSlot(WornAt.Supply)?.WearingItem as NetItem)?.ItemSrl ?? 0);
                StartWait();
                break;
            case { csvData: { iUsable: not InventoryBtnUse.Unusable, iItemType: not (int)ItemTypes.HomeBuild } }:
                SendClickMsg();
                Post(UIMsg.MsgCode.UseChosenItem);
                break;
        }
    }

    static bool IsDressing(NetItem? item) => item?.csvData.iItemType == (int)ItemTypes.Medicine;

    /// <summary>Who has read it once knows.</summary>
    static void TellOfBelt(NetSupplyItem supply)
    {
        const string KnownKey = "HasFilledBelt";
        if (Settings.Current.GetInt(KnownKey) != 0)
            return;

        Settings.Current.Set(KnownKey, 1);
        ShowTip("txt_belt_filled", supply.csvData.sItemName);
    }

    bool IsMaterialOf(NetHomeBuildProduction bench) => bench.lAllRecipes.Exists(recipe => recipe.GetNeedItemCount(ItemId) > 0);

    bool IsFuelOf(NetHomeBuildProduction bench) => bench.ModelData.iNeedFuel > 0 && ItemData?.csvData.iParamType == DropRules.Fuel;

    /// <summary>What burns goes onto the fire, unless the bench makes something of it; anything else goes to the materials.</summary>
    void Supply(NetHomeBuildProduction bench)
    {
        if (!IsMaterialOf(bench) && IsFuelOf(bench))
            Add(bench.FuelItem, Buildings.Place(InMapSrl, InventoryTypes.HomeProduct, ProductionItemTypes.FuelItem));
        else if (bench.NeedItemBox is { } materials)
            Stow(materials, Buildings.Place(InMapSrl, InventoryTypes.HomeProduct, ProductionItemTypes.NeedItem), LeftOver(bench));
    }

    /// <summary>What lies idle in the cells of a bench, and in the way of what the item is for; null when nothing does.</summary>
    NetItem? LeftOver(NetHomeBuildProduction bench) => bench is { CurRecipe: null, NeedItemBox: { Full: true } cells } && IsMaterialOf(bench)
        ? cells.Items.FirstOrDefault(other =>
            !bench.lAllRecipes.Exists(recipe => recipe.GetNeedItemCount(ItemId) > 0 && recipe.GetNeedItemCount(other.csvData.iItemID) > 0))
        : null;

    void Feed(NetHomeBuildDogHouse kennel)
    {
        if (IsDogFood)
            Add(kennel.FoodItem, Buildings.Place(InMapSrl, InventoryTypes.DogHouse, ProductionItemTypes.DogFood));
        else
            ShowTip("txt_dog_wants_meat");
    }

    /// <summary>Goes onto more of the same, or changes places with another kind that lies there.</summary>
    void Add(NetItem? lying, ItemPlace place)
    {
        if (lying?.csvData.iItemID == ItemId && lying.GetPutInCount() <= 0)
        {
            ShowTip("txt_box_full");
            return;
        }

        Reserve();
        Send(Place, place, lying?.ItemSrl ?? 0);
    }

    /// <param name="box">Where it goes.</param>
    /// <param name="place">The same, as the server knows it.</param>
    /// <param name="inTheWay">What comes out for it.</param>
    void Stow(NetInvenBox? box, ItemPlace place, NetItem? inTheWay = null)
    {
        if (box is null)
            InitItem(null);
        else if (inTheWay is not null)
            Add(inTheWay, place);
        else if (SendToFirst(Place, (box, place)))
            return;
        else if (place.Kind != InventoryTypes.BuildBox)
            ShowTip("txt_box_full");
        else if (SendToCrate() is { Name: var other })
            ShowTip("txt_crate_full_other", other);
        else
            ShowTip("txt_crate_full");
    }
}
