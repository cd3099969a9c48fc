/*
 * Delivers the loaded bag and the caller's param to the waiting unit if it is a HomePetDisplay;
 * for any other unit it only logs a warning.
 */
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>Asks for the bag that a dog carries.</summary>
public sealed class DogHoldBagLoadReq(string modelPath, int srl, object? param = null) : CharacterLoadReq(modelPath, "", srl)
{
    protected override void OnInformRequester(IModelUnit unit, SceneObject? template)
    {
        if (unit is HomePetDisplay dog)
            dog.OnPlayerBagLoaded(template, mClips, ObjectPath, param);
        else
            MyLog.LogWarning($"{ObjectPath} DogHoldBagLoadReq资源的请求者不存在");
    }
}
