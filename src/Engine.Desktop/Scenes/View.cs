using System.Numerics;

namespace Engine.Desktop;

/// <summary>What a camera or the sun sees: a matrix from the world to the picture and the six sides that bound the view.</summary>
sealed class View
{
    readonly Vector4[] sides = new Vector4[6];

    public Matrix4x4 Matrix { get; private set; }

    public Vector3 Eye { get; private set; }

    public Vector3 Ahead { get; private set; }

    public Vector3 Right { get; private set; }

    public Vector3 Up { get; private set; }

    /// <summary>The layers that are seen.</summary>
    public int Mask { get; private set; }

    /// <summary>How large a thing of size 1 at distance 1 is in the picture, whose height is 1; 0 without perspective.</summary>
    public float Zoom { get; private set; }

    /// <summary>Shows only solid things, in their simple shapes and without lamps.</summary>
    public bool IsPlain { get; private set; }

    public void Set(Camera camera, bool upsideDown)
    {
        var seen = camera.View;
        var projection = camera.Projection;
        // Flat views show a few things at close quarters, which never look small there.
        var zoom = camera.IsOrthographic ? float.PositiveInfinity : projection.M22 / 2;
        Set(seen * (upsideDown ? projection * Matrix4x4.CreateScale(1, -1, 1) : projection), camera.Mask);
        Eye = camera.Transform.Position;
        Zoom = zoom;
        IsPlain = camera.ReplacementShader.Length > 0;
        Right = new Vector3(seen.M11, seen.M21, seen.M31);
        Up = new Vector3(seen.M12, seen.M22, seen.M32);
        Ahead = new Vector3(seen.M13, seen.M23, seen.M33);
    }

    public void Set(in Matrix4x4 matrix, int mask)
    {
        Matrix = matrix;
        Mask = mask;
        var m = Matrix4x4.Transpose(matrix);
        Vector4 x = Row(m.M11, m.M12, m.M13, m.M14), y = Row(m.M21, m.M22, m.M23, m.M24);
        Vector4 z = Row(m.M31, m.M32, m.M33, m.M34), w = Row(m.M41, m.M42, m.M43, m.M44);
        sides[0] = Side(w + x);
        sides[1] = Side(w - x);
        sides[2] = Side(w + y);
        sides[3] = Side(w - y);
        sides[4] = Side(w + z);
        sides[5] = Side(w - z);
    }

    public bool Sees(Vector3 center, float radius)
    {
        var point = new Vector4(center, 1);
        foreach (var side in sides)
        {
            if (Vector4.Dot(side, point) < -radius)
                return false;
        }

        return true;
    }

    /// <summary>Asks the thing's box as well as its ball: flat ground is seldom where its ball is.</summary>
    public bool Sees(RenderItem item)
    {
        var point = new Vector4(item.Center, 1);
        foreach (var side in sides)
        {
            if (Vector4.Dot(side, point) < -MathF.Min(item.Radius, Vector3.Dot(Vector3.Abs(side.AsVector3()), item.Extents)))
                return false;
        }

        return true;
    }

    static Vector4 Row(float x, float y, float z, float w) => new(x, y, z, w);

    static Vector4 Side(Vector4 side) => side / new Vector3(side.X, side.Y, side.Z).Length();
}
