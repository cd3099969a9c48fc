namespace Engine;

/// <summary>A state that an animator plays.</summary>
/// <param name="Name">The state's name in the controller; empty before the first one.</param>
/// <param name="Clip">The clip that it plays, or null.</param>
/// <param name="Time">How often the clip has passed: 1 is its first end, 1.5 the middle of its second round.</param>
public readonly record struct AnimatorState(string Name, AnimationClip? Clip, float Time)
{
    public static readonly AnimatorState None = new("", null, 0);

    /// <summary>Seconds that one round takes.</summary>
    public float Length => Clip is { Length: > 0 } clip ? clip.Length : 1;

    /// <summary>How far the clip is, from 0 to 1. A clip that doesn't loop stays at its end.</summary>
    public float Part => Clip is { Loops: true } ? Time - MathF.Floor(Time) : Math.Clamp(Time, 0, 1);

    public AnimatorState After(float seconds) => this with { Time = Time + seconds / Length };

    /// <summary>The row of the clip table that shows the state now.</summary>
    internal float RowIn(ClipTable table, Skeleton skeleton)
    {
        if (Clip.Missing() || Clip.FrameCount == 0)
            return 0;

        return table.Find(skeleton, Clip) + Part * (Clip.FrameCount - 1);
    }
}
