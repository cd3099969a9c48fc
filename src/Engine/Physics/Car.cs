using System.Numerics;

namespace Engine;

/// <summary>Moves a body on the flat by what its wheels do, and stops it at solid things.</summary>
sealed class Car(RigidBody body)
{
    /// <summary>Brakes bite much harder than the same torque drives.</summary>
    const float BrakeGain = 8;

    readonly List<Collider> found = [];

    public List<Wheel> Wheels { get; } = [];

    /// <summary>Units a second ahead; below 0 when the car rolls back.</summary>
    public float Speed { get; private set; }

    public void Step(float seconds)
    {
        if (body.IsKinematic || Wheels.Count == 0)
            return;

        float drive = 0, brake = 0, steer = 0, front = 0, back = 0;
        foreach (var wheel in Wheels)
        {
            drive += wheel.MotorTorque / wheel.Radius;
            brake += wheel.BrakeTorque / wheel.Radius * BrakeGain;
            front = MathF.Max(front, wheel.Place.Z);
            back = MathF.Min(back, wheel.Place.Z);
            if (MathF.Abs(wheel.SteerAngle) > MathF.Abs(steer))
                steer = wheel.SteerAngle;
        }

        var mass = MathF.Max(body.Mass, 1e-3f);
        Speed += (drive / mass - Speed * body.Drag) * seconds;
        Speed -= MathF.CopySign(MathF.Min(MathF.Abs(Speed), brake / mass * seconds), Speed);
        Move(steer, MathF.Max(front - back, 1), seconds);
        body.Velocity = body.Transform.Forward * Speed;
    }

    void Move(float steer, float wheelBase, float seconds)
    {
        var distance = Speed * seconds;
        if (distance == 0)
            return;

        var place = body.Transform;
        var position = place.Position;
        var rotation = place.Rotation;
        var turn = MathF.Tan(Math.Clamp(steer, -80, 80) * Rotation.ToRadians) * distance / wheelBase;
        place.Rotation = Rotation.Yaw(turn * Rotation.ToDegrees) * rotation;
        place.Position = position + place.Forward * distance;
        if (body.IsHeldUp?.Invoke(MathF.Sign(distance)) == true || IsBlocked(place.Forward * MathF.Sign(distance)))
        {
            place.Position = position;
            place.Rotation = rotation;
            Speed = 0;
            return;
        }

        foreach (var wheel in Wheels)
            wheel.Roll(distance);
    }

    /// <summary>Something solid lies ahead: not the ground, nor what moves by itself, nor what the car drives away from.</summary>
    bool IsBlocked(Vector3 heading)
    {
        if (body.Collider is not { } hull)
            return false;

        Physics.Current.FindTouching(hull, found, ~(1 << Layers.Terrain));
        foreach (var other in found)
        {
            if (other is not TerrainCollider && !other.Object.IsBelow(body.Object) && other.Object.GetAbove<RigidBody>() is null
                && Vector3.Dot(other.Bounds.Center - hull.Bounds.Center, heading) > 0)
                return true;
        }

        return false;
    }
}
