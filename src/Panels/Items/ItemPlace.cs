using Zell.GameData;

namespace Zell.UI;

/// <summary>A container as requests name it.</summary>
/// <param name="Kind">What kind of container it is.</param>
/// <param name="Part">Which cells of a building are meant.</param>
/// <param name="Box">The serial of the box or building; 0 for what the player has on him.</param>
public readonly record struct ItemPlace(InventoryTypes Kind, ProductionItemTypes Part = ProductionItemTypes.None, long Box = 0);
