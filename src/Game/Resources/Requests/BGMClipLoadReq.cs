using Engine;

namespace Zell.AssetLoad;

/// <summary>Asks for a piece of music.</summary>
public sealed class BGMClipLoadReq(string resPath, BGMClipLoadReq.IBGMSoundLoadCB? callback) : IModelLoadRequset(0)
{
    public override string ObjectPath => resPath;

    public override void OnObjectLoaded(AssetVO? vo) => callback?.OnLoaded(ObjectPath, vo?.Asset as SoundClip);

    /// <summary>Takes a loaded piece of music; null when the path leads to something else.</summary>
    public interface IBGMSoundLoadCB
    {
        void OnLoaded(string path, SoundClip? asset);
    }
}
