namespace Zell.GameData;

/// <summary>What the store sells to a role.</summary>
public sealed partial class NetStoreData(int roleType)
{
    public int RoleType { get; } = roleType;

    /// <summary>The tab with which the store opens.</summary>
    public int StoreTabType { get; set; }

    /// <summary>The tab within it; 0 for none.</summary>
    public int StoreSubTabType { get; set; }

    /// <summary>Something new waits among the store's offers.</summary>
    public bool IsShowStoreSubTypeActivityRedSign { get; set; }

    /// <summary>How many of the two answers have come that the store waits for.</summary>
    public int IsAllRefreshAtPanelAwake { get; set; }
}
