using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A bullet that stays where it was put, or rides on its owner or its target.</summary>
public sealed class BulletStatic : BulletComponent
{
    const int OnTarget = 3;

    protected override void PostInit(ISceneUnit owner)
    {
        if (Data.iTargetType == OnTarget && mTargetMark is { } mark)
            RideOn(SceneUnitContainer.GetUnit<CharacterComponent>(mark.UnitSrl));
        else if (Data.iAttachToRoot >= 1 && owner is not BulletComponent { mbDead: true })
            RideOn(owner as Component);
    }

    protected override void OnUpdate()
    {
        UpdateAttachedEffects();
        if (UpdateEvts() && IsSpent)
            DestroySelf();
    }

    void RideOn(Component? unit)
    {
        if (unit.Missing())
            return;

        Tools.LinkToParent(Object, unit.Object);
        Transform.LocalPosition = ConfigText.ToVec3(Data.fArrOffset);
        Transform.LocalRotation = Rotation.Yaw(mfInitRotation);
    }
}
