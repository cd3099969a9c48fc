/*
 * Hangs a loaded bag on the bone that its data names for the wearer's role type, and notes whether
 * it is shown. Hang finds the bone, places the part and wraps it in a model, whose base class
 * handles materials and recycling.
 */
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A bag on somebody's back.</summary>
public sealed class BagpackModel : CharacterSubItem
{
    public BagpackModel(SceneObject go, string path, int quality)
        : base(go, path, 0, go.GetAllBelow<MeshRenderer>()) => Refresh(quality);

    public bool IsShow { get; private set; } = true;

    /// <summary>Hangs a bag's model on somebody; null when his body lacks the bone for it.</summary>
    public static BagpackModel? Hang(SceneObject part, CharacterComponent wearer, BagpackInfo bag, int roleType)
    {
        if (wearer.GetBone(bag.GetBindBone(roleType)) is not { } bone)
        {
            MyLog.LogError($"找不到背包对应的骨骼 {bag.Raw.iBagpackID}");
            return null;
        }

        // Offset and rotation are local to the bone, so the part is hung there before they are
        // set.
        Tools.LinkToParent(part, bone.Object);
        part.SetLayers(wearer.Object.Layer);
        part.Transform.LocalPosition = bag.GetOffset(roleType);
        part.Transform.LocalAngles = bag.GetRotation(roleType);
        return new BagpackModel(part, bag.GetModelPath(roleType), 0);
    }

    public override void Show(bool bShow)
    {
        IsShow = bShow;
        base.Show(bShow);
    }
}
