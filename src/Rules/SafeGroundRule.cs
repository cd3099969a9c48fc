namespace Rules;

/// <summary>Nobody is struck on safe ground, unless he has struck another player himself a moment ago.</summary>
public static class SafeGroundRule
{
    /// <summary>Seconds after a blow against another player for which safe ground doesn't shelter who struck it.</summary>
    public const int Exposure = 10;
}
