namespace Server;

/// <summary>What a player has done of the diary.</summary>
[Saved("diary")]
public sealed class DiaryState
{
    /// <summary>By task, also for chapters that are still shut.</summary>
    public Dictionary<int, int> Counts { get; set; } = [];

    /// <summary>The tasks whose reward was given.</summary>
    public HashSet<int> Paid { get; set; } = [];

    /// <summary>The chapters whose reward was taken.</summary>
    public HashSet<int> Claimed { get; set; } = [];
}
