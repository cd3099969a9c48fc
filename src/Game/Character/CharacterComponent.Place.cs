using System.Numerics;
using Engine;

namespace Zell.Character;

partial class CharacterComponent
{
    public virtual Vector3 Position => Transform.Position;

    public virtual Vector3 SeenAt => Position;

    public virtual Vector3 Direction => Transform.Forward;

    public Vector3 RightDir => Transform.Right;

    public Bounds mBound => mBoundCollider.Exists() ? mBoundCollider.Bounds : default;

    public BoxCollider? mBoxBound => mBoundCollider;

    protected BoxCollider? mBoundCollider { get; set; }

    /// <summary>The point of the world where a direction leaves the character's box.</summary>
    public Vector3 BoundTouchPoint(Vector3 dir) =>
        mBoundCollider.Exists()
            ? Position + Vector3.TransformNormal(LocalBoundTouchPoint(dir) + mBoundCollider.Center, Transform.Matrix)
            : Position;

    /// <summary>The same as the character sees it, on the ground.</summary>
    public Vector3 LocalBoundTouchPoint(Vector3 direction)
    {
        if (mBoundCollider.Missing())
            return Vector3.Zero;

        var local = Vector3.Transform(direction, Quaternion.Conjugate(Transform.Rotation)).Normalized();
        var size = mBoundCollider.Size;
        var reach = MathF.Max(size.X, size.Z);
        return new Vector3(Limit(local.X * reach, size.X / 2), 0, Limit(local.Z * reach, size.Z / 2));

        static float Limit(float value, float most) => Math.Clamp(value, -most, most);
    }

    /// <summary>The only way in which a character changes its place.</summary>
    protected virtual void InnerUpdatePosition(Vector3 position) => Transform.Position = position;

    /// <summary>Gives a renderer a flat square of twice the size.</summary>
    public static void _GenQuadMesh(MeshRenderer holder, Vector3 size, string meshName)
    {
        Vertex a = Corner(0, 0), b = Corner(0, 1), c = Corner(1, 1), d = Corner(1, 0);
        holder.Mesh = new Mesh([a, b, c, a, c, d]) { Name = meshName };

        Vertex Corner(int x, int z) => Vertex.Textured(new Vector3((x * 2 - 1) * size.X, 0, (z * 2 - 1) * size.Z), x, 1 - z, Color.White);
    }
}
