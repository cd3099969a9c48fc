namespace Rules;

/// <summary>How long a bench works, and what it costs not to wait.</summary>
public static class BenchRules
{
    /// <summary>The percent of the time that the ablest hero would save.</summary>
    const float MostSaved = 70;
    const float AbilityWeight = 0.003f;

    /// <summary>The percent of the time that a hero of some ability saves.</summary>
    public static float Saving(float ability) => MostSaved - MostSaved / (1 + AbilityWeight * ability);

    /// <summary>The seconds that some pieces take with such a hero's help.</summary>
    public static int TimeFor(int pieces, int secondsEach, float ability) => (int)((1 - 0.01f * Saving(ability)) * secondsEach * pieces);

    /// <summary>Each begun span of so many seconds costs one gold.</summary>
    public static int PriceOf(int seconds, int secondsPerGold) => (int)Math.Ceiling(seconds / (double)Math.Max(1, secondsPerGold));
}
