using Engine;
using SDK;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The tab with packs, on up to eight shelves.</summary>
public sealed class StoreGiftBoxController : IStoreContent
{
    const int LastShelf = 8;

    readonly SceneObject nUIRoot;
    readonly SceneObject myRoot;
    readonly ScrollView mScrollView;
    readonly Table mTable;
    readonly List<StoreSubTabController> mlTabs = [];
    readonly List<StoreGiftBagItemController> mlItems = [];

    public StoreGiftBoxController(SceneObject uiRoot, SceneObject parent, int subTab)
    {
        nUIRoot = uiRoot;
        myRoot = UIUtiliy.Make(PathDef.Store.StoreGiftBagWidget, parent);
        mScrollView = myRoot.Find<ScrollView>("ScrollView");
        mTable = myRoot.Find<Table>("ScrollView/Table");
        var mSubTab = myRoot.Find<Table>("SubTabTable");
        foreach (var key in Enumerable.Range(1, LastShelf).Where(key => Shelf(key) is { lInfos.Count: > 0 }))
            mlTabs.Add(new(mSubTab.Object, NetStoreTabs.TabSpecial, key, false));
        mSubTab.Reposition();
        ShowShelf(subTab > 0 ? subTab : mlTabs.FirstOrDefault()?.SubType ?? -1);
        Refresh();
    }

    public string Remark => "txt_store_remark_packs";

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.ShowStoreListBySubType)
            ShowShelf((int)msg.Data!);
        else if (msg.Code is UIMsg.MsgCode.RefreshGoodsMessage or UIMsg.MsgCode.RefreshStorePrice or UIMsg.MsgCode.RefreshStoreGiftBag)
            Refresh();
    }

    public void OnUpdate()
    {
        foreach (var pack in mlItems)
            pack.RefreshTime();
    }

    public void CloseSelf() => myRoot.Destroy();

    static NetGiftBoxTab? Shelf(int key) => NetData.Instance.NetStoreData?.GiftBoxTabs.GetValueOrDefault(key);

    void Refresh()
    {
        mlItems.ForEach(pack => pack.Refresh());
        StoreCounter.ShowCoupons(myRoot.Find<Label>("Footer/Note"));
    }

    void ShowShelf(int subTab)
    {
        if (Shelf(subTab) is not { } shelf)
            return;

        mlTabs.ForEach(tab => tab.Select(subTab));
        mlItems.ForEach(pack => pack.DestroySelf());
        mlItems.Clear();
        var hasAdverts = ToBidSdkMgr.Instance.IsEnableSDK();
        var offered = shelf.lInfos.Where(pack => hasAdverts || pack.Data.iPayType != StoreGiftBagItemController.ForAdvert);
        mlItems.AddRange(StoreGiftBagItemController.MakeAll(nUIRoot, mTable.Object, offered));
        myRoot.Find("Empty")!.SetActive(mlItems.Count == 0);
        mTable.Reposition();
        mScrollView.ResetPosition();
    }
}
