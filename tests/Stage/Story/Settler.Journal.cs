using System.Globalization;
using Server;

namespace Stage.Story;

/// <summary>His log: what each level has cost him, and how rich he was at its end.</summary>
partial class Settler
{
    Entry begun;
    double gathered;
    int deaths;
    int rows;

    /// <summary>He also tells each deed.</summary>
    public bool IsAloud { get; set; }

    /// <summary>Writes a line whenever a level is done.</summary>
    public void Log(bool isEnd = false)
    {
        var level = Saved<RoleState>().Level;
        if (level == begun.Level && !isEnd)
            return;

        var now = new Entry(level, Saved<PlayTime>().Seconds, Now, gathered, deaths);
        if (begun != default)
        {
            if (rows++ == 0)
                Write("Level", "Minutes of play", "of them gathering", "leapt", "Deaths", "Gold", "Goods' worth");
            var minutes = (now.Played - begun.Played) / 60;
            var gathering = (now.Gathered - begun.Gathered) / 60;
            var leapt = (now.Clock - begun.Clock) / 60.0 - minutes;
            Write(begun.Level, minutes, gathering, leapt, now.Deaths - begun.Deaths, Saved<Purse>().Gold, Wealth);
        }

        begun = now;
    }

    /// <summary>Of all that he wears, carries and has in his crates, in seconds of work.</summary>
    double Wealth => Saved<Belongings>().Worn.Values.Concat(Bags.Pocket.Items).Concat(Bags.ExtraBag.Items)
        .Concat(Crates.SelectMany(crate => crate.deptFunction?.inventory ?? []))
        .Sum(item => item.itemCount * (double)(Tables.Item(item.itemId)?.fItemValue ?? 0));

    void Say(string text)
    {
        if (IsAloud)
        {
            play.Output.WriteLine($"{Saved<PlayTime>().Seconds / 60.0:0.0} min, level {Saved<RoleState>().Level}, "
                + $"{Saved<Purse>().Gold} gold, {Saved<VitalState>().Health} health, {FreeCells}+{Crates.Sum(RoomIn)} cells free: {text}");
        }
    }

    void Write(params object[] row)
    {
        var cells = row.Select(cell => string.Format(CultureInfo.InvariantCulture, "{0:0}", cell));
        play.Output.WriteLine($"| {string.Join(" | ", cells)} |");
    }

    readonly record struct Entry(int Level, double Played, long Clock, double Gathered, int Deaths);
}
