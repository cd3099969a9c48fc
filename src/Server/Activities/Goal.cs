using Zell.Character;

namespace Server;

/// <summary>What an achievement or a task of the puzzle counts, and up to what.</summary>
/// <param name="Targets">The items, points or monsters that count, for the kinds that name any.</param>
readonly record struct Goal(int Kind, int[] Targets, int Count)
{
    public const int Level = 1;

    /// <param name="text">"20", or with targets "101:102#20".</param>
    public static Goal Read(int kind, string text)
    {
        var parts = text.Split('#');
        return new Goal(kind, parts.Length > 1 ? [.. parts[0].Split(':').Select(Numbers.IntOrZero)] : [], Numbers.IntOrZero(parts[^1]));
    }

    /// <summary>The count after a deed.</summary>
    public int After(Deed deed, int count) => (Kind, deed) switch
    {
        (Level, LevelReached reached) => reached.Level,
        (2, Made made) when Targets.Contains(made.ItemId) => count + made.Count,
        (3, Gathered gathered) when Targets.Contains(gathered.PointId) => count + 1,
        (4, Killed killed) when Targets.Contains(killed.MonsterId) => count + 1,
        (5, WaveSurvived or WeirWaveHeld) or (7, Killed { MonsterId: 0 }) or (8, Destroyed) or (9, Defended) => count + 1,
        (6, Contributed given) => count + given.Points,
        (10, Produced produced) when Targets.Contains(produced.ItemId) => count + produced.Count,
        (11, CouponsSpent spent) => count + spent.Coupons,
        (12, TurnedUp today) => today.DaysInARow,
        (13, GoldSpent spent) => count + (int)Math.Min(spent.Gold, int.MaxValue - count),
        _ => count,
    };
}
