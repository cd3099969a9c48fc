using System.Numerics;
using Zell.Character;

namespace Zell.GameData;

/// <summary>A closed door before which the player stands.</summary>
public sealed class MapSubRoomDoorData(int dId, float radius, Vector3 c) : IGroundFocus
{
    public int DoorId => dId;

    public float Radius => radius;

    public Vector3 Center => c;
}
