using System.Numerics;

namespace Zell.Messages;

/// <summary>An item on the ground that the player picks up.</summary>
public sealed class PickUpItemData(long itemNetSrl, Vector3 itemPos)
{
    public long ItemNetSrl { get; set; } = itemNetSrl;

    public Vector3 ItemPos { get; set; } = itemPos;
}
