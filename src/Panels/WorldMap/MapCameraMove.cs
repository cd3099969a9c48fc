using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Lets the main camera glide some way.</summary>
public sealed class MapCameraMove
{
    const float Speed = 300;
    const float ShortestTime = 0.1f;

    readonly double mfStart = Time.Now;
    readonly float mfDuration;
    readonly Vector3 mStart = Camera.Main?.Transform.Position ?? default;
    readonly Vector3 mDest;

    public MapCameraMove(Vector3 offset)
    {
        mDest = mStart + offset;
        mfDuration = MathF.Max(offset.Length() / Speed, ShortestTime);
    }

    public bool Expired => Time.Now - mfStart > mfDuration;

    public void OnUpdate() =>
        Camera.Main?.Transform.Position = Vector3.Lerp(mStart, mDest, Math.Clamp((float)(Time.Now - mfStart) / mfDuration, 0, 1));
}
