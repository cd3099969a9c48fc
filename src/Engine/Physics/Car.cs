using System.Numerics;

namespace Engine;

/// <summary>Moves a body on the flat by what its wheels do, and stops it at solid things.</summary>
sealed class Car(RigidBody body)
{
    /// <summary>Brakes bite much harder than the same torque drives.</summary>
    const float BrakeGain = 8;

    /// <summary>Units a second at which a car that pushes works itself past what is in its way, and degrees a second by which it turns.</summary>
    const float ScrapeSpeed = 2.5f, ScrapeTurn = 40;

    /// <summary>The part of its width for which a car has to have room where it is wedged.</summary>
    const float Slim = 0.6f;

    /// <summary>Degrees from which the wheels say on which side it shall pass.</summary>
    const float Steered = 4;

    /// <summary>Without that it passes what ends so many units beside it, and looks for that in such steps.</summary>
    const float Shoulder = 2, Probe = 0.4f;

    /// <summary>After so many units of free way it may pass the next thing on the other side.</summary>
    const float Clear = 0.5f;

    readonly List<Collider> found = [];
    readonly Trail trail = new();

    /// <summary>The side on which it is passing something: 1 for the right, -1 for the left, 0 for none.</summary>
    int passing;

    float freeWay;

    public List<Wheel> Wheels { get; } = [];

    /// <summary>Units a second ahead; below 0 when the car rolls back.</summary>
    public float Speed { get; private set; }

    /// <summary>Leaves the car a part of its speed.</summary>
    public void Slow(float rest) => Speed *= rest;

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
        var way = MathF.Sign(Speed);
        if (way == 0)
            return;

        if (Drive(steer, wheelBase, Speed * seconds) || WorkPast(way, steer, wheelBase, seconds))
            trail.Add(body.Transform, way);
        else
            trail.Retrace(body.Transform, way, ScrapeSpeed * seconds);
    }

    bool WorkPast(int way, float steer, float wheelBase, float seconds)
    {
        Speed = 0;
        return Squeeze(steer, wheelBase, ScrapeSpeed * seconds * way)
            || (MathF.Abs(steer) >= Steered && Scrape(way, MathF.Sign(steer), ScrapeTurn, seconds)) || Pass(way, seconds);
    }

    /// <summary>Slides past on one side without turning, as long as it can.</summary>
    bool Pass(int way, float seconds)
    {
        freeWay = 0;
        if (passing == 0)
            passing = FindGap(way);
        if (Scrape(way, passing, 0, seconds) || Scrape(way, passing, ScrapeTurn, seconds) || StepAside(way, passing, seconds))
            return true;

        passing = 0;
        return false;
    }

    /// <summary>A car that is wedged deeper than one step moves aside until its way is free.</summary>
    bool StepAside(int way, int side, float seconds)
    {
        var place = body.Transform;
        var position = place.Position;
        place.Position = position + place.Right * side * ScrapeSpeed * seconds;
        if (side != 0 && !IsBlocked(place.Right * side, isProbe: false) && body.IsHeldUp?.Invoke(-way) != true && HasGround(way, side))
            return true;

        place.Position = position;
        return false;
    }

    /// <summary>At the end that leads, the half on that side is where one drives: otherwise a car would slide into the water.</summary>
    bool HasGround(int end, int side)
    {
        if (body.Collider is not BoxCollider hull)
            return true;

        var place = body.Transform;
        var position = place.Position;
        var size = hull.Size;
        place.Position = position + place.Right * side * size.X / 4;
        hull.Size = size with { X = size.X / 2 };
        var isHeldUp = body.IsHeldUp?.Invoke(end) == true;
        hull.Size = size;
        place.Position = position;
        return !isHeldUp;
    }

    /// <summary>Goes as the wheels point. Answers false where something stops it.</summary>
    bool Drive(float steer, float wheelBase, float distance)
    {
        var place = body.Transform;
        var position = place.Position;
        var rotation = place.Rotation;
        var turn = MathF.Tan(Math.Clamp(steer, -80, 80) * Rotation.ToRadians) * distance / wheelBase;
        place.Rotation = Rotation.Yaw(turn * Rotation.ToDegrees) * rotation;
        place.Position = position + place.Forward * distance;
        if (IsStopped(MathF.Sign(distance), isProbe: false))
        {
            place.Position = position;
            place.Rotation = rotation;
            return false;
        }

        foreach (var wheel in Wheels)
            wheel.Roll(distance);
        freeWay += MathF.Abs(distance);
        if (freeWay > Clear)
            passing = 0;
        return true;
    }

    /// <summary>A car that has swung its side against something gets past that, as long as most of it has room.</summary>
    bool Squeeze(float steer, float wheelBase, float distance)
    {
        if (body.Collider is not BoxCollider hull || !IsBlocked(body.Transform.Forward * MathF.Sign(distance)))
            return false;

        var size = hull.Size;
        hull.Size = size with { X = size.X * Slim };
        var isFree = Drive(steer, wheelBase, distance);
        hull.Size = size;
        return isFree;
    }

    /// <summary>Moves to one side, turning the end that leads by so many degrees a second, and gives way a little where it has to.</summary>
    bool Scrape(int way, int side, float turn, float seconds)
    {
        if (side == 0)
            return false;

        var place = body.Transform;
        var position = place.Position;
        var rotation = place.Rotation;
        var step = ScrapeSpeed * seconds;
        place.Rotation = Rotation.Yaw(turn * seconds * side * way) * rotation;
        for (var yielding = 0f; yielding <= 1; yielding += 0.5f)
        {
            place.Position = position + (place.Right * side - place.Forward * way * yielding) * step;
            if (!IsStopped(way, isProbe: false) && !IsBlocked(place.Right * side, isProbe: false))
                return true;
        }

        place.Position = position;
        place.Rotation = rotation;
        return false;
    }

    /// <summary>The side on which the car would soonest be past what stops it: 1 for the right, -1 for the left, 0 for none.</summary>
    int FindGap(int way)
    {
        var place = body.Transform;
        var position = place.Position;
        var widest = (body.Collider as BoxCollider)?.Size.X / 2 + Shoulder ?? 0;
        var nearest = (Side: 0, Shift: float.MaxValue);
        for (var side = -1; side <= 1; side += 2)
        {
            if (IsBlocked(place.Right * side))
                continue;

            for (var shift = Probe; shift <= widest && shift < nearest.Shift; shift += Probe)
            {
                place.Position = position + place.Right * side * shift + place.Forward * way * Probe;
                if (!IsStopped(way))
                    nearest = (side, shift);
            }

            place.Position = position;
        }

        return nearest.Side;
    }

    bool IsStopped(int way, bool isProbe = true) =>
        body.IsHeldUp?.Invoke(way) == true || IsBlocked(body.Transform.Forward * way, isProbe);

    /// <summary>Something solid lies ahead: not the ground, nor what moves by itself, nor what the car drives away from.</summary>
    bool IsBlocked(Vector3 heading, bool isProbe = true)
    {
        if (body.Collider is not { } hull)
            return false;

        Physics.Current.FindTouching(hull, found, ~(1 << Layers.Terrain));
        foreach (var other in found)
        {
            if (other is not TerrainCollider && !other.Object.IsBelow(body.Object) && other.Object.GetAbove<RigidBody>() is null
                && Vector3.Dot(other.Bounds.Center - hull.Bounds.Center, heading) > 0
                && body.RunsOver?.Invoke(other, isProbe) != true)
                return true;
        }

        return false;
    }
}
