using CSV;
using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A recipe whose parts are filled in one by one.</summary>
public sealed class HomeCarRecipe(CSVProductRecipe row) : HomeProductRecipe(row)
{
    /// <summary>How many of each part are in.</summary>
    public Dictionary<int, int> ItemNums { get; } = [];

    /// <summary>Null, and an error in the name of who asks, when the table lacks it.</summary>
    public static HomeCarRecipe? Find(int recipeId, string asker)
    {
        if (LocalData.Instance.HomeBuildRecipe.TryGetValue(recipeId, out var row))
            return new HomeCarRecipe(row);

        MyLog.LogError($"{asker} ParseRecipes 填写的功能不存在 ： {recipeId}");
        return null;
    }

    public void UpdateItemNum(int itemId, int itemNumber)
    {
        if (CanDragFillItem(itemId))
            ItemNums[itemId] = itemNumber;
    }

    /// <summary>Takes an amount and tells the panel how many were added, or 0 when that part is complete.</summary>
    public void CheckItemNum(int itemId, int itemNumber)
    {
        if (!CanDragFillItem(itemId) || (ItemNums.TryGetValue(itemId, out var old) && old == itemNumber))
            return;

        ItemNums[itemId] = itemNumber;
        var added = itemNumber == GetNeedItemCount(itemId) ? 0 : itemNumber - old;
        Post(UIMsg.MsgCode.BuildFillItem, new ProtoBaseItem { itemId = itemId, itemCount = added });
    }

    /// <summary>Takes the amounts that the server names. None at all means that they were used up.</summary>
    public void TakeFilled(List<ProtoBaseItem> items)
    {
        if (items.Count == 0)
            ItemNums.Clear();
        foreach (var item in items)
            UpdateItemNum(item.itemId, item.itemCount);
    }

    public void TakeFilled(NetInvenBox box)
    {
        foreach (var item in box.Items)
            UpdateItemNum(item.csvData.iItemID, box.GetUsableItemCount(item.csvData.iItemID));
    }

    public int GetDataCount() => lNeedItem.Count;

    public int GetFillItemNumber(int itemId) => ItemNums.GetValueOrDefault(itemId);

    public bool CanDragFillItem(int itemId) => NeedItems.ContainsKey(itemId);

    /// <summary>How many of a part are in, or lie where things are made of: those go in by themselves.</summary>
    /// <param name="itemId">The part.</param>
    /// <param name="luggage">Counts too.</param>
    public int CountReady(int itemId, NetInvenBox? luggage = null) => Math.Min(
        GetNeedItemCount(itemId),
        GetFillItemNumber(itemId) + NetData.Instance.GetStockCount(itemId) + (luggage?.GetUsableItemCount(itemId) ?? 0));

    public bool IsReady(NetInvenBox? luggage = null) => lNeedItem.TrueForAll(id => CountReady(id, luggage) == GetNeedItemCount(id));

    public bool IsFinished() => lNeedItem.TrueForAll(id => ItemNums.TryGetValue(id, out var filled) && filled == GetNeedItemCount(id));
}
