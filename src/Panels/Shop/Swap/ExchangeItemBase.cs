/*
 * Cells for the lists of swaps: the base keeps the swap, looks up its item and handles the
 * selection mark and the click, while the two subclasses fill in their own labels. A cell is bound
 * by SetData, which may be called again to reuse it for another swap. Clicks are passed to the
 * action given there, and the view that owns the cells decides what becomes selected.
 */
using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One thing in a list of swaps.</summary>
public abstract class ExchangeItemBase
{
    readonly SceneObject SelectBg;
    Action<ExchangeItemBase>? ItemClick;

    private protected ExchangeItemBase(SceneObject root, Button button)
    {
        MyRoot = root;
        SelectBg = root.Find("select")!;
        // ItemClick is read at the click, so the action from the latest SetData runs, and before
        // the first one a click does nothing.
        button.Clicked = () => ItemClick?.Invoke(this);
    }

    public NetConversionData? Data { get; private set; }

    public CSVItemAll? Item { get; private set; }

    private protected SceneObject MyRoot { get; }

    public virtual void SetData(NetConversionData data, Action<ExchangeItemBase> clicked)
    {
        Data = data;
        ItemClick = clicked;
        // An id without an entry gives null, which the subclasses show as an empty icon and name.
        Item = LocalData.Instance.ItemAll.GetValueOrDefault(data.Data.iItemId);
        SetActive(true);
        // Takes off a mark left from earlier use; the view selects its chosen cell again after
        // filling them all.
        Select(false);
    }

    public void SetActive(bool active) => MyRoot.SetActive(active);

    public void Select(bool isSelected) => SelectBg.SetActive(isSelected);

    /// <summary>
    /// A cell without data compares null with the id, which is false, so its mark goes off.
    /// </summary>
    public void Select(int id) => Select(Data?.Data.iID == id);
}

/// <summary>A thing that can be handed in, and how many the player has.</summary>
public sealed class ConversionItem(SceneObject root) : ExchangeItemBase(root, root.Get<Button>()!)
{
    const int HeroLetters = 1;

    /// <summary>
    /// Letters are counted in the hero data, everything else in the inventory. The fallback covers
    /// both branches, so data that isn't loaded counts as 0.
    /// </summary>
    public static int Owned(NetConversionData swap) => (swap.Data.iType == HeroLetters
        ? NetData.Instance.HeroData?.GetHeroChipCount(swap.Data.iItemId)
        : NetData.Instance.MainPlayerData?.Inventory?.GetUsableItemCount(swap.Data.iItemId)) ?? 0;

    /// <summary>Whose letters they are; null for anything else.</summary>
    public static CSVHeroInfo? WriterOf(NetConversionData swap) => swap.Data.iType == HeroLetters
        ? LocalData.Instance.HeroInfos.Values.FirstOrDefault(hero => hero.iFragmentItemID == swap.Data.iItemId)
        : null;

    public override void SetData(NetConversionData data, Action<ExchangeItemBase> clicked)
    {
        // Must run first, because it sets the Item that the lines below read.
        base.SetData(data, clicked);
        MyRoot.Find<Sprite>("HeroPiece/icon").Image = Item?.sIconPath ?? "";
        MyRoot.Find<Label>("HeroPiece/name").Text = Item?.sItemName ?? "";
        MyRoot.Find<Label>("HeroPiece/PieceNum").Text = StoreCounter.Number(Owned(data));
    }
}

/// <summary>A thing that copper buys.</summary>
public sealed class StoreExchangeItem(SceneObject root) : ExchangeItemBase(root, root.Find<Button>("clickBtn"))
{
    public override void SetData(NetConversionData data, Action<ExchangeItemBase> clicked)
    {
        base.SetData(data, clicked);
        MyRoot.Find<Sprite>("icon").Image = Item?.sIconPath ?? "";
        MyRoot.Find<Label>("name").Text = Item?.sItemName ?? "";
        MyRoot.Find<Label>("contentDes").Text = Item?.sDesc ?? "";
        MyRoot.Find<Sprite>("currencyIcon").Image = PathDef.Store.CopperItemIcon;
        MyRoot.Find<Label>("price").Text = StoreCounter.Number(data.Data.iPrice);
        MyRoot.Find<Label>("count").Text = StoreCounter.Number(data.Data.iNum);
    }
}
