using CSV;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>
/// Finds what opens the doors that no hand can move: a wheel, a bell or the like, somewhere else on the map, or a key. The parameter "Levers104"
/// names pairs of a door and the kind of point or the item that opens it.
/// </summary>
static class Levers
{
    /// <summary>The kind of point or the key that opens a door; 0 when it opens by hand.</summary>
    public static int Of(TableSet tables, int mapId, int door) => Pairs(tables, mapId).FirstOrDefault(pair => pair.Door == door).Lever;

    /// <summary>The door that a kind of point opens; 0 for none.</summary>
    public static int DoorOf(TableSet tables, int mapId, int point) => Pairs(tables, mapId).FirstOrDefault(pair => pair.Lever == point).Door;

    /// <summary>Keys get lost with bags. A player who has had the only one knows how to do without it.</summary>
    public static bool HasKey(LocalServer server, Player player, int item, int count = 1) =>
        new Bags(server, player).CountOf(item) >= count || Keepsakes.IsTaken(server.Tables, player, item);

    /// <summary>Says what has happened when one of them has done its work, and how a player managed who has left the key somewhere.</summary>
    public static void Tell(LocalServer server, Player player, int lever)
    {
        var keys = server.Tables.Point(lever) is { } point ? Swapping.NeedsOf(point).ConvertAll(static key => key.Item) : [lever];
        var bags = new Bags(server, player);
        player.Remark(keys.TrueForAll(key => bags.CountOf(key) > 0) ? $"txt_lever_{lever}" : $"txt_lever_keyless_{lever}");
    }

    static IEnumerable<(int Door, int Lever)> Pairs(TableSet tables, int mapId) =>
        tables.ListOf(FormattableString.Invariant($"Levers{mapId}")).Select(static pair => pair.Split('#'))
            .Select(static pair => (Numbers.ToInt(pair[0]), Numbers.ToInt(pair[1])));
}
