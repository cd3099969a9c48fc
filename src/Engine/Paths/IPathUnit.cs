namespace Engine;

/// <summary>What the grid wants to know of somebody who walks on it.</summary>
public interface IPathUnit
{
    float Radius { get; }

    /// <summary>Bits that let the unit pass cells closed to others; see <see cref="PathGrid.IsWalkable"/>.</summary>
    int Attributes { get; }

    ClimbLimits Limits { get; }
}

/// <summary>
/// How steep ground may be for a unit. What is steeper still counts as a step up or down of a certain height. Zeros set no limit.
/// </summary>
/// <param name="Slope">The steepest slope in degrees.</param>
/// <param name="Climb">The highest step up.</param>
/// <param name="Drop">The highest step down.</param>
public readonly record struct ClimbLimits(float Slope, float Climb, float Drop);

/// <summary>A walker of a size, with attributes and limits.</summary>
public sealed record PathUnit(float Radius, int Attributes = 0, ClimbLimits Limits = default) : IPathUnit;
