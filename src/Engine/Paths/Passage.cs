using System.Numerics;

namespace Engine;

/// <summary>What a unit needs on one grid: its attributes, the room around it in cells, and its limits.</summary>
readonly record struct Passage(int Attributes, int Rings, ClimbLimits Limits)
{
    /// <summary>Only the cell under the unit matters.</summary>
    public bool IsPlain { get; } = Rings == 0 && Limits == default;

    public bool CanClimb(Vector3 from, Vector3 to) => CanClimb(to.Y - from.Y, new Vector2(to.X - from.X, to.Z - from.Z).Length());

    public bool CanClimb(float rise, float distance)
    {
        if (Limits == default || MathF.Abs(rise) <= distance * MathF.Tan(Limits.Slope * Rotation.ToRadians))
            return true;

        return rise > 0 ? Limits.Climb <= 0 || rise <= Limits.Climb : Limits.Drop <= 0 || -rise <= Limits.Drop;
    }
}
