using CSV;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>Knows how a player who wears a bag comes by a larger one.</summary>
public static class LargerBag
{
    /// <summary>So many stacks of materials are hardly meant to go out again.</summary>
    const int ManyGoods = 7;

    /// <summary>Says to a player whose bags are full what he can do about it at once.</summary>
    public static string Remedy => NetData.Instance.MainPlayerData switch
    {
        { } player when player.GetExtraBagGridCount() == 0 && CarriesLarger(player) => Tables.GetString("txt_bag_unworn_full"),
        _ when Stores.TellRoom() is { } room => Tables.Format("txt_bag_full_stores", room),
        { } player when player.GetExtraBagGridCount() > 0 => Tables.GetString("txt_bag_worn_full"),
        _ => Tables.GetString("txt_bag_none_full"),
    };

    static LocalData Tables => LocalData.Instance;

    /// <summary>Says that the bags are full, and what helps.</summary>
    public static void Complain()
    {
        Post(UIMsg.MsgCode.ShowCollectErrorMsg, Tables.GetString("txt_bag_full"));
        Advise();
    }

    /// <summary>Says what helps a player whose bags are full: at home a box with room, elsewhere best of all a larger bag.</summary>
    public static void Advise()
    {
        if (NetData.Instance.MainPlayerData is not { } player)
            return;

        var needsLarger = player.GetExtraBagGridCount() > 0 && !(player.IsHome && Stores.TellRoom() is not null);
        var way = needsLarger ? WayFor(player) : null;
        Post(UIMsg.MsgCode.ShowTipMsg, way ?? Remedy);
    }

    /// <summary>Says to a player who leaves his home laden with goods that there is room for them.</summary>
    public static void WarnOfLoad()
    {
        if (NetData.Instance.MainPlayerData is { IsHome: true, Inventory: { } bags }
            && bags.GetItemOnPlayerByType((int)ItemTypes.Other).Count is >= ManyGoods and var goods && Stores.TellRoom() is { } room)
            Post(UIMsg.MsgCode.ShowTipMsg, Tables.Format("txt_bag_laden", goods, room));
    }

    /// <summary>A sentence about the larger bag that the player carries or could make at his level; null when there is none.</summary>
    /// <param name="player">The player himself.</param>
    /// <param name="isAtHand">Whether he has his things before him, and can put it on at once.</param>
    public static string? WayFor(MainPlayerInfo player, bool isAtHand = false)
    {
        if (CarriesLarger(player))
            return Tables.GetString(isAtHand ? "txt_bag_larger_at_hand" : "txt_bag_larger_carried");

        return FindMakeable(player) is { } largest
            ? Tables.Format(
                "txt_bag_larger", Tables.ItemName(largest.iBagpackID), largest.iAddGrid - player.GetExtraBagGridCount(), CostOf(largest))
            : null;
    }

    /// <summary>The blueprint of the larger bag that the player could make; null when there is none, or when he carries one.</summary>
    public static CSVDrawing? FindBlueprint(MainPlayerInfo player) =>
        !CarriesLarger(player) && FindMakeable(player) is { } largest ? Tables.Item2Drawing[largest.iBagpackID] : null;

    /// <summary>The blueprint of the largest bag that the player could make at once, and put on; null when there is none.</summary>
    public static CSVDrawing? FindReady(MainPlayerInfo player) => Tables.Bagpack.Values.Select(static bag => bag.Raw)
        .Where(bag => bag.iAddGrid > player.GetExtraBagGridCount() && player.KnowsHowToMake(bag.iBagpackID))
        .OrderByDescending(static bag => bag.iAddGrid)
        .Select(static bag => Tables.Item2Drawing[bag.iBagpackID])
        .FirstOrDefault(drawing => player.Drawing?.CheckDrawingCanMake(drawing.iDrawingID) == true);

    static bool CarriesLarger(MainPlayerInfo player) => player.Inventory?.GetItemOnPlayerByType((int)ItemTypes.ExtraBag)
        .OfType<NetBagpackItem>().Any(bag => bag.BagpackData.Raw.iAddGrid > player.GetExtraBagGridCount()) == true;

    static CSVBagpack? FindMakeable(MainPlayerInfo player) => Tables.Bagpack.Values.Select(static bag => bag.Raw)
        .Where(bag => bag.iAddGrid > player.GetExtraBagGridCount() && CanMake(player, bag)).MaxBy(static bag => bag.iAddGrid);

    static string CostOf(CSVBagpack bag)
    {
        var drawing = Tables.Item2Drawing[bag.iBagpackID];
        return string.Join(
            ", ", drawing.iListStuffIDs.Zip(drawing.iListStuffCounts, static (item, count) => $"{count} {Tables.ItemName(item)}"));
    }

    static bool CanMake(MainPlayerInfo player, CSVBagpack bag) =>
        Tables.Item2Drawing.GetValueOrDefault(bag.iBagpackID) is { } drawing && drawing.iStudyRoleLevel <= player.Level;
}
