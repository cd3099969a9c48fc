using CSV;

namespace Rules;

/// <summary>How much companions bring home from an errand.</summary>
public static class ErrandRules
{
    const int SecondsPerWorth = 40;
    const int PercentPerStar = 10;

    /// <summary>What all that a companion brings is worth, in the values of the errand's row.</summary>
    public static int WorthOf(CSVHeroTask errand, int stars) =>
        errand.iDuration * (100 + PercentPerStar * (stars - 1)) / (100 * SecondsPerWorth);

    /// <summary>How many things he brings: only the dearest, or only the cheapest.</summary>
    public static (int Least, int Most) CountOf(CSVHeroTask errand, int stars)
    {
        var values = errand.iListItemValue.Where(value => value > 0).DefaultIfEmpty(1).ToList();
        return (WorthOf(errand, stars) / values.Max(), WorthOf(errand, stars) / values.Min());
    }
}
