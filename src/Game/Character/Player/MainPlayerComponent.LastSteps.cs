using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// Takes the player the last steps to whom he strikes at: a little out of reach, or just round a corner. Nobody walks into a blow by himself, and
/// whoever shoots stays where he is, but for a step aside.
/// </summary>
partial class MainPlayerComponent
{
    /// <summary>Metres beyond his reach, and round a corner; those to somebody behind his vehicle, and round it.</summary>
    const float LastSteps = 1.8f, RoundCorner = 5, BehindVehicle = 6, RoundVehicle = 12;

    /// <summary>How many metres longer than the straight way one round a tree may be.</summary>
    const float Detour = 2;

    /// <summary>Metres beyond which only a shot reaches anybody.</summary>
    const float ArmsLength = 2.5f;

    /// <summary>Half the width that a shot needs.</summary>
    internal const float HalfShot = 0.4f;

    /// <summary>Seconds from one time that the player is told what stops his shots to the next.</summary>
    const double Reminder = 8;

    /// <summary>Seconds for which a player who holds the button strikes the air or a wall before he goes on.</summary>
    const double Hesitation = 0.4;

    /// <summary>He looks whether there is a way to his target only every so many frames.</summary>
    const int LookFrames = 6;

    /// <summary>The same for somebody hidden whom he might have in his sights: that way may be long.</summary>
    const int HiddenFrames = 30;

    /// <summary>When he could last strike his target, or had none.</summary>
    double lastInReach;

    /// <summary>Whether there is a short way to somebody hidden, and the frame in which he last looked for it.</summary>
    (int Srl, int Frame, bool Exists) wayRound;

    /// <summary>He has to end his blow before he can go on.</summary>
    bool isAboutToFollow;

    /// <summary>When the player was last told what stops his shots.</summary>
    double lastObstacle = double.NegativeInfinity;

    bool IsShooting => CurMinAtkRange > ArmsLength;

    bool IsSteppingUp => mInputAI is DelayAtkSkillCaster or DelayAtkPastCorner;

    /// <summary>His target is a few steps on and strikes. He goes there once that blow has landed, and doesn't strike the air meanwhile.</summary>
    bool IsBeforeBlow => FindWaiting() is { } mob && BlowWatch.IsStriking(mob);

    bool StepsUpToTarget(int useType)
    {
        if (!CanMove() || FindWaiting() is not { } mob || BlowWatch.IsStriking(mob))
            return false;
        if (!IsBlockedTo(mob))
            return TryMove2Atk(mob.Srl, useType);
        if (!MoveTo(IsShooting ? FindClearLine(mob) ?? Position : mob.Position, EAIMoveType.TaskGuide))
            return false;

        mInputAI = new DelayAtkPastCorner(this, mob, AtkSkillID, useType);
        return true;
    }

    /// <summary>The player's target, if he can't strike it from here, but a few steps on; null for any other.</summary>
    CharacterCombat? FindWaiting()
    {
        if (stickWay != Vector3.Zero || SceneUnitContainer.GetUnit<CharacterCombat>(mnCurrentTargetSrl) is not { IsAlive: true } mob)
            return null;

        var distance = mob.Position.HorizonDistance(Position);
        if (!IsBlockedTo(mob))
        {
            var isNear = distance - (mySkillMgr?.GetMaxSkillRange(AtkSkillID) ?? 0) < LastSteps;
            return !Reaches(mob) && ((isNear && IsAFewStepsFrom(mob, distance)) || IsBehindVehicle(mob)) ? mob : null;
        }

        if (IsShooting)
            return FindClearLine(mob) is null ? null : mob;

        return !IsAnybodyNearBut(mob) && GetsRoundTo(mob.Position, RoundCorner) ? mob : null;
    }

    /// <summary>A blow gets over a fence, but nobody runs along it to the gate for one.</summary>
    bool IsAFewStepsFrom(ICharacterUnit mob, float distance) => ShortWay.Leads(
        Position, mob.Position, ColliderRadius + (mob.CProperty?.ColliderSize.X ?? 0) / 2, MathF.Max(distance + Detour, RoundCorner));

    /// <summary>Somebody behind a tree is still the one whom he creeps up to, unless another one is in reach or comes for him.</summary>
    internal bool GetsRoundTo(TargetResult.Target hidden, TargetResult.Target? open)
    {
        if (IsShooting || (SceneUnitContainer.GetUnit<ICharacterUnit>(open?.UnitSrl ?? 0) is { } other && (Reaches(other) || Danger.IsAfter(other, Srl))))
            return false;

        if (hidden.UnitSrl != wayRound.Srl || Time.Frame - wayRound.Frame >= HiddenFrames)
            wayRound = (hidden.UnitSrl, Time.Frame, GetsRoundTo(hidden.Position, MathF.Max(hidden.Distance + Detour, RoundCorner)));
        return wayRound.Exists;
    }

    /// <summary>Nobody leaves his house like that for those who beat at it.</summary>
    bool GetsRoundTo(Vector3 place, float longest) =>
        HomeSceneContainer.Ground?.IsIndoors(Position) != true && ShortWay.Leads(Position, place, ColliderRadius, longest);

    /// <summary>A blow gets over a vehicle, but nobody walks through it.</summary>
    bool IsBehindVehicle(ICharacterUnit mob) => !IsShooting && mob.Position.HorizonDistance(Position) < BehindVehicle
        && Grids.Current.Roadblock?.Bars(Position, mob.Position) == true && !IsAnybodyNearBut(mob)
        && ShortWay.Leads(Position, mob.Position, ColliderRadius, RoundVehicle);

    /// <summary>Nobody runs past others to get round a corner. Those who stand farther off and mind something else don't hinder him.</summary>
    bool IsAnybodyNearBut(ICharacterUnit mob)
    {
        var distance = MathF.Min(mob.Position.HorizonDistance(Position), RoundCorner);
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] != mob && mobs[i].IsAlive
                && mobs[i].Position.HorizonDistance(Position) < (Danger.IsAfter(mobs[i], Srl) ? RoundCorner : distance))
                return true;
        }

        return false;
    }

    /// <summary>A place a step to the side from which a shot gets past what stands in its way; null without one.</summary>
    Vector3? FindClearLine(ICharacterUnit mob)
    {
        const float Step = 0.5f;
        var way = (mob.Position - Position).HorizonDirection();
        var side = new Vector3(way.Z, 0, -way.X).Normalized();
        for (var distance = Step; distance <= LastSteps; distance += Step)
        {
            if (IsClear(distance))
                return Position + side * (distance + min_arrive_distance);
            if (IsClear(-distance))
                return Position - side * (distance + min_arrive_distance);
        }

        return null;

        // A way ends a little before its goal.
        bool IsClear(float aside) => GeometryExtensions.CanMoveAmount(side * (aside + MathF.CopySign(min_arrive_distance, aside)), Position, 0)
            && IsOpen(side * (aside + HalfShot)) && IsOpen(side * (aside - HalfShot));

        bool IsOpen(Vector3 aside) => GeometryExtensions.CanMoveAmount(way, Position + aside, GeometryExtensions.OverLowThings);
    }

    /// <summary>A wall, or a tree before somebody who shoots, is between the two. Shots fly straight, where a blade gets round an edge.</summary>
    /// <param name="mob">Whom he strikes at.</param>
    /// <param name="halfWidth">How far to each side it has to be clear for a shot.</param>
    internal bool IsBlockedTo(ICharacterUnit mob, float halfWidth = 0)
    {
        if (AttackCheck.IsWalledOff(this, mob))
            return true;
        if (!IsShooting)
            return false;

        var way = (mob.Position - Position).HorizonDirection();
        var aside = new Vector3(way.Z, 0, -way.X).Normalized() * halfWidth;
        return !IsOpen(Position + aside) || (halfWidth > 0 && !IsOpen(Position - aside));

        bool IsOpen(Vector3 from) => GeometryExtensions.CanMoveAmount(way, from, GeometryExtensions.OverLowThings);
    }

    /// <summary>A player who shoots at what stands in the way learns of it.</summary>
    void TellOfObstacle()
    {
        const float Ahead = 25;
        if (Time.Now - lastObstacle < Reminder || !IsShooting
            || (SceneUnitContainer.GetUnit<ICharacterUnit>(mnCurrentTargetSrl) is { } target && !IsBlockedTo(target)))
            return;

        foreach (var mob in SceneUnitContainer.Mobs)
        {
            if (!mob.IsAlive || !Reaches(mob) || AngleTo(mob.Position) > Ahead || !IsBlockedTo(mob))
                continue;

            lastObstacle = Time.Now;
            ShowTip(IsBeyondWater(mob) ? "txt_shot_over_water" : "txt_shot_blocked");
            return;
        }
    }

    /// <summary>What is in the way is water, and lies lower than the player stands. No step to the side helps there.</summary>
    bool IsBeyondWater(ICharacterUnit mob)
    {
        const float Step = 0.5f, Bank = 0.4f;
        var way = (mob.Position - Position).HorizonDirection();
        for (var distance = Step; distance < way.Length(); distance += Step)
        {
            var place = Position + way.Normalized() * distance;
            if (!GeometryExtensions.IsWalkable(place, GeometryExtensions.OverLowThings))
                return GeometryExtensions.OnGround(place) is var ground && ground.Y < Position.Y - Bank && Waters.DepthAt(ground) > 0;
        }

        return false;
    }

    void StopSteppingUp()
    {
        if (!IsSteppingUp)
            return;

        DropInputAI();
        PathStop(false);
    }

    /// <summary>A player who holds the button follows whoever has been thrown out of his reach.</summary>
    void FollowUp()
    {
        if (Time.Frame % LookFrames != 0)
            return;

        if (!isAttackHeld || mInputAI is not null || FindWaiting() is null)
        {
            lastInReach = Time.Now;
            if (isAboutToFollow && isAttackHeld && mInputAI is null)
                OnAttackButton(CharacterMsg.UseSkillPressDown);
            isAboutToFollow = false;
        }
        else if (Time.Now - lastInReach > Hesitation)
        {
            isAboutToFollow = !CanMove();
            if (isAboutToFollow)
                mySkillMgr?.AutoCastStop();
            else
                OnAttackButton(CharacterMsg.UseSkillPressDown);
        }
    }
}
