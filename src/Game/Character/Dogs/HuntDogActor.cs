using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.Character;

/// <summary>The player's dog that hunts on a map, from one point to the next.</summary>
public sealed class HuntDogActor : DogActor
{
    const float ShortestRest = 5;
    const float LongestRest = 8;
    const float RetryTime = 1;

    double mfNextMoveTime = double.MaxValue;

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new myAnimController(this, animator, clips) : null;

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        MoveToRandomFarmTarget();
    }

    /// <summary>Makes for a place one metre short of a point.</summary>
    public void MoveToRandomFarmTarget()
    {
        mfNextMoveTime = Time.Now + RetryTime;
        if (NetData.Instance.FarmMapResource?.GetRandomFarmUnit() is not { SpawnPos: var point })
            return;

        if (MoveTo(point == Position ? point : point + Vector3.Normalize(Position - point), EAIMoveType.TaskGuide))
            mfNextMoveTime = double.MaxValue;
    }

    protected override void OnPathStop(bool bReachEnd)
    {
        base.OnPathStop(bReachEnd);
        mfNextMoveTime = Time.Now + World.Current.Random.Range(ShortestRest, LongestRest);
    }

    protected override void OnPathFindingFailed()
    {
        base.OnPathFindingFailed();
        mfNextMoveTime = Time.Now + RetryTime;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Now > mfNextMoveTime)
            MoveToRandomFarmTarget();
    }

    /// <summary>Where he stands, he sniffs about.</summary>
    sealed class myAnimController(CharacterComponent owner, Animator? animator, AnimationClip[]? clips)
        : BaseAnimController(owner, animator, clips)
    {
        protected override string StandState => GetState(mCurWeaponState, "standIdle");
    }
}
