namespace Zell.GameData;

/// <summary>The boxes that the store gives away from time to time.</summary>
// The rest is not built yet.
public sealed partial class NetStoreSupplyBox
{
    public List<DepotSuppyBoxInfo> lBox { get; } = [];
}

/// <summary>One of the boxes.</summary>
public sealed partial class DepotSuppyBoxInfo
{
    /// <summary>0 while it is closed.</summary>
    public int BoxState { get; set; }

    /// <summary>Seconds until it opens for nothing.</summary>
    public int TimeLeft { get; set; }
}
