namespace Zell.GameData;

/// <summary>The tabs of the store.</summary>
public static class NetStoreTabs
{
    public const int TabSpecial = 1;
    public const int TabSupply = 2;
    public const int TabMarket = 3;
    public const int TabRecharge = 4;
    public const int TabCompound = 5;
}
