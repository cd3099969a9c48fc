using System.Numerics;
using Engine;
using Zell.AI;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class AIDriveComponent
{
    /// <summary>
    /// A player who crouches, or has just risen from among the dead, is only noticed within so many degrees of the character's facing.
    /// </summary>
    public const float NoticeAngle = 45;

    /// <summary>Metres within which a helper draws those who beset somebody.</summary>
    const float HelperRange = 3;

    /// <summary>With so many companions the player could stand behind them and shoot.</summary>
    const int Crowd = 2;

    /// <summary>Seconds for which somebody goes for the player who has hurt him, and those after which he does so again.</summary>
    const double Fury = 5, Wrath = 8;

    /// <summary>Seconds for which a companion keeps somebody busy while the player stands by, and metres within which that one finds him.</summary>
    const double Patience = 3.5;
    const float Host = 14;

    static readonly PathOptions PastVehicle = WalkOptions with { IgnoresRoadblock = true };

    double furyBegan = double.MinValue;

    /// <summary>When a guest or his host last struck the character in that one's home.</summary>
    double lastStruck = double.NegativeInfinity;

    int challenger;
    double challengeEnds;

    /// <summary>When the character turned to a companion, or saw the player fight.</summary>
    double turnedToCompanion = double.MaxValue;
    bool resumesHunt;

    /// <summary>The targets whom the character could have gone for when it last looked around.</summary>
    public List<TargetResult.Target> Targets { get; set; } = [];

    /// <summary>The main player's serial from the moment he attacks this character or one near it.</summary>
    public int mAttackSrl { get; set; }

    /// <summary>The serial of whom the character is after; 0 for nobody.</summary>
    public int mnLockedTargetSrl => Mind?.LockedSrl ?? 0;

    /// <summary>The serial of whom the character fights, also when it locks on to nobody, as those do who visit a home.</summary>
    public int QuarrySrl => Mind?.Board.GetTarget()?.UnitSrl ?? 0;

    /// <summary>The character doesn't go round the parked vehicle: it goes for that, or has got jammed in it.</summary>
    protected bool PassesVehicle => SceneUnitContainer.Car is ChariotComponent car
        && (QuarrySrl == car.Srl || car.RoomFrom(Position, Vector3.Zero, 1) == 0);

    /// <summary>
    /// Metres within which the character would notice somebody and attack him; 0 for one who is after somebody already, or attacks nobody.
    /// </summary>
    public float WatchRange => Mind is { Locks: true, LockedSrl: 0 } mind ? mind.Row.fEyeSight : 0;

    /// <summary>For a while the character minds nobody, because no way leads to whom it was after.</summary>
    protected virtual bool HasGivenUp => false;

    /// <summary>The character leaves the companions alone as long as the player strikes it.</summary>
    protected virtual bool SettlesWithHost => false;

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

    /// <summary>A companion has stepped in, and has the character to himself for so many seconds.</summary>
    public void TurnTo(int companion, double seconds)
    {
        challenger = companion;
        challengeEnds = Time.Now + seconds;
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
            if (target is null)
                mind.FindMainPlayer();
        }

        mind.Tree.Update();
    }

    /// <summary>The nearest candidate. When that is a player who goes unnoticed, nobody: not the next nearest.</summary>
    TargetResult.Target? ChooseTarget(Mind mind, TargetResult pool)
    {
        TargetResult.Target? nearest = null, main = null, rescuer = null;
        var isLocked = false;
        Targets.Clear();
        for (var i = 0; i < pool.Count; i++)
        {
            var entry = pool.Targets[i];
            if (entry.UnitSrl == mnSceneSrl)
                continue;

            isLocked |= entry.UnitSrl == mind.LockedSrl;
            main = entry.UnitSrl == SceneUnitContainer.MainPlayer?.Srl && entry.Distance < Host ? entry : main;
            rescuer = entry.UnitSrl == challenger && Time.Now < challengeEnds ? entry : rescuer;
            if (entry.Distance >= mind.Row.fEyeSight && !IsSceneSpawn && mAttackSrl == 0)
                continue;
            if (SceneUnitContainer.GetUnit(entry.UnitSrl) is ChariotComponent { IsDriven: false } parked
                && (entry.Distance >= mind.Row.fEyeSight || parked.IsDullTo(this)))
                continue;

            Targets.Add(entry);
            if (nearest is null || entry.Distance < nearest.Distance)
                nearest = entry;
        }

        if (rescuer is not null)
            return HasGivenUp ? null : rescuer;
        if (nearest is null)
            return null;

        // Somebody in trouble can't be hurt, so whoever besets him turns to a helper.
        if (main is { Distance: < HelperRange } && SceneUnitContainer.GetUnit(nearest!.UnitSrl) is AIDriveFriendNpc)
            nearest = main;
        if (main is not null && (SettlesWithHost || Time.Now - furyBegan < Fury || TiresOfCompanion(nearest)))
            nearest = main;

        var isUnnoticed = SceneUnitContainer.MainPlayer is CharacterPlayer player && nearest?.UnitSrl == player.Srl
            && (player.IsAIInvisible || (!isLocked && CreepsBy(player)) || IsSpared(player, mind));
        return isUnnoticed || HasGivenUp ? null : nearest;
    }

    /// <summary>It is the player who has the lamp. A companion whose player stands by holds nobody for long.</summary>
    bool TiresOfCompanion(TargetResult.Target nearest)
    {
        if (SceneUnitContainer.GetUnit(nearest.UnitSrl) is not HeroComponent
            || SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsAlive: true } player)
        {
            turnedToCompanion = double.MaxValue;
            return false;
        }

        turnedToCompanion = player.IsFighting ? Time.Now : Math.Min(turnedToCompanion, Time.Now);
        if (Time.Now - turnedToCompanion < Patience || player.IsAIInvisible || CreepsBy(player))
            return false;

        furyBegan = Time.Now;
        turnedToCompanion = double.MaxValue;
        return true;
    }

    /// <summary>Nobody is held by a companion while the player strikes him.</summary>
    void TakeOffence(int attackerSrl)
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player || attackerSrl != player.Srl)
            return;

        player.OnHit(this);
        if (Time.Now - furyBegan > Wrath && Mind is { Locks: true })
            furyBegan = Time.Now;
    }

    /// <summary>
    /// What whoever thinks here knows by himself: nobody is surprised by a guest who has just been struck, or comes for somebody and sees him.
    /// </summary>
    bool IsSurprised()
    {
        var isCalm = Time.Now - lastStruck > Wrath;
        lastStruck = Time.Now;
        return isCalm && SceneUnitContainer.MainPlayer is { Position: var guest }
            && !(IsInBattle && Rotation.Angle(Direction, (guest - Position).HorizonDirection()) <= NoticeAngle);
    }

    /// <summary>A player has a moment to look around, but not from those who are after him.</summary>
    bool IsSpared(CharacterPlayer player, Mind mind) =>
        mAttackSrl == 0 && mind.LockedSrl != player.Srl && Respite.Current.IsLookingAround;

    bool CreepsBy(CharacterPlayer player) => player.IsStealthy
        && Rotation.Angle(Direction, (player.Position - Position).HorizonDirection()) > NoticeAngle;
}
