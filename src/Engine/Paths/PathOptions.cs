namespace Engine;

/// <summary>How a path may be found.</summary>
public sealed record PathOptions
{
    public static readonly PathOptions Default = new();

    /// <summary>How many cells away a path may begin when the start is closed.</summary>
    public int EscapeCells { get; init; }

    /// <summary>Leaves out the points that a straight way makes needless.</summary>
    public bool Smoothing { get; init; } = true;

    /// <summary>Lets steps lead past the corner of a closed cell.</summary>
    public bool CornerCutting { get; init; }

    /// <summary>Lets steps lead slantwise.</summary>
    public bool Diagonals { get; init; } = true;

    /// <summary>Goes as near as possible to a goal that can't be reached.</summary>
    public bool NearestReachable { get; init; }

    /// <summary>The ground that a path doesn't leave once it is there; null for all.</summary>
    public Bounds? Within { get; init; }

    /// <summary>Leads across what stands in the way without closing cells, as if it weren't there.</summary>
    public bool IgnoresRoadblock { get; init; }
}
