using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>Asks for an asset and knows what to do with it.</summary>
/// <param name="srl">The serial of the unit that waits for the asset; 0 when it is only loaded ahead.</param>
public abstract class IModelLoadRequset(int srl)
{
    public enum State
    {
        None = 0,

        /// <summary>The movements are loaded, or there are none to load.</summary>
        AnimLoaded = 1,

        AnimWaiting = 2,

        ObjLoaded = 3,
    }

    readonly int generation = SceneUnitContainer.Generation;

    public State LoadState { get; set; }

    public int mSceneSrl { get; } = srl;

    /// <summary>The archive's path, a '/' and the asset's name; empty when no asset is asked for.</summary>
    public virtual string ObjectPath => "";

    /// <summary>The path of an archive of movements to load first; empty for none.</summary>
    public virtual string AnimationPath => "";

    public virtual void OnAnimLoaded(AnimationClip[] clips)
    {
    }

    public abstract void OnObjectLoaded(AssetVO? vo);

    /// <summary>Runs when the asset can't be loaded, so that nobody waits for it for ever.</summary>
    public virtual void OnObjectMissing()
    {
    }

    /// <summary>The unit that waits, or null with a warning when it has gone. Units of a later scene have the same serials.</summary>
    protected T? FindRequester<T>(string type) where T : class, IModelUnit
    {
        if (generation != SceneUnitContainer.Generation)
            return null;

        if (SceneUnitContainer.GetUnit(mSceneSrl) is T unit and not EngineObject { IsDestroyed: true })
            return unit;

        MyLog.LogWarning($"{ObjectPath}{type}资源的请求者不存在");
        return null;
    }
}
