/*
 * Lists what copper buys and sends a purchase of one bundle for the chosen cell. The base class
 * fills the list and keeps the choice; this class adds the purchase limit and the check before
 * sending.
 */
using Engine;

namespace Zell.UI;

/// <summary>Sells things for copper, one bundle at a time.</summary>
public sealed class StoreExchangeView : StoreChangeBaseView
{
    const int TakeOut = 2;

    readonly Label mPurchaseLabel;
    readonly Button buyButton;

    public StoreExchangeView(SceneObject root) : base(root, StoreExchangeCtrl.ExchangeSubType)
    {
        mPurchaseLabel = root.Find<Label>("remainNum");
        buyButton = root.Find<Button>("buyButton");
        buyButton.Clicked = Exchange;
    }

    private protected override string CellTemplate => "UI/Store/ExchangeItem";

    public override void OnItemClick(ExchangeItemBase item)
    {
        base.OnItemClick(item);
        StoreCounter.ShowLimit(mPurchaseLabel, buyButton, item.Data!.Data.iLimitedType, item.Data.PurchasableCount);
    }

    private protected override ExchangeItemBase MakeCell(SceneObject root) => new StoreExchangeItem(root);

    void Exchange()
    {
        if (mCurrItem?.Data is not { } swap || StoreCounter.IsShut())
            return;

        // Limit type 0 means no limit, so such a swap goes through even with a PurchasableCount of
        // 0; any other type needs at least one left.
        if (swap.PurchasableCount > 0 || swap.Data.iLimitedType == 0)
            Swap(TakeOut, swap, 1);
        else
            ShowTip("txt_no_remainNum");
    }
}
