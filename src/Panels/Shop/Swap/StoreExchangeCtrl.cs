/*
 * Holds two views under one root, one for handing things in and one for buying, and shows the one
 * that _SubType names. The constructor, a message or the owner's call leads to SwitchSelfTab,
 * which brings the sub tabs and both views in line with that field. Refresh messages go to both
 * views, and the hidden one ignores them.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The tab on which things bring copper, and copper buys things.</summary>
public sealed class StoreExchangeCtrl : IStoreContent
{
    public const int ConversionSubType = NetStoreData.ConversionSubType;
    public const int ExchangeSubType = NetStoreData.ExchangeSubType;

    readonly SceneObject mSelfRoot;
    readonly StoreSubTabController[] lTabs;
    readonly StoreConversionView _mStoreConversionView;
    readonly StoreExchangeView mStoreExchangeView;
    int _SubType;

    /// <param name="subTab">One that was meant for another tab shows the first shelf.</param>
    public StoreExchangeCtrl(SceneObject parent, int subTab)
    {
        // Anything but the exchange sub type falls back to the conversion view, so the field
        // starts with one of the two known values.
        _SubType = subTab == ExchangeSubType ? ExchangeSubType : ConversionSubType;
        mSelfRoot = UIUtiliy.Make(PathDef.Store.StoreExchangeWidget, parent);
        var mSubTable = mSelfRoot.Find<Table>("SubTabTable");
        lTabs =
        [
            new(mSubTable.Object, NetStoreTabs.TabCompound, ConversionSubType, true),
            new(mSubTable.Object, NetStoreTabs.TabCompound, ExchangeSubType, false),
        ];
        mSubTable.Reposition();
        _mStoreConversionView = new(parent, mSelfRoot.Find("ConversionView")!);
        mStoreExchangeView = new(mSelfRoot.Find("ExchangeView")!);
        SwitchSelfTab();
    }

    public string Remark => _SubType == ExchangeSubType ? "txt_store_remark_take_home" : "txt_store_remark_hand_in";

    public void SwitchSelfTab()
    {
        foreach (var tab in lTabs)
            tab.Select(_SubType);
        // The root has to be active before the views are, because a view's Refresh returns early
        // when it isn't active in the hierarchy and its list would stay unfilled.
        mSelfRoot.SetActive(true);
        _mStoreConversionView.SetActive(_SubType == ConversionSubType);
        mStoreExchangeView.SetActive(_SubType == ExchangeSubType);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshGoodsMessage)
        {
            _mStoreConversionView.Refresh();
            mStoreExchangeView.Refresh();
        }
        else if (msg.Code == UIMsg.MsgCode.ShowStoreListBySubType && mSelfRoot.ActiveSelf)
        {
            // Data has to be a boxed int, or the cast throws; a value other than the two constants
            // would hide both views.
            _SubType = (int)msg.Data!;
            SwitchSelfTab();
        }
    }

    public void OnUpdate()
    {
    }

    /// <summary>
    /// Only hides the tab, so its views and cells are kept and SwitchSelfTab can show them again.
    /// </summary>
    public void CloseSelf() => mSelfRoot.SetActive(false);
}
