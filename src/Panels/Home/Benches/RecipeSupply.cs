using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>Lays what a recipe takes into a bench: out of the player's bags or, as for blueprints, out of his crates, wherever they stand.</summary>
static class RecipeSupply
{
    /// <summary>Answers whether there was all that it takes. Otherwise nothing is laid, and the player is told why.</summary>
    public static bool Lay(NetHomeBuildProduction bench, HomeProductRecipe recipe)
    {
        if (bench.NeedItemBox is not { } cells)
            return false;
        if (cells.Items.Any(item => recipe.GetNeedItemCount(item.csvData.iItemID) == 0))
        {
            ShowTip("txt_bench_occupied");
            return false;
        }

        List<Pile> chosen = [];
        foreach (var id in recipe.lNeedItem)
        {
            var count = recipe.GetNeedItemCount(id) - cells.GetUsableItemCount(id);
            foreach (var pile in BestFirst(id, count).TakeWhile(_ => count > 0))
            {
                chosen.Add(pile);
                count -= pile.Item.ItemCount;
            }

            if (count <= 0)
                continue;

            ShowTip("txt_drawingStuff_not_enough", LocalData.Instance.ListItems([(id, count)]));
            return false;
        }

        foreach (var piles in chosen.GroupBy(static pile => pile.Item.csvData.iItemID))
            Send(piles, cells.GetCanAddSameItem(piles.Key)?.ItemSrl ?? 0, bench.BuildSrl);
        return true;
    }

    /// <summary>The smallest pile that is enough, so that the rest stays for other work, or else the largest ones.</summary>
    static IEnumerable<Pile> BestFirst(int itemId, int count) => Holders()
        .SelectMany(holder => holder.Box.GetItemById(itemId).Select(item => new Pile(holder.Place, item)))
        .OrderBy(pile => pile.Item.ItemCount >= count ? pile.Item.ItemCount : int.MaxValue - pile.Item.ItemCount);

    static IEnumerable<(ItemPlace Place, NetInvenBox Box)> Holders()
    {
        if (NetData.Instance.MainPlayerData?.Inventory is { } own)
        {
            yield return (new(InventoryTypes.CharacterPocket), own.Pocket);
            yield return (new(InventoryTypes.CharacterExtraBag), own.ExtraBag);
        }

        foreach (var crate in NetData.Instance.MyHomeData?.lBuilds.OfType<NetHomeBuildBox>() ?? [])
            yield return (Buildings.BoxPlace(crate.BuildSrl), crate.ItemBox);
    }

    /// <summary>One after the other onto what lies there, or onto the first of them.</summary>
    static void Send(IEnumerable<Pile> piles, long onto, long bench)
    {
        foreach (var (from, item) in piles)
        {
            NetworkManager.Instance.MapProxy?.ProtoExchangeItemRequest(new()
            {
                itemSrl = item.ItemSrl,
                scrInventoryType = (int)from.Kind,
                srcItemtype = (int)from.Part,
                srcResId = from.Box,
                destInventoryType = (int)InventoryTypes.HomeProduct,
                destItemtype = (int)ProductionItemTypes.NeedItem,
                destResId = bench,
                destItemSrl = onto,
            });
            if (onto == 0)
                onto = item.ItemSrl;
        }
    }

    readonly record struct Pile(ItemPlace Place, NetItem Item);
}
