namespace Rules;

/// <summary>How well somebody gets on with a lock, out of its difficulty. The panel shows what the server will reckon with.</summary>
public static class LockRule
{
    const int BeginnersLuck = 50;

    /// <summary>What a pick that breaks in a lock has loosened there.</summary>
    const int Loosened = 30;

    /// <param name="mastery">The practice that he has.</param>
    /// <param name="broken">How many of his picks have broken in this lock.</param>
    public static int Grip(int mastery, int broken) => mastery + BeginnersLuck + broken * Loosened;
}
