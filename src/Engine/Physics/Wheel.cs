using System.Numerics;

namespace Engine;

/// <summary>A wheel of the body above it: it is given torques and an angle and tells how fast it turns and where it stands.</summary>
[Element("Wheel")]
public sealed class Wheel : Component
{
    [NotCopied] RigidBody? body;
    [NotCopied] Quaternion rest;
    [NotCopied] float spin;

    /// <summary>Drives forward, or back below 0.</summary>
    public float MotorTorque { get; set; }

    public float BrakeTorque { get; set; }

    /// <summary>Degrees to the right.</summary>
    public float SteerAngle { get; set; }

    public float Radius { get; set; } = 0.4f;

    /// <summary>Turns a minute; below 0 when the car rolls back.</summary>
    public float Rpm => (body.Exists() ? body.Car?.Speed ?? 0 : 0) / (MathF.Tau * Radius) * 60;

    /// <summary>The place of the wheel as its body sees it.</summary>
    [field: NotCopied]
    internal Vector3 Place { get; private set; }

    /// <summary>Where the wheel stands in the world, and how it is steered and has rolled.</summary>
    public void GetPose(out Vector3 position, out Quaternion rotation)
    {
        if (body.Missing())
        {
            position = Transform.Position;
            rotation = Transform.Rotation;
            return;
        }

        position = body.Transform.ToWorld(Place);
        rotation = body.Transform.Rotation * Rotation.Yaw(SteerAngle) * rest * Rotation.Euler(spin, 0, 0);
    }

    internal void Roll(float distance) => spin = (spin + distance / Radius * Rotation.ToDegrees) % 360;

    protected override void OnShown()
    {
        body = Object.GetAbove<RigidBody>();
        if (body is null)
            return;

        Place = body.Transform.ToLocal(Transform.Position);
        rest = Quaternion.Conjugate(body.Transform.Rotation) * Transform.Rotation;
        body.Car ??= new Car(body);
        body.Car.Wheels.Add(this);
    }

    protected override void OnHidden() => body?.Car?.Wheels.Remove(this);
}
