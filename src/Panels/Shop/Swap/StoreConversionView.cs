/*
 * Lets the player choose a swap and, with the slider, how many of the thing to hand in, and shows
 * the copper it brings. Choosing a cell sets the upper limit and resets the slider; Choose turns
 * the slider's share into mBuyNum, which Convert sends. Letters that belong to a hero are handed
 * in only after a question. The list itself and the sending are left to the base class.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Takes as many of a thing as the slider says, for copper.</summary>
public sealed class StoreConversionView : StoreChangeBaseView
{
    const int HandIn = 1;

    readonly SceneObject screen;
    readonly Sprite mConversionIcon;
    readonly Label mConversionLabel;
    readonly Label mConversionNum1;
    readonly Label mConversionNum2;
    readonly Label mGetNum;

    /// <summary>Nobody weighs what lies in the crates, so the player reads how much that is.</summary>
    readonly Label atHome;
    readonly Slider mNumSlider;
    readonly Sprite button;
    /// <summary>
    /// Between 1 and mMaxNum, or 0 when the player has none; Choose alone sets it.
    /// </summary>
    int mBuyNum;
    int mMaxNum;

    /// <param name="screen">Where the shop hangs, and its questions.</param>
    /// <param name="root">The view's own object.</param>
    public StoreConversionView(SceneObject screen, SceneObject root) : base(root, StoreExchangeCtrl.ConversionSubType)
    {
        this.screen = screen;
        var side = root.Find("StoreDepotItem")!;
        mConversionIcon = side.Find<Sprite>("pieceicon/Icon");
        mConversionLabel = side.Find<Label>("pieceicon/Icontxt");
        mConversionNum1 = side.Find<Label>("PieceNum/Num1");
        mConversionNum2 = side.Find<Label>("PieceNum/Num2");
        mGetNum = side.Find<Label>("Copper/CopperNum");
        atHome = side.Find<Label>("AtHome");
        mNumSlider = side.Find<Slider>("DragBar");
        button = side.Find<Sprite>("BuyBtn");
        side.Find<Sprite>("Copper/CopperIcon").Image = PathDef.Store.CopperItemIcon;
        side.Find<Button>("BuyBtn").Clicked = Convert;
        mNumSlider.Changed = Choose;
    }

    private protected override string CellTemplate => "UI/Store/ConversionItem";

    public override void OnItemClick(ExchangeItemBase item)
    {
        // Sets mCurrItem, which Choose reads at the end of this method, so it has to come first.
        base.OnItemClick(item);
        mMaxNum = ConversionItem.Owned(item.Data!);
        mConversionIcon.Image = item.Item?.sIconPath ?? "";
        mConversionLabel.Text = item.Item?.sDesc ?? "";
        mConversionNum2.Text = StoreCounter.Number(mMaxNum);
        var left = NetData.Instance.GetAllBuildBoxUsableItemCount(item.Data!.Data.iItemId);
        atHome.Text = left > 0 ? LocalData.Instance.Format("txt_store_at_home", left) : "";
        button.SetGrey(mMaxNum == 0);
        mNumSlider.Value = 0;
        // Called outright, so that the numbers are redrawn even if setting the slider reports no
        // change.
        Choose(0);
    }

    private protected override ExchangeItemBase MakeCell(SceneObject root) => new ConversionItem(root);

    void Choose(float share)
    {
        // The slider can move before any cell is chosen.
        if (mCurrItem?.Data is not { } swap)
            return;

        // Rounds up and keeps to at least one: of 10, a share of 0 gives 1 and 0.25 gives 3. The
        // outer Min brings the result back to 0 when there are none.
        mBuyNum = Math.Min(mMaxNum, Math.Max(1, (int)MathF.Ceiling(share * mMaxNum)));
        // With none or one there is nothing to choose, so the slider is held at its start or its
        // end.
        if (mMaxNum <= 1)
            mNumSlider.Value = mMaxNum;
        mConversionNum1.Text = StoreCounter.Number(mBuyNum);
        // Widened before multiplying, so a large price times a large count doesn't overflow an
        // int.
        mGetNum.Text = StoreCounter.Number((long)swap.Data.ivalue * mBuyNum);
    }

    /// <summary>As many go over as were chosen when she asked, though the counter may have been told anew meanwhile.</summary>
    void Convert()
    {
        if (IsSwapping)
            return;

        var count = mBuyNum;
        // Letters go through the question first; Swap checks again for a pending answer when the
        // player agrees, since one may have been sent meanwhile.
        if (mCurrItem?.Data is not { } swap || count == 0)
            Stores.TellNone(mCurrItem?.Data?.Data.iItemId ?? 0, "txt_store_none");
        else if (ConversionItem.WriterOf(swap) is { } writer)
            UIPopUpMessage.ShowMsgYesNo(screen, LocalData.Instance.Format("txt_store_ask_letters", writer.sName), () => Swap(HandIn, swap, count));
        else
            Swap(HandIn, swap, count);
    }
}
