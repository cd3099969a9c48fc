using Zell.Character;

namespace Server;

/// <summary>
/// What stands on a map by turns: of each list one set of things on every visit after the first, so that whoever comes back finds something else.
/// </summary>
/// <param name="lists">The map copy's sCollectRes, such as "163#165,166#166;167#167": the first and the last serial of each set.</param>
/// <param name="state">Counts the visits.</param>
sealed class MapTurns(string lists, FieldMap state)
{
    readonly (int First, int Last)[][] sets =
        [.. lists.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static list => Array.ConvertAll(list.Split(','), ReadSet))];

    /// <summary>The sets that are there on this visit, one of each list.</summary>
    public IEnumerable<(int First, int Last)> Current =>
        state.Visits < 2 ? [] : sets.Select(list => list[(state.Visits - 2) % list.Length]);

    /// <summary>What stands there when the player comes again.</summary>
    public MapTurns Next => new(lists, new FieldMap { Visits = state.Visits + 1 });

    public bool Know(long serial) => Array.Exists(sets, list => Array.Exists(list, set => Holds(set, serial)));

    /// <summary>Whether it is another one's turn.</summary>
    public bool LeaveOut(long serial) => Know(serial) && !Current.Any(set => Holds(set, serial));

    static bool Holds((int First, int Last) set, long serial) => serial >= set.First && serial <= set.Last;

    static (int First, int Last) ReadSet(string text)
    {
        var ends = ConfigText.ToV2(text);
        return ((int)ends.X, (int)ends.Y);
    }
}
