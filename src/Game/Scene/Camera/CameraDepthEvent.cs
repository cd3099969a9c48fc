using Engine;

namespace Zell.Scene;

/// <summary>Pushes the camera towards the player for a moment.</summary>
public sealed class CameraDepthEvent
{
    const float Rise = 5.425f;
    const float Fall = -5.426f;

    readonly double mfStartTime = Time.Now;
    readonly Curve mDepthCurve;

    /// <param name="start">The distance at which the push begins.</param>
    /// <param name="restore">The distance at which it ends.</param>
    /// <param name="depthDelta">How far the camera comes nearer.</param>
    /// <param name="durations">The seconds to come nearer, to stay and to go back.</param>
    public CameraDepthEvent(float start, float restore, float depthDelta, ReadOnlySpan<float> durations)
    {
        var near = durations[0];
        var back = near + durations[1];
        RestoreDepth = restore;
        Interval = back + durations[2];
        mDepthCurve = new Curve(
            new CurveKey(0, restore, Rise, Rise),
            new CurveKey(near, start - depthDelta),
            new CurveKey(back, start - depthDelta),
            new CurveKey(Interval, restore, Fall, Fall));
    }

    public float Interval { get; }

    public float RestoreDepth { get; }

    public bool IsComplete => Passed > Interval;

    public float CurrentDepth => mDepthCurve.At(Passed);

    float Passed => (float)(Time.Now - mfStartTime);
}
