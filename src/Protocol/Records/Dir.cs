/*
 * Converts implicitly to and from Vector3: null becomes the zero vector, and each way back makes a
 * new object.
 */
using System.Numerics;

namespace Game.ServerCore.pb;

public partial class Dir
{
    public static implicit operator Vector3(Dir? dir) => dir is null ? default : new(dir.x, dir.y, dir.z);

    public static implicit operator Dir(Vector3 vector) => new() { x = vector.X, y = vector.Y, z = vector.Z };

    internal void Clear() => x = y = z = 0;
}
