using System.Globalization;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>How all shelves of the store write prices and limits, and buy.</summary>
static class StoreCounter
{
    const int AMorning = 2, AWeek = 3;

    static readonly string[] LimitKeys = ["txt_store_limited_1", "txt_store_limited_2", "txt_store_limited_3"];

    /// <summary>Until stamps come again: with the day of the calendar, whatever nights pass in the valley.</summary>
    static int HoursToMidnight => (int)Math.Ceiling((GlobalDate.Now.Date.AddDays(1) - GlobalDate.Now).TotalHours);

    public static string Number(long value) => value.ToString(CultureInfo.InvariantCulture);

    public static string CouponPrice(int price) => $"{LocalData.Instance.GetString("txt_store_rmb")} {Number(price)}";

    /// <summary>Whether the player has too few coupons, as far as that is known.</summary>
    public static bool LacksCoupons(int price) => NetData.Instance.NetStoreData?.Coupons < price;

    /// <summary>Writes on a button what something has cost, and how much less it costs now. Most things have had only one price.</summary>
    public static void ShowReduction(SceneObject button, int formerPrice, int percent)
    {
        button.Find("OldPriceSign")!.SetActive(formerPrice > 0);
        button.Find<Label>("OldPriceSign/OldPriceValue").Text = Number(formerPrice);
        button.Find("PriceSale")!.SetActive(percent > 0);
        button.Find<Label>("PriceSale/PriceSaleValue").Text = $"-{Number(percent)}%";
    }

    /// <summary>Tells how many coupons the player has, as far as that is known.</summary>
    public static void ShowCoupons(Label label) => label.Text = NetData.Instance.NetStoreData?.Coupons switch
    {
        null => LocalData.Instance.GetString("txt_activity_coupons_are_free"),
        >= CouponRules.Most and var coupons => LocalData.Instance.Format("txt_store_coupons_full", coupons),
        var coupons => LocalData.Instance.Format("txt_store_coupons", coupons, HoursToMidnight),
    };

    /// <summary>
    /// Tells how many are left, or when more come, and takes the colour from the button once none is left. Without a limit the label is hidden.
    /// </summary>
    /// <param name="comesWithStamps">What costs no gold is there again when stamps come, and not when the valley's sun rises.</param>
    public static void ShowLimit(Label label, Button buy, int limitType, int left, bool comesWithStamps = false)
    {
        var isLimited = limitType > 0 && limitType <= LimitKeys.Length;
        var renewal = comesWithStamps && limitType == AMorning ? "stamps" : Number(limitType);
        label.Object.SetActive(isLimited);
        if (isLimited)
            label.Text = left < 1 && limitType is AMorning or AWeek
                ? LocalData.Instance.GetString($"txt_store_limited_again_{renewal}")
                : LocalData.Instance.Format(LimitKeys[limitType - 1], Math.Max(0, left));
        buy.Object.Get<Sprite>()?.SetGrey(isLimited && left < 1);
    }

    /// <summary>Whether the store hands out nothing: nobody buys his life in the middle of a fight. Tells the player so.</summary>
    public static bool IsShut()
    {
        if (!Danger.IsHunted())
            return false;

        ShowTip("txt_store_hunted");
        return true;
    }

    public static void BuyForGold(int mallId)
    {
        if (IsShut())
            return;

        NetworkManager.Instance.MapProxy?.PurchaseMallRequest(new() { mallId = mallId });
        StartWait();
    }

    /// <summary>Asks for what comes by post.</summary>
    public static void Order(int payForId)
    {
        if (IsShut())
            return;

        NetworkManager.Instance.LoginProxy?.ProtoRechargeOrderRequest(new() { payForId = payForId });
        StartWait();
    }
}
