using Engine;
using Zell.Scene;

namespace Zell.AssetLoad;

/// <summary>Asks for a piece that a character wears or a vehicle is fitted with.</summary>
public sealed class ChangeEquipLoadReq(string modelPath, int srl, object? param = null) : CharacterLoadReq(modelPath, "", srl)
{
    protected override void OnInformRequester(IModelUnit unit, SceneObject? template)
    {
        if (unit is IEquippedUnit wearer)
            wearer.OnChangeEquipLoaded(template, mClips, ObjectPath, param);
        else
            ResourceManager.Instance.Recycle(template);
    }
}
