/*
 * Couples the space of a room with its name and the id of its instance, all as the caller gives
 * them.
 */
using Engine;

namespace Zell.Messages;

/// <summary>A room and its space.</summary>
public sealed class NpcRoomData(Bounds roomBounds, string roomName, int roomInstanceId)
{
    public Bounds RoomBounds { get; set; } = roomBounds;

    public string RoomName { get; set; } = roomName;

    public int RoomInstanceId { get; set; } = roomInstanceId;
}
