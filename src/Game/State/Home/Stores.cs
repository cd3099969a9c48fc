using Rules;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>Tells what lies in the boxes of the player's own home and in the luggage there, wherever he is.</summary>
public static class Stores
{
    const int MostPlaces = 2;
    const int MostNamed = 5;

    /// <summary>All that lies there.</summary>
    public static IEnumerable<NetItem> Stacks => Places.SelectMany(static place => place.Content.Items);

    static LocalData Tables => LocalData.Instance;

    static IEnumerable<(NetHomeBuild Place, NetInvenBox Content)> Places => NetData.Instance.MyHomeData?.Storage ?? [];

    public static int CountOf(int itemId) => NetData.Instance.MyHomeData?.GetAllUsableItemCount(itemId) ?? 0;

    /// <summary>How many lie in the luggage of what the player is out with.</summary>
    public static int CountAlong(int itemId) =>
        NetData.Instance.MyHomeData?.Along.Sum(vehicle => vehicle.Content.GetUsableItemCount(itemId)) ?? 0;

    /// <summary>How many lie there while the player is out and can't use them.</summary>
    public static int CountOutOfReach(int itemId) => CountOf(itemId) - NetData.Instance.GetAllBuildBoxUsableItemCount(itemId);

    /// <summary>The buildings that lie ready to be put up, in the bags and then in the boxes.</summary>
    public static IEnumerable<NetItem> ReadyBuildings()
    {
        IEnumerable<NetInvenBox?> bags = NetData.Instance.MainPlayerData?.Inventory is { } own ? [own.Pocket, own.ExtraBag] : [];
        return bags.Concat(Places.Select(static place => place.Content))
            .OfType<NetInvenBox>()
            .SelectMany(static box => box.Items.OrderBy(static item => item.EquipLoc))
            .Where(static item => item is { ItemCount: > 0, csvData.iItemType: (int)ItemTypes.HomeBuild });
    }

    /// <summary>Names the places in which most of an item lies; empty where there is only one crate.</summary>
    public static string PlacesOf(int itemId)
    {
        List<(NetHomeBuild Place, NetInvenBox Content)> places = [.. Places];
        return places is [] or [{ Place: NetHomeBuildBox }] ? ""
            : string.Join(", ", places.Where(place => place.Content.GetUsableItemCount(itemId) > 0)
                .OrderByDescending(place => place.Content.GetUsableItemCount(itemId)).Take(MostPlaces)
                .Select(static place => NameOf(place.Place, place.Content)).Distinct());
    }

    /// <summary>Says in which box most cells are free, and how many; null where there is no room.</summary>
    public static string? TellRoom()
    {
        List<NetHomeBuildBox> boxes = [.. NetData.Instance.MyHomeData?.lBuilds.OfType<NetHomeBuildBox>() ?? []];
        return boxes.MaxBy(FreeCellsOf) is { } roomiest && FreeCellsOf(roomiest) is > 0 and var cells
            ? Tables.Format("txt_stored_room", cells, roomiest.Name)
            : null;
    }

    /// <summary>While the player is at home, one of his boxes takes what he is given and can't carry.</summary>
    public static bool TakeTheRest => NetData.Instance.MainPlayerData is { IsHome: true } && TellRoom() is not null;

    /// <summary>Names those of some items that lie there, and where; empty for none.</summary>
    public static string List(IEnumerable<int> itemIds) => string.Join(", ", itemIds.Distinct().Where(id => CountOf(id) > 0).Select(Describe));

    /// <summary>Refuses somebody who has nothing of a thing with him, and says where he has some.</summary>
    /// <param name="itemId">What he would give.</param>
    /// <param name="none">The key of what he reads when there is none at home either.</param>
    public static void TellNone(int itemId, string none)
    {
        if (List([itemId]) is [_, ..] stored)
            ShowTip("txt_stored_fetch", stored);
        else
            ShowTip(none);
    }

    /// <summary>Names what lies there of all that something is made of, at a bench or by hand.</summary>
    public static string ListMaterialsOf(int itemId) => List(MaterialsOf(itemId));

    /// <summary>
    /// Names what lies there and helps with what is lacking: the things themselves while the player is out, and what the rest is made of.
    /// </summary>
    public static string ListHelpFor(List<(int Id, int Count)> lacking)
    {
        var help = lacking.SelectMany(need => HelpFor(need.Id, need.Count)).Distinct().Where(id => CountOf(id) > 0).ToList();
        if (help.Count <= MostPlaces)
            return string.Join(", ", help.Select(id => DescribeHelp(id, lacking)));

        // Of many things, what he lacks itself comes first, and nobody reads where each of them lies.
        var named = help.OrderBy(id => lacking.Exists(need => need.Id == id) ? 0 : 1).Take(MostNamed);
        return Tables.ListItems(named.Select(id => (id, CountOf(id))));
    }

    /// <summary>Says which of some items lie in the luggage while the player is out, where nothing is made of them; empty for none.</summary>
    public static string TellLoaded(IEnumerable<int> itemIds) => string.Join('\n',
        from vehicle in NetData.Instance.MyHomeData?.Along ?? []
        let load = itemIds.Distinct().Select(id => (id, vehicle.Content.GetUsableItemCount(id))).Where(static item => item.Item2 > 0).ToList()
        where load.Count > 0
        select Tables.Format("txt_stored_along", NameOf(vehicle.Place, vehicle.Content), Tables.ListItems(load)));

    /// <summary>The benches on which a thing lies finished, and how many of it.</summary>
    public static IEnumerable<(NetHomeBuildProduction Bench, int Count)> ReadyAt(int itemId) =>
        from bench in NetData.Instance.MyHomeData?.lBuilds.OfType<NetHomeBuildProduction>() ?? []
        let count = bench.DoneItems.Where(item => item.csvData.iItemID == itemId).Sum(static item => item.ItemCount)
        where count > 0
        select (bench, count);

    /// <summary>Names those of some items that lie finished on benches, and on which; empty for none.</summary>
    public static string ListReady(IEnumerable<int> itemIds) => string.Join(", ",
        from id in itemIds.Distinct()
        from ready in ReadyAt(id)
        select Tables.Format("txt_stored_in", Tables.ListItems([(id, ready.Count)]), Tables.ItemName(ready.Bench.BuildID)));

    /// <summary>Of what something takes, how much the player still lacks.</summary>
    public static List<(int Id, int Count)> FindLacking(List<(int Id, int Count)> cost) =>
        [.. cost.Where(static need => !NetData.Instance.HasInStock(need.Id, need.Count))
            .Select(static need => (need.Id, need.Count - NetData.Instance.GetStockCount(need.Id)))];

    /// <summary>
    /// Says what is lacking, and what of it only has to be taken from a bench or from the belt; of a single thing also where one finds it, if that
    /// needs words.
    /// </summary>
    public static string TellLacking(List<(int Id, int Count)> lacking)
    {
        var text = Tables.Format("txt_drawingStuff_not_enough", Tables.ListItems(lacking));
        if (ListReady(lacking.Select(static need => need.Id)) is [_, ..] ready)
            return $"{text} {Tables.Format("txt_ready", ready)}";

        List<(int, int)> onBelt = [.. lacking.Select(static need => (need.Id, NetData.Instance.MainPlayerData?.CountOnBelt(need.Id) ?? 0))
            .Where(static item => item.Item2 > 0)];
        if (onBelt.Count > 0)
            return $"{text} {Tables.Format("txt_on_belt", Tables.ListItems(onBelt))}";

        return lacking is [var (id, _)] && Tables.HasString($"txt_source_{id}") ? $"{text} {Tables.GetString($"txt_source_{id}")}" : text;
    }

    static string NameOf(NetHomeBuild place, NetInvenBox content) => place switch
    {
        NetHomeBuildBox box => box.Name,
        NetGarageData garage => garage.GetAllChariotWithId().Values.First(vehicle => vehicle.ItemBox == content).Name,
        _ => Tables.ItemName(place.BuildID),
    };

    static int FreeCellsOf(NetHomeBuildBox box) => box.ItemBox is { } content ? content.GetMaxCount() - content.GetUsedCount() : 0;

    /// <summary>Of a material it says for what.</summary>
    static string DescribeHelp(int itemId, List<(int Id, int Count)> lacking) => lacking.Exists(need => need.Id == itemId)
        ? Describe(itemId)
        : Tables.Format("txt_stored_for", Describe(itemId), Tables.ItemName(lacking.Find(need => HelpFor(need.Id, need.Count).Contains(itemId)).Id));

    static string Describe(int itemId)
    {
        var things = Tables.ListItems([(itemId, CountOf(itemId))]);
        return PlacesOf(itemId) is [_, ..] places ? Tables.Format("txt_stored_in", things, places) : things;
    }

    static IEnumerable<int> HelpFor(int itemId, int count)
    {
        var outOfReach = CountOutOfReach(itemId);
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
