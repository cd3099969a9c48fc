using Engine;

namespace Zell.Scene;

/// <summary>Lets the lamps below its object waver, as the light of a fire does.</summary>
[Element("FireLight")]
public sealed class FireLight : Component
{
    /// <summary>The part of the light that comes and goes, and how fast in three measures that never meet.</summary>
    const float Share = 0.16f, Slow = 2.3f, Quick = 7.1f, Quickest = 17.7f;

    [NotCopied] (Light Lamp, float Full)[] lamps = [];

    protected override void OnCreated() => lamps = [.. Object.GetAllBelow<Light>().Select(lamp => (lamp, lamp.Intensity))];

    protected override void OnFrame()
    {
        // No two fires waver together.
        var time = (float)(Time.Now % 1000) + Transform.Position.X;
        var wave = (MathF.Sin(time * Slow) + MathF.Sin(time * Quick) + MathF.Sin(time * Quickest)) / 3;
        foreach (var (lamp, full) in lamps)
            lamp.Intensity = full * (1 + Share * wave);
    }
}
