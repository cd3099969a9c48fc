using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A hero who helps at a bench of the home. He stands beside it with both hands free for the work.</summary>
public sealed class HeroAtBench : PeacefulHero
{
    /// <summary>Metres within which he stands at his place, and degrees by which he may look past his work.</summary>
    const float Reach = 0.5f, Glance = 10;

    Vector3 place, bench;
    int starts;

    public HeroProperty? Property => playerProperty as HeroProperty;

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new Working(this, animator, clips) : null;

    public override void Show(bool bShow, bool bCollider)
    {
        base.Show(bShow, bCollider);
        mWeaponEquip?.Show(false);
    }

    /// <summary>He goes to a place at a bench, if he isn't there already.</summary>
    public void WorkAt(Vector3 stand, Vector3 middle)
    {
        place = stand;
        bench = middle;
        starts = 0;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!IsLeaving && !PathFinding && (Time.Frame + Srl) % Pause == 0)
            GoToWork();
    }

    void GoToWork()
    {
        var ahead = (bench - Position).HorizonDirection();
        if (Position.HorizonDistance(place) < Reach)
        {
            if (Rotation.Angle(Direction, ahead) > Glance)
                TurnDir(ahead, RotateSpeed);
        }
        else if (++starts > Patience)
        {
            TeleportTo(place);
        }
        else if (!StepUpToDoor(place))
        {
            MoveTo(place, EAIMoveType.PathNode);
        }
    }

    sealed class Working(CharacterComponent? owner, Animator? animator, AnimationClip[]? clips) : PlayerAnimController(owner, animator, clips)
    {
        protected override string StandState => GetState(mCurWeaponState, "building");
    }
}
