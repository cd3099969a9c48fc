using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows the gifts that are offered for a while, and takes the order for one. It closes when none is left.</summary>
public sealed class GiftPanelCtrl : INUICtrlMsg, IFullScreenPanel
{
    const double SecondsBetweenLooks = 0.5;

    readonly SceneObject uiRoot;
    readonly SceneObject MyRoot;
    readonly SceneObject body;
    readonly SceneObject mEffectIcon;
    readonly SceneObject mEffectBtn;
    readonly Label RemainTimeValue;
    readonly Label NewPriceValue;
    readonly Table GiftTable;
    readonly GiftItemListCtrl mNormalItemListCtrl;
    readonly GiftItemListCtrl mSpecialItemListCtrl;
    readonly List<GiftTabItemCtrl> mlTabListCtrl = [];
    NetTimeLimitGiftStateData? mCurrentGiftData;
    double nextLook;

    public GiftPanelCtrl(SceneObject uiRoot)
    {
        this.uiRoot = uiRoot;
        MyRoot = UIUtiliy.Make(PathDef.Store.TimeLimitGiftPanel, uiRoot);
        body = MyRoot.Find("MainContainer")!;
        RemainTimeValue = body.Find<Label>("RemainTimeValue");
        NewPriceValue = body.Find<Label>("BtnBuy/NewPriceValue");
        GiftTable = body.Find<Table>("ScrollViewGiftTab/Table");
        mNormalItemListCtrl = new(body.Find("NormalItemList")!);
        mSpecialItemListCtrl = new(body.Find("SpecialItemList")!);
        body.Find<Button>("BtnClose").Clicked = OnBtnCloseClcik;
        body.Find<Button>("BtnBuy").Clicked = OnBtnBuyClick;
        mEffectIcon = UIUtiliy.Make(PathDef.UIEffectGroup.E_UI_libao_01, body.Find("Glow"));
        mEffectBtn = UIUtiliy.Make(PathDef.UIEffectGroup.E_UI_libaojiaqian_01, body.Find("BuyGlow"));
        mEffectBtn.SetActive(false);
        NetworkManager.Instance.MapProxy?.GetShopInfoRequest(new());
    }

    static NetAllTimeLimitGiftStateData? Gifts => NetData.Instance.NetAllTimeLimitGiftStateData;

    /// <summary>The new gift is chosen before all count as seen, and is there while the panel swings in.</summary>
    public void OpenSelf()
    {
        var mTweenScale = body.Get<TweenScale>()!;
        mTweenScale.Finished.Add(AnimationFinished);
        mTweenScale.PlayForward();
        body.Get<TweenAlpha>()!.PlayForward();
        MakeTabs();
        Gifts?.SetUIPoped();
    }

    public void AnimationFinished()
    {
        mEffectBtn.SetActive(true);
        if (mlTabListCtrl.Count == 0)
            CreatGifts();
    }

    public void CreatGifts()
    {
        MakeTabs();
        if (mlTabListCtrl.Count > 0)
            return;

        Post(UIMsg.MsgCode.RefreshGiftBtnShowState);
        OnBtnCloseClcik();
    }

    public void SwitchSelect(NetTimeLimitGiftStateData gift)
    {
        mCurrentGiftData = gift;
        RemainTimeValue.Object.SetActive(!gift.IsBuy);
        mlTabListCtrl.ForEach(tab => tab.RestSelect(tab.Info == gift));
        RestGiftInfo();
    }

    /// <summary>An offer has run out, was bought or, when several are earned at once, has only come now.</summary>
    public bool NeedRecreate() => mlTabListCtrl.Exists(tab => !tab.Info.IsActive)
        || NetData.Instance.NetAllTimeLimitGiftStateData?.GetActiveGifts().Count > mlTabListCtrl.Count;

    public void OnUpdate()
    {
        if (mCurrentGiftData is null || Time.Real < nextLook)
            return;

        if (NeedRecreate())
            CreatGifts();
        else
            ShowTime(mCurrentGiftData);
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.SwitchTimeLimitGiftTab when msg.Data is NetTimeLimitGiftStateData gift:
                SwitchSelect(gift);
                break;
            case UIMsg.MsgCode.RefreshGoodsMessage:
                StoreCounter.ShowCoupons(body.Find<Label>("Coupons"));
                break;
            case UIMsg.MsgCode.RefreshGiftBuyState:
                CreatGifts();
                break;
            case UIMsg.MsgCode.RefreshStorePrice when mCurrentGiftData?.mParseData is { } shown
                && NetData.Instance.NetStoreData is { } store:
                NewPriceValue.Plain = store.GetPriceBySku(shown._GiftData.sProductID);
                break;
        }
    }

    public void CloseSelf()
    {
        ClearData();
        Tooltip.HideCurrent();
        MyRoot.Destroy();
    }

    public void AppQuit() => CloseSelf();

    static void OnBtnCloseClcik() => Post(UIMsg.MsgCode.ShowTimeLimitGiftPanel, false);

    void ClearData()
    {
        UIUtiliy.ClearEntries(GiftTable.Object);
        mlTabListCtrl.Clear();
        mCurrentGiftData = null;
    }

    void MakeTabs()
    {
        ClearData();
        foreach (var gift in Gifts?.GetActiveGifts() ?? [])
            mlTabListCtrl.Add(new(GiftTable.Object, gift));
        GiftTable.Reposition();
        body.Find<ScrollView>("ScrollViewGiftTab").ResetPosition();
        (mlTabListCtrl.Find(tab => !tab.Info.IsHaveShow) ?? mlTabListCtrl.FirstOrDefault())?.OnSelfBtnClick();
    }

    void RestGiftInfo()
    {
        if (mCurrentGiftData?.mParseData is not { _GiftData: var row, _Items: var items })
            return;

        ShowTime(mCurrentGiftData);
        body.Find<Label>("GiftName").Text = row.sGiftName;
        body.Find<Label>("GiftDesc").Text = row.sGiftDescription;
        body.Find<Sprite>("GiftIcon").Image = row.sIconPath;
        NewPriceValue.Text = StoreCounter.CouponPrice(row.iGiftPrce);
        StoreCounter.ShowReduction(body.Find("BtnBuy")!, row.iGiftDisplayPrce, row.iDiscount);
        var isLarge = items.Count > mNormalItemListCtrl.Capacity;
        mNormalItemListCtrl.ShowSelf(!isLarge);
        mSpecialItemListCtrl.ShowSelf(isLarge);
        (isLarge ? mSpecialItemListCtrl : mNormalItemListCtrl).InitList(items.Select(item => (item._ItemId, item._Count)));
        mEffectIcon.SetActive(false);
        mEffectIcon.SetActive(true);
    }

    void ShowTime(NetTimeLimitGiftStateData gift)
    {
        nextLook = Time.Real + SecondsBetweenLooks;
        RemainTimeValue.Text = Tools.FormatTime(gift.RemainTime, true);
    }

    void OnBtnBuyClick()
    {
        if (mCurrentGiftData is not { mParseData._GiftData: { } row } gift)
        {
            MyLog.LogError("mCurrentGiftData = null");
        }
        else if (!gift.IsActive)
        {
            ShowTip(gift.IsBuy ? "txt_gift_haveBuy" : "txt_gift_invalid");
        }
        else
        {
            var name = LocalData.Instance.LanguageParseData.GetStringFromNowLanguage(row.sGiftName);
            var question = LocalData.Instance.Format("txt_limitgrid_recharge", row.iGiftPrce, name);
            UIPopUpMessage.ShowMsgYesNo(uiRoot, question, () => StoreCounter.Order(row.iGiftID));
        }
    }
}

/// <summary>The things of a gift, in a short or a long row, of which one is shown.</summary>
sealed class GiftItemListCtrl(SceneObject root) : GiftBagListCtrl(root)
{
    public void ShowSelf(bool show) => MyRoot.SetActive(show);
}
