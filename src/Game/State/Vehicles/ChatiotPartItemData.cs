namespace Zell.GameData;

/// <summary>A part that could be fitted, and where it lies.</summary>
/// <param name="Item">The part.</param>
/// <param name="InventoryType">The kind of its container.</param>
/// <param name="SrcSrl">The serial of the box at home; 0 for a bag.</param>
public sealed record ChatiotPartItemData(NetItem Item, InventoryTypes InventoryType, long SrcSrl);
