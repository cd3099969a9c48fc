using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner of a mesh as the drawing device takes it: 32 bytes.</summary>
/// <param name="Position">The place in the model.</param>
/// <param name="Normal">The direction in which the surface looks.</param>
/// <param name="Color">Red, green, blue, and how much sky light reaches the corner; red lowest.</param>
/// <param name="Surface">The number of the bone, glow, dye or sway, and gloss; the bone lowest.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct Vertex(Vector3 Position, Vector3 Normal, uint Color, uint Surface)
{
    public int Bone => (int)(Surface & 255);

    /// <summary>A corner of a flat picture, which has a place in the texture, from the upper left, instead of a direction.</summary>
    public static Vertex Textured(Vector3 position, float u, float v, Color color) =>
        new(position, new Vector3(u, v, 0), color.ToBytes(), 0);
}
