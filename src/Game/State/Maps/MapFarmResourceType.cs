/*
 * These numbers are compared with iCollectType in the collect point table, so they must match its
 * rows.
 */
namespace Zell.GameData;

/// <summary>The kinds of collect points.</summary>
public static class MapFarmResourceType
{
    public const int CollectTypeItem = 1;
    public const int CollectTypeFruit = 2;
    public const int CollectTypeBox = 3;
    public const int CollectTypeTree = 4;
    public const int CollectTypeMine = 5;
    public const int CollectTypeExchangeNPC = 6;
}
