using Engine;

namespace Zell.UI;

/// <summary>Puts the daylight out while a panel shows a model in a light of its own.</summary>
public sealed class PanelLights
{
    readonly List<Light> dark = [];

    /// <summary>Leaves the first directional light of the interface on, and no other; anew whenever a model comes or goes.</summary>
    public void SwitchModelDirectLight()
    {
        Restore();
        var lights = World.Current.Get<RenderList>().Lights.Where(light => light.Kind == LightKind.Directional).ToList();
        dark.AddRange(lights.Where(light => light.Object.Layer == Layers.UI).Skip(1));
        dark.AddRange(lights.Where(light => light.Object.Layer == Layers.Default));
        foreach (var light in dark)
            light.Enabled = false;
    }

    public void Restore()
    {
        foreach (var light in dark)
            light.OrNull()?.Enabled = true;
        dark.Clear();
    }
}
