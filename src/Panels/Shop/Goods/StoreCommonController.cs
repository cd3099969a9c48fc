using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The tab with goods for gold, whose prices move by the hour. Its first shelf holds packs.</summary>
public sealed class StoreCommonController : IStoreContent
{
    const int GoodsColumns = 3;

    /// <summary>In the order of the shelves' numbers, from 0.</summary>
    static readonly string[] RemarkKeys =
    [
        "txt_store_remark_counter", "txt_store_remark_materials", "txt_store_remark_food", "txt_store_remark_tools", "txt_store_remark_companions",
    ];

    readonly SceneObject _UIRoot;
    readonly SceneObject myRoot;
    readonly SceneObject empty;
    readonly SceneObject chosenGoods;
    readonly ScrollView sc;
    readonly Table table;
    readonly Label remainNum;
    readonly Button btnBuy;
    readonly StoreItemController chosenItem;
    readonly List<StoreSubTabController> lTabs = [];
    readonly List<StoreGiftBagItemController> mlGiftBags = [];

    /// <summary>Kept from shelf to shelf; those that aren't needed are hidden.</summary>
    readonly List<StoreGoodsCommonItemCtrl> cells = [];

    StoreGoodsCommonItemCtrl? curItemCtrl;
    int _SubType;
    int LastSelectGoodsId;
    int openTimeHour;
    bool isHunted;

    public StoreCommonController(SceneObject uiRoot, SceneObject parent, int subTab)
    {
        _UIRoot = uiRoot;
        _SubType = subTab;
        myRoot = UIUtiliy.Make(PathDef.Store.StorePromotionWidget, parent);
        sc = myRoot.Find<ScrollView>("ScrollView");
        table = myRoot.Find<Table>("ScrollView/Table");
        remainNum = myRoot.Find<Label>("remainNum");
        btnBuy = myRoot.Find<Button>("buyButton");
        empty = myRoot.Find("Empty")!;
        chosenGoods = myRoot.Find("Chosen")!;
        btnBuy.Clicked = Buy;
        var slot = chosenGoods.Find("Item")!;
        chosenItem = slot.Add<StoreItemController>();
        chosenItem.InitStoreItem(slot);

        var row = myRoot.Find<Table>("SubTabTable");
        for (var key = NetStoreTabData.StoreTab_GoldPack; key <= NetStoreTabData.StoreTab_5; key++)
        {
            if (key == NetStoreTabData.StoreTab_GoldPack || Store?.StoreTabs.GetValueOrDefault(key) is { GoodsDatas.Count: > 0 })
                lTabs.Add(new(row.Object, NetStoreTabs.TabMarket, key, key == _SubType));
        }

        row.Reposition();
        SwitchSelfTab();
    }

    public string Remark => RemarkKeys.ElementAtOrDefault(_SubType) ?? "";

    /// <summary>The chosen goods would find no room in the player's bags, nor, at home, in his crates.</summary>
    bool IsTooMuch => curItemCtrl is { } cell && LocalData.Instance.ItemAll.GetValueOrDefault(cell.ItemId) is { } row && !StackRule.IsMoney(row)
        && NetData.Instance.MainPlayerData?.Inventory?.CanAddSomeItems(new() { [cell.ItemId] = cell.SellNum }) == false
        && !Stores.TakeTheRest;

    static NetStoreData? Store => NetData.Instance.NetStoreData;

    /// <summary>Shows the chosen shelf from its beginning.</summary>
    public void SwitchSelfTab()
    {
        if (_SubType < 0)
            return;

        curItemCtrl = null;
        LastSelectGoodsId = 0;
        openTimeHour = GlobalDate.Now.Hour;
        myRoot.SetActive(true);
        mlGiftBags.ForEach(pack => pack.DestroySelf());
        mlGiftBags.Clear();
        if (_SubType == NetStoreTabData.StoreTab_GoldPack && Store?.GiftBoxTabs.GetValueOrDefault(_SubType) is { } packs)
            mlGiftBags.AddRange(StoreGiftBagItemController.MakeAll(_UIRoot, table.Object, packs.lInfos));
        ShowGoods();
        sc.ResetPosition();
        lTabs.ForEach(tab => tab.Select(_SubType));
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.ShowStoreListBySubType:
                _SubType = (int)msg.Data!;
                SwitchSelfTab();
                break;
            case UIMsg.MsgCode.SwitchSelectStoreGoods:
                Select((StoreGoodsCommonItemCtrl)msg.Data!);
                break;
            case UIMsg.MsgCode.RefreshGoodsMessage:
                mlGiftBags.ForEach(pack => pack.Refresh());
                ShowGoods();
                break;
        }
    }

    public void OnUpdate()
    {
        if (isHunted != Danger.IsHunted())
        {
            mlGiftBags.ForEach(static pack => pack.Refresh());
            Select(curItemCtrl);
        }

        if (GlobalDate.Now.Hour != openTimeHour)
        {
            openTimeHour = GlobalDate.Now.Hour;
            NetworkManager.Instance.MapProxy?.RefreshShopPriceRequest(new());
        }

        foreach (var pack in mlGiftBags)
            pack.RefreshTime();
    }

    public void CloseSelf() => myRoot.SetActive(false);

    void ShowGoods()
    {
        List<NetStoreGoodsData> NowOpenList = [];
        if (_SubType != NetStoreTabData.StoreTab_GoldPack)
            Store?.GetGoodsListByTab(_SubType, ref NowOpenList);
        while (cells.Count < NowOpenList.Count)
            cells.Add(new(table.Object));
        for (var i = 0; i < cells.Count; i++)
            cells[i].Show(NowOpenList.ElementAtOrDefault(i));
        table.Columns = mlGiftBags.Count > 0 ? 1 : GoodsColumns;
        table.Reposition();
        empty.SetActive(NowOpenList.Count + mlGiftBags.Count == 0);
        btnBuy.Object.SetActive(_SubType != NetStoreTabData.StoreTab_GoldPack);
        Select(cells.Take(NowOpenList.Count).FirstOrDefault(cell => LastSelectGoodsId == 0 || cell.GoodsId == LastSelectGoodsId));
    }

    void Select(StoreGoodsCommonItemCtrl? cell)
    {
        curItemCtrl?.ShowSelect(false);
        curItemCtrl = cell;
        chosenGoods.SetActive(cell is not null);
        StoreCounter.ShowLimit(remainNum, btnBuy, cell?.LimitedType ?? 0, cell?.RemainNum ?? 0);
        isHunted = Danger.IsHunted();
        myRoot.Find("Footer/Note")!.SetActive(cell is null && _SubType == NetStoreTabData.StoreTab_GoldPack);
        myRoot.Find("Footer/NoRoom")!.SetActive(IsTooMuch);
        if (cell is null)
            return;

        if (isHunted || IsTooMuch)
            btnBuy.Object.Get<Sprite>()?.SetGrey(true);
        cell.ShowSelect(true);
        LastSelectGoodsId = cell.GoodsId;
        chosenItem.UpdateInfo(cell.ItemId, cell.SellNum);
        chosenGoods.Find<Label>("Text").Text = LocalData.Instance.ItemName(cell.ItemId);
        btnBuy.Object.Find<Label>("btnLabel").Text = LocalData.Instance.Format("txt_store_buy_for", cell.Price);
    }

    void Buy()
    {
        if (curItemCtrl is not { } cell)
            MyLog.LogError("没有预先选中物品");
        else if (cell.IsSoldOut)
            ShowTip("txt_no_remainNum");
        else if (NetData.Instance.MainPlayerData?.GGold < cell.Price)
            ShowTip("txt_gold_not_enough");
        else if (IsTooMuch)
            ShowTip("txt_store_no_room");
        else if (cell.GoodsId != 0)
            StoreCounter.BuyForGold(cell.GoodsId);
    }
}
