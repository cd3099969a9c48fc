using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A slot for each material of a recipe, in cells that are numbered from 1. Cells that aren't needed are hidden.</summary>
sealed class PartSlots<TSlot> : List<(int ItemId, TSlot Slot, SceneObject Highlight)> where TSlot : MaterialItemController, new()
{
    public void Build(SceneObject list, string cellName, HomeCarRecipe? recipe, SceneObject dragPanel, long buildSrl)
    {
        var needs = recipe?.lNeedItem ?? [];
        for (var i = 0; list.Find($"{cellName}{i + 1}") is { } cell; i++)
        {
            cell.SetActive(i < needs.Count);
            if (i >= needs.Count)
                continue;

            var slot = ItemController.Make<TSlot>(cell);
            slot.InitItemCtrl(dragPanel, cell, buildSrl);
            cell.Find("Name")?.Get<Label>()?.Text = LocalData.Instance.ItemName(needs[i]);
            Add((needs[i], slot, cell.Find("TipBorder")!));
        }

        if (Count < needs.Count)
            Log.Error($"{list.Name} has {Count} cells in place of {needs.Count}");
        list.Get<Table>()?.Reposition();
    }

    /// <summary>Frames the slot that takes the item which is dragged; 0 frames none.</summary>
    public void Highlight(int draggedId)
    {
        foreach (var (itemId, _, highlight) in this)
            highlight.SetActive(itemId == draggedId);
    }
}
