namespace Engine;

/// <summary>Changes the finished picture of the camera on the same object, as long as it is switched on.</summary>
public abstract class ScreenEffect : Component
{
    double began;

    /// <summary>Seconds of play since the effect was switched on.</summary>
    public float Running => (float)(Time.Now - began);

    protected override void OnShown() => began = Time.Now;
}
