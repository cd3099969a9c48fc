using Zell.Character;

namespace Server;

/// <summary>
/// What stands on a map by turns: of each list one set of things on every visit after the first, so that whoever comes back finds something else.
/// </summary>
/// <param name="lists">The map copy's sCollectRes, such as "163#165,166#166;167#167": the first and the last serial of each set.</param>
/// <param name="state">Counts the visits, and knows whose turn it is.</param>
sealed class MapTurns(string lists, FieldMap state)
{
    readonly (int First, int Last)[][] sets =
        [.. lists.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static list => Array.ConvertAll(list.Split(','), ReadSet))];

    /// <summary>The sets that are there on this visit, one of each list.</summary>
    public IEnumerable<(int First, int Last)> Current => state.Visits < 2
        ? []
        : sets.Select(list => InOrder(list, state.Visits).OrderBy(set => !state.Turns.Contains(set.First)).First());

    /// <summary>What stands there when the player comes again.</summary>
    /// <param name="lastMet">When he has last met the like of a serial, wherever that was: the greater, the later.</param>
    public MapTurns Next(Func<int, int> lastMet)
    {
        var visits = state.Visits + 1;
        return new(lists, new FieldMap { Visits = visits, Turns = Choose(visits, lastMet) });
    }

    /// <summary>The first serials of the sets whose turn it is: of those that the player hasn't met for longest the next.</summary>
    public List<int> Choose(int visits, Func<int, int> lastMet) =>
        visits < 2 ? [] : [.. sets.Select(list => InOrder(list, visits).MinBy(set => lastMet(set.First)).First)];

    public bool Know(long serial) => Array.Exists(sets, list => Array.Exists(list, set => Holds(set, serial)));

    /// <summary>Whether it is another one's turn.</summary>
    public bool LeaveOut(long serial) => Know(serial) && !Current.Any(set => Holds(set, serial));

    /// <summary>Begins with the one after that of the last visit.</summary>
    static IEnumerable<(int First, int Last)> InOrder((int First, int Last)[] list, int visits) =>
        Enumerable.Range(visits - 2, list.Length).Select(number => list[number % list.Length]);

    static bool Holds((int First, int Last) set, long serial) => serial >= set.First && serial <= set.Last;

    static (int First, int Last) ReadSet(string text)
    {
        var ends = ConfigText.ToV2(text);
        return ((int)ends.X, (int)ends.Y);
    }
}
