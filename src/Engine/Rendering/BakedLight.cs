namespace Engine;

/// <summary>Gives the scene the lightmaps that were baked with it.</summary>
[Element("BakedLight")]
[StepOrder(-900)]
public sealed class BakedLight : Component
{
    public Texture[] Maps { get; set; } = [];

    protected override void OnCreated() => Lightmaps.Current.All = Maps;

    protected override void OnDestroyed() => Lightmaps.Current.All = [];
}
