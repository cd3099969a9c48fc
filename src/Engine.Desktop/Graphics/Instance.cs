using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>One thing among many with the same mesh, as the shaders take it: 80 bytes.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Instance
{
    /// <summary>Three columns of the matrix that takes corners to the world.</summary>
    public Vector4 X, Y, Z;

    /// <summary>Multiplies the colours of the surface; the fourth number is how much of it is there.</summary>
    public Vector4 Color;

    /// <summary>The row of the pose texture.</summary>
    public float Pose;

    /// <summary>Multiplies the dyed parts; the fourth byte is the layer.</summary>
    public uint Dye;

    /// <summary>Covers the surface, as much as the fourth byte says.</summary>
    public uint Flash;

    /// <summary>Shines along the edges.</summary>
    public uint Outline;

    public void Place(in Matrix4x4 m)
    {
        X = new Vector4(m.M11, m.M21, m.M31, m.M41);
        Y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        Z = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }
}
