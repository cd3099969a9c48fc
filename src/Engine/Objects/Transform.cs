using System.Numerics;

namespace Engine;

/// <summary>Place, turn and size of a scene object within its parent and in the world. A scale of zero is allowed everywhere.</summary>
public sealed class Transform : Component
{
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    [NotCopied] Matrix4x4 matrix;
    [NotCopied] Quaternion rotation;
    [NotCopied] bool current;

    /// <summary>Raised with each change of place, turn or size, here or above.</summary>
    internal event Action? Moved;

    /// <summary>Grows by one with each change of place, turn or size, here or above.</summary>
    [field: NotCopied]
    public int Version { get; private set; }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;

            localPosition = value;
            Touch();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;

            localRotation = value;
            Touch();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;

            localScale = value;
            Touch();
        }
    }

    /// <summary>The turn within the parent in degrees about x, y and z.</summary>
    public Vector3 LocalAngles
    {
        get => Engine.Rotation.ToEuler(localRotation);
        set => LocalRotation = Engine.Rotation.Euler(value);
    }

    public Vector3 Position
    {
        get => Matrix.Translation;
        set => LocalPosition = Above is { } above ? above.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return rotation;
        }

        set => LocalRotation = Above is { } above ? Quaternion.Conjugate(above.Rotation) * value : value;
    }

    /// <summary>The turn in the world in degrees about x, y and z.</summary>
    public Vector3 Angles
    {
        get => Engine.Rotation.ToEuler(Rotation);
        set => Rotation = Engine.Rotation.Euler(value);
    }

    /// <summary>The size in the world along the object's own axes.</summary>
    public Vector3 Scale
    {
        get
        {
            var m = Matrix;
            return new Vector3(
                new Vector3(m.M11, m.M12, m.M13).Length(),
                new Vector3(m.M21, m.M22, m.M23).Length(),
                new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Takes points of this object to the world.</summary>
    public ref readonly Matrix4x4 Matrix
    {
        get
        {
            Refresh();
            return ref matrix;
        }
    }

    Transform? Above => Object.Parent?.Transform;

    /// <summary>A point of this object in the world.</summary>
    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, Matrix);

    /// <summary>A point of the world as this object sees it; axes of size zero give 0.</summary>
    public Vector3 ToLocal(Vector3 point)
    {
        if (Matrix4x4.Invert(Matrix, out var inverse))
            return Vector3.Transform(point, inverse);

        var turned = Vector3.Transform(point - matrix.Translation, Quaternion.Conjugate(rotation));
        var scale = Scale;
        return new Vector3(Divide(turned.X, scale.X), Divide(turned.Y, scale.Y), Divide(turned.Z, scale.Z));
    }

    /// <summary>Place 0, no turn, and the given size.</summary>
    public void Reset(float scale = 1)
    {
        LocalPosition = Vector3.Zero;
        LocalRotation = Quaternion.Identity;
        LocalScale = new Vector3(scale);
    }

    /// <summary>Turns so that the z axis points at a place.</summary>
    public void LookAt(Vector3 target) => Rotation = Engine.Rotation.Look(target - Position);

    internal void Touch()
    {
        Version++;
        current = false;
        Moved?.Invoke();
        for (var i = 0; i < Object.ChildCount; i++)
            Object[i].Transform.Touch();
    }

    static float Divide(float value, float by) => MathF.Abs(by) > 1e-20f ? value / by : 0;

    void Refresh()
    {
        if (current)
            return;

        var local = Matrix4x4.CreateFromQuaternion(localRotation);
        local.M11 *= localScale.X;
        local.M12 *= localScale.X;
        local.M13 *= localScale.X;
        local.M21 *= localScale.Y;
        local.M22 *= localScale.Y;
        local.M23 *= localScale.Y;
        local.M31 *= localScale.Z;
        local.M32 *= localScale.Z;
        local.M33 *= localScale.Z;
        local.Translation = localPosition;
        if (Above is { } above)
        {
            matrix = local * above.Matrix;
            rotation = above.Rotation * localRotation;
        }
        else
        {
            matrix = local;
            rotation = localRotation;
        }

        current = true;
    }
}
