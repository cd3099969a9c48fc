namespace Server;

/// <summary>The kinds of points where something can be gathered, and the ways to do it.</summary>
static class PointKind
{
    public const int Chest = 3;
    public const int Trader = 6;

    /// <summary>Only a tool does it.</summary>
    public const int ByTool = 1;
}
