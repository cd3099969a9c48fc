/*
 * Carries the ItemSrl and position of the clicked item with its EquipPos and InMapSrl; both Srl
 * values are long and may not fit an int.
 */
using System.Numerics;

namespace Zell.Messages;

/// <summary>The item slot that was clicked.</summary>
public sealed class UIItemClickData(long itemSrl, Vector3 itemPosition, int equipPos, long inMapSrl)
{
    public long ItemSrl { get; set; } = itemSrl;

    public Vector3 ItemPosition { get; set; } = itemPosition;

    public int EquipPos { get; set; } = equipPos;

    public long InMapSrl { get; set; } = inMapSrl;
}
