namespace Zell.GameData;

/// <summary>The boxes that the store gives away from time to time.</summary>
public sealed partial class NetStoreSupplyBox;
