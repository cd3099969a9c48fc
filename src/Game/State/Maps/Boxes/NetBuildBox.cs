/*
 * Refills a building's box from a full list, emptying it first so that no old stacks remain.
 */
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>What a building holds.</summary>
public sealed class NetBuildBox(int maxCount) : NetInvenBox(maxCount)
{
    public void Reset(List<ProtoInventoryItem> items)
    {
        Clear();
        InitItems(items);
    }
}
