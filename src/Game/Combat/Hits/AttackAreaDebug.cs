using System.Numerics;
using Engine;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Holds the outline of an attack's area for a while, for tools to draw.</summary>
public abstract class AttackAreaDebug : Component
{
    double startTime = Time.Now;

    /// <summary>Seconds.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>How far the area begins from its bullet, in the world.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Goes to where a unit's bullet would be.</summary>
    public void Sync(ISceneUnit caster, float rotation, float[] bulletOffset, List<float> shapeOffset)
    {
        var facing = Rotation.Look(caster.Direction.Normalized());
        Offset = shapeOffset is [var x, var y, var z] ? new(x, y, z) : default;
        Transform.Position = caster.Position + Vector3.Transform(ConfigText.ToVec3(bulletOffset), facing) + Offset;
        Transform.Rotation = facing * Rotation.Yaw(rotation);
        startTime = Time.Now;
    }

    public abstract void Initialize(List<float> sizes);

    protected override void OnFrame()
    {
        if (Time.Now - startTime >= Duration)
            Object.Destroy();
    }

    /// <summary>Four points of the ground as the area sees them and the four above them, in the world.</summary>
    protected Vector3[] Raise(float height, params Vector3[] ground) =>
        [.. ground.Concat(ground.Select(point => point with { Y = height })).Select(Transform.ToWorld)];
}

public sealed class AttackAreaDebugCircle : AttackAreaDebug
{
    public float Radius { get; private set; }

    public float Height { get; private set; }

    /// <summary>The ends of two diameters, below and above.</summary>
    public Vector3[] Points { get; private set; } = [];

    public override void Initialize(List<float> sizes)
    {
        Radius = sizes[0];
        Height = sizes[1];
        Points = Raise(Height, new(-Radius, 0, 0), new(Radius, 0, 0), new(0, 0, -Radius), new(0, 0, Radius));
    }
}

public sealed class AttackAreaDebugRect : AttackAreaDebug
{
    public float Length { get; private set; }

    public float Width { get; private set; }

    public float Height { get; private set; }

    /// <summary>The corners, below and above.</summary>
    public Vector3[] Points { get; private set; } = [];

    public override void Initialize(List<float> sizes)
    {
        Length = sizes[0];
        Width = sizes[1];
        Height = sizes[2];
        Points = Raise(Height, new(-Width / 2, 0, 0), new(Width / 2, 0, 0), new(-Width / 2, 0, Length), new(Width / 2, 0, Length));
    }
}

public sealed class AttackAreaDebugSector : AttackAreaDebug
{
    public float Radius { get; private set; }

    public float Angle { get; private set; }

    public float Height { get; private set; }

    public override void Initialize(List<float> sizes)
    {
        Radius = sizes[0];
        Angle = sizes[1];
        Height = sizes[2];
    }
}

public sealed class AttackAreaDebugSphere : AttackAreaDebug
{
    public float Radius { get; private set; }

    public override void Initialize(List<float> sizes) => Radius = sizes[0];
}
