/*
 * Converts implicitly to and from Vector3: null becomes the zero vector, and each way back makes a
 * new object.
 */
using System.Numerics;

namespace Game.ServerCore.pb;

public partial class Pos
{
    public static implicit operator Vector3(Pos? pos) => pos is null ? default : new(pos.x, pos.y, pos.z);

    public static implicit operator Pos(Vector3 vector) => new() { x = vector.X, y = vector.Y, z = vector.Z };

    internal void Clear() => x = y = z = 0;
}
