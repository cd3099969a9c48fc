using CSV;
using Engine;
using SDK;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A pack that gold, coupons or an advert buy.</summary>
public sealed class StoreGiftBagItemController
{
    public const int ForGold = 1;
    public const int ForCoupons = 2;
    public const int ForAdvert = 3;

    /// <summary>In the order of their numbers in the table, from 1.</summary>
    static readonly string[] Tags = ["HotSaleSign", "FestivalSign", "LimitSign"];

    readonly SceneObject _UIRoot;
    readonly SceneObject _SelfTran;
    readonly NetGiftBoxInfo mInfo;
    readonly Button buyButton;
    readonly Label Price;
    readonly Label ResidueDegreeLabel;
    readonly Label _RemainTimeValue;
    int shownSeconds = -1;

    public StoreGiftBagItemController(SceneObject uiRoot, SceneObject parent, NetGiftBoxInfo gift)
    {
        _UIRoot = uiRoot;
        mInfo = gift;
        _SelfTran = UIUtiliy.Make(PathDef.Store.GiftBagItem, parent);
        Price = _SelfTran.Find<Label>("BtnBuy/NewPriceValue");
        ResidueDegreeLabel = _SelfTran.Find<Label>("ResidueDegreeLabel");
        _RemainTimeValue = _SelfTran.Find<Label>("TimeBg/RemainTimeValue");
        buyButton = _SelfTran.Find<Button>(gift.Data.iPayType == ForAdvert ? "BtnAds" : "BtnBuy");
        buyButton.Clicked = AskToBuy;
        ShowPack(gift.Data);
        ShowPrice(gift.Data);
        Refresh();
        RefreshTime();
    }

    /// <summary>Makes cells for those packs that are meant for the player's role.</summary>
    public static List<StoreGiftBagItemController> MakeAll(SceneObject uiRoot, SceneObject parent, IEnumerable<NetGiftBoxInfo> gifts) =>
    [
        .. from gift in gifts
           where gift.FitsRole(NetData.Instance.MainPlayerData?.RoleType ?? 0)
           select new StoreGiftBagItemController(uiRoot, parent, gift),
    ];

    bool IsTooEarly => NetData.Instance.MainPlayerData?.Level < mInfo.OpeningLevel;

    public void Refresh()
    {
        StoreCounter.ShowLimit(ResidueDegreeLabel, buyButton, mInfo.Data.iLimitType, mInfo.PurchasableCount, mInfo.Data.iPayType != ForGold);
        if (Danger.IsHunted() || IsTooEarly
            || (mInfo.Data.iPayType == ForCoupons && StoreCounter.LacksCoupons(mInfo.Data.iPrice)))
            buyButton.Object.Get<Sprite>()?.SetGrey(true);
    }

    public void RefreshTime()
    {
        if (!mInfo.HasPeriods || mInfo.TimeLeft == shownSeconds)
            return;

        shownSeconds = mInfo.TimeLeft;
        _RemainTimeValue.Text = Tools.FormatTime(shownSeconds, true);
    }

    public void DestroySelf() => _SelfTran.DestroyNow();

    void ShowPack(CSVCashStore row)
    {
        new GiftBagListCtrl(_SelfTran.Find("SpecialItemList")!).InitList(mInfo.lItems.Select(item => (item.itemId, item.itemCount)));
        _SelfTran.Find<Label>("GiftName").Text = row.sName;
        _SelfTran.Find<Label>("introduct").Text = row.sGiftDescription;
        _SelfTran.Find<Sprite>("giftSprite").Image = row.sIconPath;
        _SelfTran.Find("TimeBg")!.SetActive(mInfo.HasPeriods);
        for (var i = 0; i < Tags.Length; i++)
            _SelfTran.Find(Tags[i])!.SetActive(row.iTag == i + 1);
    }

    void ShowPrice(CSVCashStore row)
    {
        _SelfTran.Find("BtnAds")!.SetActive(row.iPayType == ForAdvert);
        var button = _SelfTran.Find("BtnBuy")!;
        button.SetActive(row.iPayType != ForAdvert);
        if (IsTooEarly)
        {
            foreach (var sign in (string[])["goldspr", "OldPriceSign", "PriceSale"])
                button.Find(sign)!.SetActive(false);
            Price.Text = LocalData.Instance.Format("txt_store_later", mInfo.OpeningLevel);
            return;
        }

        button.Find("goldspr")!.SetActive(row.iPayType == ForGold);
        StoreCounter.ShowReduction(button, row.iPayType == ForCoupons ? row.iDisplayPrice : 0, row.iDiscount);
        Price.Text = row.iPayType == ForGold ? StoreCounter.Number(row.iGmoney) : StoreCounter.CouponPrice(row.iPrice);
    }

    void AskToBuy()
    {
        if (IsTooEarly)
        {
            ShowTip("txt_store_not_made_yet");
            return;
        }

        var key = mInfo.Data.iPayType == ForGold ? "txt_limitgrid_recharge_Gold" : "txt_limitgrid_recharge";
        if (mInfo.Data.iPayType == ForAdvert)
            ConfirmBuy();
        else if (!StoreCounter.IsShut())
            UIPopUpMessage.ShowMsgYesNo(_UIRoot, LocalData.Instance.Format(key, Price.Text, mInfo.Data.sName) + Advise(), ConfirmBuy);
    }

    /// <summary>Nobody shall find out afterwards that he has bought a weaker weapon than his own.</summary>
    string Advise() => NetData.Instance.MainPlayerData is { } player && mInfo.lItems.Exists(
        item => LocalData.Instance.Weapon.TryGetValue(item.itemId, out var weapon) && player.HoldsBetterThan(weapon))
        ? $"\n{LocalData.Instance.GetString("txt_store_weaker")}"
        : "";

    void ConfirmBuy()
    {
        var row = mInfo.Data;
        if (!mInfo.IsOn)
            ShowTip("txt_giftboxNotSellDuration");
        else if (row.iLimitType != 0 && mInfo.PurchasableCount < 1)
            ShowTip("txt_no_remainNum");
        else if (row.iPayType == ForAdvert && !StoreCounter.IsShut())
            ToBidSdkMgr.Instance.LoadDailyMallGift();
        else if (row.iPayType == ForCoupons)
            StoreCounter.Order(row.iGiftPackID);
        else if (row.iPayType == ForGold)
            StoreCounter.BuyForGold(row.iGiftPackID);
    }
}
