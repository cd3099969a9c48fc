namespace Engine;

/// <summary>Gives a scene without a time of day its own colours of the air, whatever hour the scene before it has left behind.</summary>
[Element("SceneAir")]
public sealed class SceneAir : Component
{
    public Color Sky { get; set; }

    public Color Sides { get; set; }

    public Color Haze { get; set; }

    protected override void OnShown() => Exchange();

    protected override void OnHidden() => Exchange();

    void Exchange()
    {
        var look = SceneLook.Current;
        (look.AmbientSky, Sky) = (Sky, look.AmbientSky);
        (look.AmbientEquator, Sides) = (Sides, look.AmbientEquator);
        (look.FogColor, Haze) = (Haze, look.FogColor);
    }
}
