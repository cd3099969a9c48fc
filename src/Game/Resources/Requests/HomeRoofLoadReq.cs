using Engine;
using Zell.Scene;

namespace Zell.AssetLoad;

/// <summary>Asks for the roof that all buildings at home share.</summary>
public sealed class HomeRoofLoadReq(string resPath) : IModelLoadRequset(0)
{
    public override string ObjectPath => resPath;

    public override void OnObjectLoaded(AssetVO? vo)
    {
        HomeSceneContainer.RoofTemplate = vo?.Asset as Template;
        HomeSceneContainer.RefreshRoofModels();
    }
}
