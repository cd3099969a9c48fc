namespace Engine;

/// <summary>What became of a path request. Everything but <see cref="Complete"/> is a failure.</summary>
public enum PathStatus
{
    Complete,

    /// <summary>The search gave up; the path leads part of the way.</summary>
    CompletePartial,
    Failed,
    Decayed,
    StartOutsideGrid,
    EndOutsideGrid,
    NoRouteExists,
    DestinationBlocked,
}
