using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A slot for something that the merchant wants.</summary>
public sealed class BlackMarketItemController : ItemController
{
    public NetBlackMarketItem? ItemInfo { get; private set; }

    protected override bool IsSelectable => false;

    public void InitItemCtrl(SceneObject dragPanel, SceneObject parentGo, NetBlackMarketItem blackMarketItem)
    {
        InitItemCtrl(dragPanel, parentGo);
        _UseItemTips = false;
        Object.Get<Button>()!.Clicked = PutAsideAll;
        ShowPicture(blackMarketItem.ItemId, "InitItemIcon中有不存在的道具id=");
        ItemInfo = blackMarketItem;
        RefreshItem();
    }

    public void RefreshItem()
    {
        if (ItemInfo is not { } wanted)
            return;

        // Before he lays any down, he sees how many he has, as wherever something is asked for.
        var atHand = NetData.Instance.GetStockCount(wanted.ItemId);
        var shown = wanted.TendingSellNum > 0 ? wanted.TendingSellNum : atHand;
        _ItemNumber.Text = atHand >= wanted.ItemNum ? $"{shown}/{wanted.ItemNum}" : ItemCell.NeedText(shown, wanted.ItemNum);
        _ItemIcon.Alpha = wanted.TendingSellNum != 0 ? 1 : 0.5f;
    }

    /// <summary>
    /// A click lays down a whole lot, out of the player's bags first and then out of his crates. Of two picks the more worn one goes.
    /// </summary>
    void PutAsideAll()
    {
        if (ItemInfo is not { SellableNum: > 0 } wanted || NetData.Instance.GetStockCount(ItemId) < wanted.ItemNum)
        {
            OnItemClick();
            return;
        }

        foreach (var slot in Panel.GetAllBelow<CarriedItemController>(false)
            .Where(slot => slot.ItemId == ItemId && slot.GetBlackMarketLocalCache()?.GetItemSrc(slot.ItemSrl) is null)
            .OrderBy(static slot => slot.ItemData is ISlotItem item ? item.CurDurability : 0))
            DropRules.Apply(slot, this);
        foreach (var stored in Stores.Stacks.Where(stack => stack.csvData.iItemID == ItemId))
        {
            if (wanted.SellableNum > 0)
                NetData.Instance.HomeBlackMerchant?.PocketCache?.Append(stored.ItemSrl, ItemId, Math.Min(wanted.SellableNum, stored.ItemCount));
        }

        Post(Messages.UIMsg.MsgCode.RefreshBlackmarketerPanel);
    }

    public void SoldoutNumber() => _ItemNumber.Object.SetActive(false);
}
