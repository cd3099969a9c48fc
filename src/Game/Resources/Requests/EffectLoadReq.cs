/*
 * Prepares an effect ahead when the serial is 0, and otherwise hands an instance and the caller's
 * param to the waiting unit.
 */
using Zell.Scene;

namespace Zell.AssetLoad;

/// <summary>Asks for an effect that a unit shows.</summary>
public sealed class EffectLoadReq(string resPath, int srl, object? param = null) : IModelLoadRequset(srl)
{
    public override string ObjectPath => resPath;

    public override void OnObjectLoaded(AssetVO? vo)
    {
        if (mSceneSrl == 0)
            vo?.Preloader();
        else if (FindRequester<IModelUnit>(nameof(EffectLoadReq)) is { } unit)
            unit.OnEffectLoaded(vo?.InstanceGO(), param);
    }

    /// <summary>
    /// A waiting unit is told with null; a request made ahead has nobody to tell.
    /// </summary>
    public override void OnObjectMissing()
    {
        if (mSceneSrl != 0)
            FindRequester<IModelUnit>(nameof(EffectLoadReq))?.OnEffectLoaded(null, param);
    }
}
