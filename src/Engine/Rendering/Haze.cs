namespace Engine;

/// <summary>Makes the air of a scene thicker or clearer than it usually is.</summary>
[Element("Haze")]
public sealed class Haze : Component
{
    (float Start, float End) usual;

    /// <inheritdoc cref="SceneLook.FogStart"/>
    public float From { get; set; }

    /// <inheritdoc cref="SceneLook.FogEnd"/>
    public float To { get; set; } = 64;

    protected override void OnShown()
    {
        var look = SceneLook.Current;
        usual = (look.FogStart, look.FogEnd);
        look.FogStart = From;
        look.FogEnd = To;
    }

    protected override void OnHidden() => (SceneLook.Current.FogStart, SceneLook.Current.FogEnd) = usual;
}
