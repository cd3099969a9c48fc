using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>What a bench takes and gives, and what it costs not to wait.</summary>
public class HomeProductRecipe
{
    public HomeProductRecipe(CSVProductRecipe row)
    {
        Raw = row;
        Price = GetPriceFormula(row.iProductTime);
        foreach (var entry in row.sNeedItemID.Split(':').Where(entry => entry.Length > 1))
        {
            if (entry.Split(';') is not [var idText, var countText, ..])
            {
                MyLog.LogError($"HomeProductRecipe 解析需求道具时道具定义不对 ： {row.iRecipeID}");
                continue;
            }
            if (!Numbers.TryInt(idText, out var id) || !Numbers.TryInt(countText, out var count)
                || !NeedItems.TryAdd(id, new ProtoBaseItem { itemId = id, itemCount = count }))
            {
                MyLog.LogError($"HomeProductRecipe 解析需求道具失败 ： {row.iRecipeID}");
                return;
            }
            lNeedItem.Add(id);
        }
    }

    public CSVProductRecipe Raw { get; }

    /// <summary>In gold.</summary>
    public int Price { get; }

    public List<int> lNeedItem { get; } = [];

    public Dictionary<int, ProtoBaseItem> NeedItems { get; } = [];

    public List<(int ItemId, int Count)> MakingItemList => HomeRules.ParseProducts(Raw.sProductItem);

    public static int GetPriceFormula(int productTime) => HomeRules.PriceOfTime(productTime);

    public int GetNeedItemCount(int itemId) => NeedItems.GetValueOrDefault(itemId)?.itemCount ?? 0;
}
