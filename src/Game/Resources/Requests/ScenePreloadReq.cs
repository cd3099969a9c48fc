using Engine;

namespace Zell.AssetLoad;

/// <summary>Opens the archive of a scene ahead.</summary>
public sealed class ScenePreloadReq(string resPath) : CustomLoadRequset(resPath)
{
    public override Dictionary<string, Asset>? CustomObjectPool => null;

    public override void OnObjectLoaded(AssetVO? vo)
    {
    }
}
