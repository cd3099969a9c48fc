/*
 * Turns one row of shake data into a sideways and an upward offset that swing out from zero and
 * back once per interval. The owner reads both offsets, then calls OnUpdate, which moves the start
 * of the wave on, and drops the shake once IsCompelte holds.
 */
using CSV;
using Engine;

namespace Zell.Scene;

/// <summary>Waves that shake the camera sideways and up.</summary>
public sealed class CameraShake
{
    const double Ahead = 0.033;
    const float Rise = 5.425f;
    const float Fall = -5.426f;
    const float Weakest = 0.01f;

    readonly Curve? mHorizonCurve;
    readonly Curve? mVerticalCurve;
    double mfShakeIntervalStartTime = Time.Now - Ahead;
    int mShakedCount;

    public CameraShake(CSVEvtCameraShake data)
    {
        Data = data;
        mHorizonCurve = Wave(data, 0);
        mVerticalCurve = Wave(data, 1);
    }

    public CSVEvtCameraShake Data { get; }

    /// <summary>
    /// The count has to exceed iShakeCount, so a row with 2 is complete after its third interval.
    /// </summary>
    public bool IsCompelte => mShakedCount > Data.iShakeCount;

    public float HorizonOffset => mHorizonCurve?.At(Passed) ?? 0;

    public float VerticalOffset => mVerticalCurve?.At(Passed) ?? 0;

    float Passed => (float)(Time.Now - mfShakeIntervalStartTime);

    /// <summary>Whether a row shakes the camera at all.</summary>
    public static bool IsFelt(CSVEvtCameraShake data) => Strength(data, 0) != 0 || Strength(data, 1) != 0;

    public void OnUpdate()
    {
        if (Time.Now < mfShakeIntervalStartTime + Data.fInterval)
            return;

        // Adding the interval, instead of taking the present time, carries what has run over into
        // the next wave.
        mfShakeIntervalStartTime += Data.fInterval;
        mShakedCount++;
    }

    /// <summary>
    /// An axis that the array lacks, or whose strength is within 0.01 of zero, counts as 0 and gets
    /// no curve.
    /// </summary>
    static float Strength(CSVEvtCameraShake data, int axis) =>
        data.fArrShakeStrength.Length > axis && MathF.Abs(data.fArrShakeStrength[axis]) > Weakest ? data.fArrShakeStrength[axis] : 0;

    static Curve? Wave(CSVEvtCameraShake data, int axis) => Strength(data, axis) is not 0 and var strength
        ? new Curve(new CurveKey(0, 0, Rise, Rise), new CurveKey(data.fInterval / 2, strength), new CurveKey(data.fInterval, 0, Fall, Fall))
        : null;
}
