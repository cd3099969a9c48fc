using Engine;

namespace Zell.UI;

/// <summary>The row of things that a pack holds.</summary>
public class GiftBagListCtrl
{
    readonly List<GiftBagItemCtrl> GiftBagItemList = [];

    public GiftBagListCtrl(SceneObject root)
    {
        MyRoot = root;
        for (var i = 0; i < root.ChildCount; i++)
            GiftBagItemList.Add(new(root[i]));
    }

    public int Capacity => GiftBagItemList.Count;

    protected SceneObject MyRoot { get; }

    /// <summary>Shows as many as there are cells; spare cells are put away.</summary>
    public void InitList(IEnumerable<(int Id, int Count)> items)
    {
        var all = items.ToList();
        for (var i = 0; i < Capacity; i++)
        {
            var (id, count) = all.ElementAtOrDefault(i);
            GiftBagItemList[i].Show(id, StoreCounter.Number(count));
            GiftBagItemList[i].Root.SetActive(i < all.Count);
        }

        MyRoot.Get<Grid>()?.Reposition();
    }
}

/// <summary>One thing of a pack or a gift.</summary>
sealed class GiftBagItemCtrl(SceneObject slot) : ItemCell(slot, "Icon", "Count");
