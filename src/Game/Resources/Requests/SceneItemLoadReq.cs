using Zell.Scene;

namespace Zell.AssetLoad;

/// <summary>Asks for the model of a thing that stands in the scene.</summary>
public sealed class SceneItemLoadReq(string resPath, int srl) : IModelLoadRequset(srl)
{
    public override string ObjectPath => resPath;

    public override void OnObjectLoaded(AssetVO? vo)
    {
        if (mSceneSrl == 0)
            vo?.Preloader();
        else if (FindRequester<IModelUnit>(nameof(SceneItemLoadReq)) is { } unit)
            unit.OnModelLoaded(vo?.InstanceGO(), null, ObjectPath);
    }
}
