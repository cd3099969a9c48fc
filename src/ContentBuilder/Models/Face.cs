using System.Numerics;

namespace ContentBuilder.Models;

/// <summary>A corner of a triangle: its place, the direction that it is lit from, and the bone that it follows.</summary>
record struct Corner(Vector3 Place, Vector3 Normal, int Bone = 0);

/// <summary>A triangle of a shape, clockwise seen from outside.</summary>
sealed class Face(Corner a, Corner b, Corner c, Vector3 normal, Look look, float brightness)
{
    public Corner A { get; set; } = a;

    public Corner B { get; set; } = b;

    public Corner C { get; set; } = c;

    /// <summary>The true direction of the flat triangle, whatever its corners are lit from.</summary>
    public Vector3 Normal { get; set; } = normal;

    public Look Look { get; } = look;

    public float Brightness { get; set; } = brightness;

    public Vector3 Middle => (A.Place + B.Place + C.Place) / 3;

    /// <summary>The same triangle on the other side of the middle plane.</summary>
    public Face Mirrored(Func<int, int> otherBone)
    {
        return new Face(Opposite(A), Opposite(C), Opposite(B), Flip(Normal), Look, Brightness);

        Corner Opposite(Corner corner) => new(Flip(corner.Place), Flip(corner.Normal), otherBone(corner.Bone));

        static Vector3 Flip(Vector3 v) => v with { X = -v.X };
    }
}
