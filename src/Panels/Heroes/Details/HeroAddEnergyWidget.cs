using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lists what the player carries that gives energy, and gives a hero one of it.</summary>
public sealed class HeroAddEnergyWidget
{
    const string EntryTemplate = "UI/Hero/HeroEnergyItem";

    readonly SceneObject trans_my;
    readonly Table table;
    readonly List<HeroEnergyItem> mItemList = [];
    long mHeroSrl;
    int mSelectItem;

    public HeroAddEnergyWidget(SceneObject parent)
    {
        trans_my = UIUtiliy.Make(PathDef.Hero.HeroEnergyReceive, parent);
        table = trans_my.Find<Table>("Table");
        trans_my.Find<Button>("CloseBtn").Clicked = trans_my.Find<Button>("CancelBtn").Clicked = OnClickCancel;
        trans_my.Find<Button>("ConfirmBtn").Clicked = OnClickConfirm;
    }

    static NetInventory? Bags => NetData.Instance.MainPlayerData?.Inventory;

    /// <summary>The stacks for heroes, those of the pocket first.</summary>
    public static List<NetItem> Carried() =>
        [.. Bags?.GetPocketItemType((int)ItemTypes.HeroItem) ?? [], .. Bags?.GetExtraBagItemType((int)ItemTypes.HeroItem) ?? []];

    public void Init(long heroSrl)
    {
        mHeroSrl = heroSrl;
        mSelectItem = 0;
        RefreshItem();
    }

    public void RefreshItem()
    {
        var kinds = Carried().GroupBy(item => item.csvData).OrderBy(kind => kind.Key.iItemID).ToList();
        while (mItemList.Count < kinds.Count)
            mItemList.Add(new HeroEnergyItem(UIUtiliy.Make(EntryTemplate, table.Object), OnClickItem));
        foreach (var (index, row) in mItemList.Index())
            row.RefreshData(kinds.ElementAtOrDefault(index)?.Key, kinds.ElementAtOrDefault(index)?.Sum(item => item.ItemCount) ?? 0);
        OnClickItem((kinds.Find(kind => kind.Key.iItemID == mSelectItem) ?? kinds.FirstOrDefault())?.Key.iItemID ?? 0);
        table.Reposition();
    }

    public void Close() => trans_my.Destroy();

    static void OnClickCancel() => Post(UIMsg.MsgCode.CloseHeroAddEnergyPopWindow);

    void OnClickItem(int itemId)
    {
        mSelectItem = itemId;
        mItemList.ForEach(row => row.Select(itemId));
    }

    void OnClickConfirm()
    {
        if (Carried().Find(item => item.csvData.iItemID == mSelectItem) is not { ItemSrl: var srl })
        {
            ShowTip("缺少精力药");
            return;
        }

        var kind = Bags?.BagOf(srl) ?? InventoryTypes.CharacterPocket;
        NetworkManager.Instance.MapProxy?.ProtoUseItemRequest(new() { itemSrl = srl, inventoryType = (int)kind, heroId = mHeroSrl });
    }
}
