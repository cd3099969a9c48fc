namespace Server;

/// <summary>What a player has taken of the activities.</summary>
[Saved("activities")]
public sealed class ActivityState
{
    public List<int> FirstDaysSigned { get; set; } = [];

    public List<int> ThanksTaken { get; set; } = [];

    public bool HasOpeningGift { get; set; }

    public int CardId { get; set; }

    /// <summary>The first day on which the month card no longer runs, and the last on which it was used.</summary>
    public long CardEnd { get; set; }

    public long CardUsed { get; set; }

    public RoundState Round { get; set; } = new();
}

/// <summary>The part of the activities that begins anew with each round.</summary>
public sealed class RoundState
{
    public long Number { get; set; }

    public int DaysPlayed { get; set; }

    public List<int> DaysSigned { get; set; } = [];

    /// <summary>The awards for so many signed days that are taken.</summary>
    public List<int> ChainTaken { get; set; } = [];

    public List<int> FestivalSigned { get; set; } = [];

    /// <summary>Coupons for which gold comes back, also from earlier rounds in which he hasn't taken it.</summary>
    public int Coupons { get; set; }

    public bool HasRebate { get; set; }

    /// <summary>How far today's tasks of the puzzle are, by their ids.</summary>
    public Dictionary<int, int> Tasks { get; set; } = [];

    public int PiecesEarned { get; set; }

    public int PiecesTurned { get; set; }

    public List<int> PuzzleTaken { get; set; } = [];

    public int Draws { get; set; }

    public List<int> DrawBoxesTaken { get; set; } = [];
}
