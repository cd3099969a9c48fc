using System.Globalization;
using CSV;

namespace Rules;

/// <summary>
/// Stronger people who have moved to a place since an old hand first came there. "Successors104" says from which level on they are in Low Sallow,
/// which drop they have brought along, and then who has taken whose place. "Predecessors5005" says below which levels others are still in the Dry
/// Reach, the lowest first, and who they are then.
/// </summary>
public static class Successors
{
    public static bool HaveCome(TableSet tables, int mapId, int level) => RowOf(tables, mapId) is [var from, ..] && level >= Number(from);

    /// <summary>Who stands where the tables put a monster. Every second of a kind has stayed for an old hand.</summary>
    /// <param name="tables">With the parameter.</param>
    /// <param name="mapId">The place.</param>
    /// <param name="level">The player's level.</param>
    /// <param name="kind">The monster that the tables put there.</param>
    /// <param name="serial">Its number on the map.</param>
    public static int Of(TableSet tables, int mapId, int level, int kind, int serial)
    {
        var earlier = tables.ListOf(string.Create(CultureInfo.InvariantCulture, $"Predecessors{mapId}"));
        var until = Array.FindIndex(earlier, entry => level < Number(entry));
        if (until >= 0)
            return Replace(kind, earlier.Skip(until + 1).TakeWhile(static entry => entry.Contains('#', StringComparison.Ordinal)));

        return serial % 2 == 0 && HaveCome(tables, mapId, level) ? Replace(kind, RowOf(tables, mapId).Skip(2)) : kind;
    }

    /// <summary>The drop that somebody has laid into a box beside what is always there; 0 for none.</summary>
    public static int BringTo(TableSet tables, int mapId, int level, int serial) =>
        serial % 2 == 0 && HaveCome(tables, mapId, level) ? Number(RowOf(tables, mapId)[1]) : 0;

    /// <summary>
    /// The late who come home to somebody are the same people as those of the maps, under numbers of their own. Whoever fights there like another one
    /// is one, too, whatever shift he works.
    /// </summary>
    public static int SamePerson(this TableSet tables, CSVMonsterGenerator monster)
    {
        var known = FirstOf(monster);
        return FirstOf(tables.CSVMonsterGenerator.Find(row => row.iID == known.iMonsterAI) ?? known).iID;

        CSVMonsterGenerator FirstOf(CSVMonsterGenerator person) => tables.CSVMonsterGenerator.Find(row => row.sName == person.sName) ?? person;
    }

    static int Replace(int kind, IEnumerable<string> pairs) =>
        pairs.Select(static pair => pair.Split('#')).FirstOrDefault(pair => Number(pair[0]) == kind) is [_, var other] ? Number(other) : kind;

    static string[] RowOf(TableSet tables, int mapId) =>
        tables.ListOf(string.Create(CultureInfo.InvariantCulture, $"Successors{mapId}"));

    static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
