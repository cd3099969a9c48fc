/*
 * Describes one opening of a chest: its place, its length, MapSrl and a kind that the caller must
 * choose, since TOpen isn't worked out from the other values.
 */
using System.Numerics;

namespace Zell.Messages;

/// <summary>A chest that the player is opening.</summary>
public sealed class OpenChestData(Vector3 chestPos, float duration, long mapSrl, OpenChestData.OpenType tOpen)
{
    public enum OpenType
    {
        ResMap = 0,
        SyncMap = 1,
        RobHome = 2,
    }

    public Vector3 ChestPos { get; set; } = chestPos;

    /// <summary>Seconds.</summary>
    public float Duration { get; set; } = duration;

    public long MapSrl { get; set; } = mapSrl;

    public OpenType TOpen { get; set; } = tOpen;
}
