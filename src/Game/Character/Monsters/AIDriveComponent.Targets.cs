using System.Numerics;
using Engine;
using Zell.AI;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class AIDriveComponent
{
    /// <summary>A player who crouches is only noticed within so many degrees of the character's facing.</summary>
    const float NoticeAngle = 45;

    /// <summary>Metres within which a helper draws those who beset somebody.</summary>
    const float HelperRange = 3;

    /// <summary>With so many companions the player could stand behind them and shoot.</summary>
    const int Crowd = 2;

    /// <summary>Hit points from which on somebody is strong.</summary>
    const int Strong = 150;

    /// <summary>Seconds for which somebody strong goes for the player who has hurt him, and those after which he does so again.</summary>
    const double Fury = 5, Wrath = 8;

    double furyBegan = double.MinValue;
    bool resumesHunt;

    /// <summary>The targets whom the character could have gone for when it last looked around.</summary>
    public List<TargetResult.Target> Targets { get; set; } = [];

    /// <summary>The main player's serial from the moment he attacks this character or one near it.</summary>
    public int mAttackSrl { get; set; }

    /// <summary>The serial of whom the character is after; 0 for nobody.</summary>
    public int mnLockedTargetSrl => Mind?.LockedSrl ?? 0;

    /// <summary>For a while the character minds nobody, because no way leads to whom it was after.</summary>
    protected virtual bool HasGivenUp => false;

    /// <summary>So many companions are about that the player has others to fight for him.</summary>
    public static bool IsPlayerInCrowd
    {
        get
        {
            var heroes = SceneUnitContainer.Heros;
            var standing = 0;
            for (var i = 0; i < heroes.Count; i++)
                standing += heroes[i].IsAlive ? 1 : 0;
            return standing >= Crowd;
        }
    }

    public override void ClearHatred()
    {
        if (!IsInBattle)
            return;

        IsInBattle = false;
        if (Mind is null)
            SkillMgr?.ForceStopSkill();
        Mind?.Forget();
    }

    /// <summary>
    /// Takes the main player for dead, lets go of him and walks away. From then on the character knows of him only what it sees.
    /// </summary>
    public void ClearHatredNGoBornPos()
    {
        if (!IsAlive)
            return;

        IsSceneSpawn = false;
        mAttackSrl = 0;
        if (Mind is { } mind)
            mind.LeaveMainPlayer();
        else
            ClearHatred();
    }

    /// <summary>A pursuer makes for where the player stands, not for where he was.</summary>
    public void OnMainPlayerStop(int playerSrl, Vector3 position)
    {
        if (!PathFinding || RecentReqType != EAIMoveType.ChaseTarget || playerSrl != mnLockedTargetSrl)
            return;
        if (PathEnd is { } end && IsArrived(end))
            return;

        if (Vector3.Distance(Position, position) > aiProperty?.aiData?.fEyeSight || !MoveTo(position))
            PathStop(false);
    }

    /// <summary>Does nothing: those nearby are alerted by the blow itself.</summary>
    public void GetRangeMonster()
    {
    }

    /// <summary>Thinks for a frame.</summary>
    protected virtual void UpdateAI()
    {
        if (Mind is not { } mind || mbPauseAI || !IsAlive || mBoundCollider is { Enabled: false } || Mind.IsWorldHeld)
            return;

        if (resumesHunt && SceneUnitContainer.MainPlayer is { } player)
        {
            resumesHunt = false;
            mind.HuntPlayer(player.Srl);
        }

        if (PathFinding && !PathMovable)
            PathStop(false);
        if (mind.LookAround(mind.LockedSrl == 0 && !IsSceneSpawn))
        {
            var target = ChooseTarget(mind, mTargetPool!);
            mind.LockOn(target, target?.UnitSrl == SceneUnitContainer.MainPlayer?.Srl);
            IsInBattle = target is not null;
        }

        mind.Tree.Update();
    }

    /// <summary>The nearest candidate. When that is a player who goes unnoticed, nobody: not the next nearest.</summary>
    TargetResult.Target? ChooseTarget(Mind mind, TargetResult pool)
    {
        TargetResult.Target? nearest = null, main = null;
        var isLocked = false;
        Targets.Clear();
        for (var i = 0; i < pool.Count; i++)
        {
            var entry = pool.Targets[i];
            if (entry.UnitSrl == mnSceneSrl)
                continue;

            isLocked |= entry.UnitSrl == mind.LockedSrl;
            if (entry.Distance >= mind.Row.fEyeSight && !IsSceneSpawn && mAttackSrl == 0)
                continue;

            Targets.Add(entry);
            main = entry.UnitSrl == SceneUnitContainer.MainPlayer?.Srl ? entry : main;
            if (nearest is null || entry.Distance < nearest.Distance)
                nearest = entry;
        }

        // Somebody in trouble can't be hurt, so whoever besets him turns to a helper.
        if (main is { Distance: < HelperRange } && SceneUnitContainer.GetUnit(nearest!.UnitSrl) is AIDriveFriendNpc)
            nearest = main;
        if (main is not null && Time.Now - furyBegan < Fury)
            nearest = main;

        var isUnnoticed = SceneUnitContainer.MainPlayer is CharacterPlayer player && nearest?.UnitSrl == player.Srl
            && (player.IsAIInvisible || (!isLocked && CreepsBy(player)) || IsSpared(player, mind));
        return isUnnoticed || HasGivenUp ? null : nearest;
    }

    /// <summary>Nobody strong is held by a companion while the player strikes him, nor anybody great by several.</summary>
    void TakeOffence(int attackerSrl)
    {
        if (attackerSrl == SceneUnitContainer.MainPlayer?.Srl && Time.Now - furyBegan > Wrath && Mind is { Locks: true }
            && CProperty is CreatureProperty { CsvGenerator: { } kind } && (kind.iArrogance > 0 ? IsPlayerInCrowd : kind.iMaxHP >= Strong))
            furyBegan = Time.Now;
    }

    /// <summary>A player has a moment to look around, but not from those who are after him.</summary>
    bool IsSpared(CharacterPlayer player, Mind mind) =>
        mAttackSrl == 0 && mind.LockedSrl != player.Srl && Respite.Current.IsLookingAround;

    bool CreepsBy(CharacterPlayer player) => player.MotionState == PlayerMotionState.Crouching
        && Rotation.Angle(Direction, (player.Position - Position).HorizonDirection()) > NoticeAngle;
}
