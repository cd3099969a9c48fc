using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A hero who helps at a bench of the home. He stands beside it with both hands free for the work, and fights nobody.</summary>
public sealed class HeroAtBench : CharacterPlayer
{
    /// <summary>Seconds after which somebody who has left is gone.</summary>
    const float Farewell = 6;

    Vector3 bench;
    bool isLeaving;

    public HeroProperty? Property => playerProperty as HeroProperty;

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterFriendPlayer(this);

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new Working(this, animator, clips) : null;

    public override void Show(bool bShow, bool bCollider)
    {
        base.Show(bShow, bCollider);
        mWeaponEquip?.Show(false);
    }

    public override bool CheckUnableAttack() => true;

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
    }

    /// <summary>Goes to his place at a bench, or is there already.</summary>
    public void WorkAt(Vector3 place, Vector3 middle)
    {
        bench = middle;
        if (!MoveTo(place, EAIMoveType.PathNode))
            OnPathStop(true);
    }

    public void Leave()
    {
        isLeaving = true;
        MoveTo(Utility.Hero.GenerateRandomPosition(), EAIMoveType.PathNode);
        Object.Destroy(Farewell);
    }

    protected override void OnPathStop(bool bReachEnd)
    {
        if (isLeaving)
            DestroySelf();
        else
            TurnDir((bench - Position).HorizonDirection(), RotateSpeed);
    }

    sealed class Working(CharacterComponent? owner, Animator? animator, AnimationClip[]? clips) : PlayerAnimController(owner, animator, clips)
    {
        protected override string StandState => GetState(mCurWeaponState, "building");
    }
}
