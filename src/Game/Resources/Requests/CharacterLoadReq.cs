/*
 * Loads a model with its animation clips, either ahead, when the serial is 0, or for a waiting
 * unit. OnAnimLoaded has to come before OnObjectLoaded, which binds the clips it kept and hands an
 * instance to the unit through OnInformRequester. Derived requests override that last method to
 * deliver the model differently.
 */
using Engine;
using Zell.Scene;

namespace Zell.AssetLoad;

/// <summary>Asks for the model of a character and its movements.</summary>
public class CharacterLoadReq(string modelPath, string animPath, int srl) : IModelLoadRequset(srl)
{
    protected AnimationClip[]? mClips { get; private set; }

    public override string ObjectPath => modelPath;

    public override string AnimationPath => animPath;

    public override void OnAnimLoaded(AnimationClip[] clips) => mClips = clips;

    public override void OnObjectLoaded(AssetVO? vo)
    {
        if (vo is null)
            return;

        if (mSceneSrl == 0)
        {
            vo.SetClip(mClips, animPath);
            vo.Preloader();
        }
        else if (FindRequester<IModelUnit>(nameof(CharacterLoadReq)) is { } unit)
        {
            var instance = vo.InstanceGO();
            // Without clips of its own the request passes on those that the asset already holds.
            if (mClips is null)
                mClips = vo.Clips;
            else
                vo.SetClip(mClips, animPath);
            OnInformRequester(unit, instance);
        }
    }

    /// <summary>The unit gets nothing, and shows what it has in place of a model.</summary>
    public override void OnObjectMissing()
    {
        if (mSceneSrl != 0 && FindRequester<IModelUnit>(nameof(CharacterLoadReq)) is { } unit)
            OnInformRequester(unit, null);
    }

    /// <summary>
    /// The template is null when the model is missing, so overrides have to cope with that.
    /// </summary>
    protected virtual void OnInformRequester(IModelUnit unit, SceneObject? template) => unit.OnModelLoaded(template, mClips, ObjectPath);
}
