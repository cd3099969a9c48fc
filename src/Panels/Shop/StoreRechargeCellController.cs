using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One amount of gold, and what it costs.</summary>
public sealed class StoreRechargeCellController
{
    readonly SceneObject _UIRoot;
    readonly Label _CellPrice;
    readonly CSVRecharge _Recharge;
    string _RechargePrice;

    public StoreRechargeCellController(SceneObject uiRoot, SceneObject grid, CSVRecharge row)
    {
        _UIRoot = uiRoot;
        _Recharge = row;
        _RechargePrice = StoreCounter.Number(row.iPrice);
        var cell = UIUtiliy.Make(PathDef.Store.StoreItem, grid);
        cell.Find<Label>("Name").Text = row.sNmae;
        cell.Find<Sprite>("StoreIcon").Image = row.sGoldIcon;
        cell.Find<Label>("GoldLabel").Text = StoreCounter.Number(row.iGetGold - row.iAddGold);
        cell.Find("PresentSprite")!.SetActive(row.iAddGold != 0);
        cell.Find<Label>("presentLabel").Text = row.iAddGold == 0 ? "" : StoreCounter.Number(row.iAddGold);
        cell.Find<Button>("StoreBg").Clicked = AskToBuy;
        _CellPrice = cell.Find<Label>("MoneyLabel");
        _CellPrice.Text = StoreCounter.CouponPrice(row.iPrice);
    }

    /// <summary>Shows the platform's price in place of the table's.</summary>
    public void RefreshPrice() =>
        _CellPrice.Plain = _RechargePrice = NetData.Instance.NetStoreData?.GetPriceBySku(_Recharge.sProductID) ?? "";

    void AskToBuy() => UIPopUpMessage.ShowMsgYesNo(
        _UIRoot, LocalData.Instance.Format("txt_store_recharge", _RechargePrice, _Recharge.iGetGold),
        () => StoreCounter.Order(_Recharge.iRechargeID));
}
