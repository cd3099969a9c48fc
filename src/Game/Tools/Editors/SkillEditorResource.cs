using Engine;
using Zell.AssetLoad;

/// <summary>Loads assets for a scene that has no main component to do so.</summary>
[Element("SkillEditorResource")]
public sealed class SkillEditorResource : Component
{
    protected override void OnCreated() => ResourceManager.Instance.Init(this);

    protected override void OnFrame() => ResourceManager.Instance.OnUpdate();
}
