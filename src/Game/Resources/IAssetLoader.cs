using Engine;

namespace Zell.AssetLoad;

/// <summary>Serves load requests one after the other.</summary>
public interface IAssetLoader
{
    /// <summary>Requests that wait.</summary>
    int CurReqCount { get; }

    /// <summary>Requests that are being served.</summary>
    int CurProgressReqCount { get; }

    /// <summary>Takes a request. One whose asset is there already is completed before the call returns.</summary>
    void LoadInstance(IModelLoadRequset request);

    /// <summary>Names the component on which the loading runs.</summary>
    void Initialize(Component owner);

    void OnUpdate();

    void CleanUp();

    Material? GetDetailMat(string path);

    AssetVO? GetAssetVo(string path);
}
