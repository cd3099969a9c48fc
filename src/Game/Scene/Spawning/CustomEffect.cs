using Engine;

namespace Zell.Scene;

/// <summary>An effect that stands in the scene as a unit, and removes itself when its time is up.</summary>
[Element("CustomEffect")]
public sealed class CustomEffect : FixedUnit
{
    /// <summary>Seconds left.</summary>
    float mfDuration = 1;

    public void Init(float duration) => mfDuration = duration;

    protected override void OnFrame()
    {
        if ((mfDuration -= Time.Delta) < 0)
            DestroySelf();
    }
}
