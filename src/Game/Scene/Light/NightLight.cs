using Engine;

namespace Zell.Scene;

/// <summary>Lets the lamps below its object come on with the dusk. By day they cost nothing.</summary>
[Element("NightLight")]
public sealed class NightLight : Component
{
    [NotCopied] (Light Lamp, float Full)[] lamps = [];

    protected override void OnCreated() => lamps = [.. Object.GetAllBelow<Light>().Select(lamp => (lamp, lamp.Intensity))];

    protected override void OnFrame()
    {
        foreach (var (lamp, full) in lamps)
            lamp.Intensity = full * SunLightSwitcher.Darkness;
    }
}
