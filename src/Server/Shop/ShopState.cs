namespace Server;

/// <summary>What a player has bought, and how far the supply boxes are.</summary>
[Saved("shop")]
public sealed class ShopState
{
    /// <summary>How many of each limited good, by its id.</summary>
    public Dictionary<int, int> Bought { get; set; } = [];

    /// <summary>The day of the players' calendar on which daily goods were last bought.</summary>
    public long Day { get; set; }

    public List<SupplyBox> Boxes { get; set; } = [];

    /// <summary>Orders that wait for their payment: what is paid for, by the order's number.</summary>
    public Dictionary<string, int> Orders { get; set; } = [];
}
