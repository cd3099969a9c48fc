using Rules;

namespace Zell.GameData;

/// <summary>Tells what lies in the boxes of the player's own home, wherever he is.</summary>
public static class Stores
{
    static LocalData Tables => LocalData.Instance;

    public static int CountOf(int itemId) => NetData.Instance.MyHomeData?.GetAllUsableItemCount(itemId) ?? 0;

    /// <summary>Names the kinds of boxes in which an item lies, or what the player has called them; empty where all boxes have one name.</summary>
    public static string PlacesOf(int itemId)
    {
        List<NetHomeBuildBox> boxes = [.. NetData.Instance.MyHomeData?.lBuilds.OfType<NetHomeBuildBox>() ?? []];
        return boxes.DistinctBy(NameOf).Count() < 2 ? ""
            : string.Join(", ", boxes.Where(box => box.GetUsableItemCount(itemId) > 0).Select(NameOf).Distinct());
    }

    /// <summary>Names those of some items that lie there; empty for none.</summary>
    public static string List(IEnumerable<int> itemIds) =>
        Tables.ListItems(itemIds.Distinct().Select(id => (Id: id, Count: CountOf(id))).Where(stored => stored.Count > 0));

    /// <summary>Names what lies there of all that something is made of, at a bench or by hand.</summary>
    public static string ListMaterialsOf(int itemId) => List(MaterialsOf(itemId));

    /// <summary>Names what lies there and helps with what is lacking: the things themselves while the player is out, and what the rest is made of.</summary>
    public static string ListHelpFor(IEnumerable<(int Id, int Count)> lacking) => List(lacking.SelectMany(need => HelpFor(need.Id, need.Count)));

    static string NameOf(NetHomeBuildBox box) => box.BoxName == "" ? Tables.ItemName(box.BuildID) : box.BoxName;

    static IEnumerable<int> HelpFor(int itemId, int count)
    {
        var outOfReach = CountOf(itemId) - NetData.Instance.GetAllBuildBoxUsableItemCount(itemId);
        if (outOfReach > 0)
            yield return itemId;
        if (outOfReach >= count)
            yield break;

        foreach (var material in MaterialsOf(itemId))
            yield return material;
    }

    static IEnumerable<int> MaterialsOf(int itemId) =>
    [
        .. Tables.HomeBuildRecipe.Values.Where(row => row.iProductItemID == itemId)
            .SelectMany(row => HomeRules.ParseItems(row.sNeedItemID)).Select(need => need.Id),
        .. Tables.Drawing.Values.Where(row => row.iItemID == itemId).SelectMany(row => row.iListStuffIDs),
    ];
}
