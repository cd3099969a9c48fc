using Engine;

namespace Zell.Scene;

/// <summary>Lets a part of a model smoke, steam or throw sparks for as long as it is shown.</summary>
[Element("EffectSpot")]
public sealed class EffectSpot : Component
{
    public Template? Effect { get; set; }

    protected override void OnStarted() => Effect?.Instantiate(Object);
}
