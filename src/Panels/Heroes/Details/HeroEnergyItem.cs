using CSV;
using Engine;

namespace Zell.UI;

/// <summary>One kind of thing that gives energy, and how many of it the player carries.</summary>
public sealed class HeroEnergyItem
{
    const float NoteTime = 2;

    readonly SceneObject trans_my;
    CSVItemAll? row;

    /// <param name="root">The entry.</param>
    /// <param name="clickCall">Hears the item's id.</param>
    public HeroEnergyItem(SceneObject root, Action<int> clickCall)
    {
        trans_my = root;
        root.Find<Button>("").Clicked = () =>
        {
            if (row is null)
                return;

            clickCall(row.iItemID);
            HeroTexts.ShowNote(root, row.sItemName, row.sDesc, NoteTime, row.iItemID);
        };
    }

    /// <summary>Without an item the entry is hidden.</summary>
    public void RefreshData(CSVItemAll? item, int count)
    {
        row = item;
        trans_my.SetActive(item is not null);
        trans_my.Find<Sprite>("icon").Image = item?.sIconPath ?? "";
        trans_my.Find<Label>("Text").Text = item?.sItemName ?? "";
        trans_my.Find<Label>("Num").Text = HeroTexts.Number(count);
    }

    public void Select(int itemId) => trans_my.Find("Light")!.SetActive(itemId == row?.iItemID);
}
