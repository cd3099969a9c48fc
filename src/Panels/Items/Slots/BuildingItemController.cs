namespace Zell.UI;

/// <summary>A slot of a bench, a vehicle, a kennel or something that is being built.</summary>
public abstract class BuildingItemController : ItemController
{
    public long BuildSrl { get; set; }

    /// <summary>The building stands in the player's own home.</summary>
    internal bool IsMine => Buildings.IsMine(BuildSrl);
}
