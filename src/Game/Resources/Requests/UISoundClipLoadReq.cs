using Engine;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>Asks for a sound of the interface and plays it, unless somebody wants to do that.</summary>
public sealed class UISoundClipLoadReq(string resPath, UISoundClipLoadReq.IUISoundLoadCB? callback, int srl) : IModelLoadRequset(srl)
{
    public override string ObjectPath => resPath;

    public override void OnObjectLoaded(AssetVO? vo)
    {
        if (mSceneSrl <= 0)
            return;

        if (vo?.Asset is not SoundClip clip)
            MyLog.LogWarning($"{ObjectPath}资源不存在");
        else if (callback is null)
            World.Current.Get<SoundList>().PlayOnce(clip);
        else
            callback.OnLoaded(clip);
    }

    /// <summary>Plays a loaded sound in its own way.</summary>
    public interface IUISoundLoadCB
    {
        void OnLoaded(SoundClip clip);
    }
}
