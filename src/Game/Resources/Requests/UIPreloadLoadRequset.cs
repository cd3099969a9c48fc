namespace Zell.AssetLoad;

/// <summary>Loads a template of the interface ahead.</summary>
public sealed class UIPreloadLoadRequset(string? uiPath) : IModelLoadRequset(0)
{
    public override void OnObjectLoaded(AssetVO? vo)
    {
        if (!string.IsNullOrEmpty(uiPath))
            ResourceManager.Instance.UIAsset?.GetUIPrefab(uiPath);
    }
}
