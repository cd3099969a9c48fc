/*
 * Keeps at most one dog for the kennel and spawns it anew when its state no longer fits the
 * kennel's data. mDogInfo links the two: it holds the dog's serial and motion state, and ClearDog
 * needs it to find the unit. The dog is a scene unit of its own, so it has to be removed before
 * the kennel goes.
 */
using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>A kennel, whose dog follows the player or lies beside it.</summary>
public sealed class HomeUnitDogHouse : HomeUnit
{
    /// <summary>Null while no dog is shown.</summary>
    HomePetProperty? mDogInfo;

    /// <summary>Burns while the dog lies here.</summary>
    SceneObject? lantern;

    public void RecvBeatDog(int hp) => mDogInfo?.OnNetDamaged(hp);

    public override void UpdateState()
    {
        if (Building is not NetHomeBuildDogHouse kennel)
            return;
        // The dog stays if it already does what the data says: following and not asleep gives true
        // != false, lying gives false != true. Following but still asleep gives true != true, so
        // it is replaced.
        if (kennel.IsDogInHome && mDogInfo is not null && kennel.IsDogFollow != (mDogInfo.MotionState == PlayerMotionState.Sleeping))
            return;

        ClearDog();
        SpawnDog(kennel);
    }

    /// <summary>A dog that lies beside the kennel moves with it.</summary>
    public override void ResetProperty(HomeBuildPropBase info)
    {
        // Clearing also empties mDogInfo, so the next UpdateState can't return early and spawns
        // the dog at the new place. A following dog is left alone.
        if (mDogInfo?.MotionState == PlayerMotionState.Sleeping)
            ClearDog();
        base.ResetProperty(info);
    }

    public override void DestroySelf()
    {
        ClearDog();
        base.DestroySelf();
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        base.PostInitiateModel(model);
        lantern = model.Children.FirstOrDefault(part => NameHas(part, ProductingEffectPrefix));
    }

    protected override void OnUpdate() => lantern?.SetActive(mDogInfo?.MotionState == PlayerMotionState.Sleeping);

    void ClearDog()
    {
        if (mDogInfo is not null)
            SceneUnitContainer.GetUnit(mDogInfo.UnitSrl)?.DestroySelf();
        mDogInfo = null;
    }

    void SpawnDog(NetHomeBuildDogHouse kennel)
    {
        if (!kennel.IsDogInHome || !LocalData.Instance.MonsterGenerator.ContainsKey(kennel.DogId))
            return;

        var follows = kennel.IsDogFollow;
        // The offset counts only with exactly three numbers: [1, 2, 90] puts the dog 1 along the
        // kennel's X and 2 along its Z, turned by 90 degrees. Otherwise it appears at the kennel's
        // own position.
        var (place, turn) = kennel.DogHouseData?.fArrSceneOffset is [var x, var z, var angle]
            ? (Transform.ToWorld(new Vector3(x, 0, z)), Transform.Rotation * Rotation.Yaw(angle))
            : (Position, Quaternion.Identity);
        mDogInfo = new HomePetProperty(kennel.BuildSrl, kennel.DogId, null, follows ? PlayerMotionState.Stand : PlayerMotionState.Sleeping);
        var dog = CharacterSpawner.SpawnHomePet(mDogInfo, place, turn, follows);
        Post(UIMsg.MsgCode.AddCharacterIcon, dog.Srl);
    }
}
