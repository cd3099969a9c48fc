using Engine;

namespace Zell.AssetLoad;

/// <summary>Asks for any asset and hands it to whoever asked.</summary>
public sealed class AssetLoadReq(string assetPath, Action<Asset?>? act) : IModelLoadRequset(0)
{
    public override string ObjectPath => assetPath;

    public override void OnObjectLoaded(AssetVO? vo) => act?.Invoke(vo?.Asset);
}
