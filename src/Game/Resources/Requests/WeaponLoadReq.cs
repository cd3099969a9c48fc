/*
 * Gathers a weapon's clips and model for one character: OnAnimLoaded only stores the clips, and
 * OnObjectLoaded passes them on with a new instance, so clips that haven't arrived by then go out
 * as null.
 */
using Engine;
using Zell.Character;

namespace Zell.AssetLoad;

/// <summary>Asks for the weapon that a character holds.</summary>
public sealed class WeaponLoadReq(string resPath, string animPath, int srl, object? param = null) : IModelLoadRequset(srl)
{
    AnimationClip[]? mClips;

    public override string ObjectPath => resPath;

    public override string AnimationPath => animPath;

    public override void OnAnimLoaded(AnimationClip[] clips) => mClips = clips;

    public override void OnObjectLoaded(AssetVO? vo)
    {
        // With a scene serial of 0 no character is looked up, and the record is only preloaded.
        if (mSceneSrl == 0)
            vo?.Preloader();
        else if (FindRequester<CharacterPlayer>(nameof(WeaponLoadReq)) is { } unit)
            unit.OnWeaponLoaded(vo?.InstanceGO(), mClips, ObjectPath, param);
    }
}
