using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>How a monster goes for its building and beats it down, or what keeps it from there.</summary>
partial class HomeZombie
{
    /// <summary>The seconds in which a monster draws back from a wall.</summary>
    const float DrawBackTime = 0.6f;

    /// <summary>The metres from the middle of a building at which the monster can strike it.</summary>
    float Reach => 2 * mBuildAttackSkill?.fMaxRange ?? 0;

    /// <summary>How far from a wall or fence the monster has to stand for its blow to end at the boards.</summary>
    float ArmsLength => mBuildAttackSkill?.fMinRange ?? 0;

    /// <summary>Answers whether the building is within reach.</summary>
    public bool Face2TargetBuild()
    {
        if (TargetBuild is not { } unit || !Reaches(unit.Position))
            return false;

        TurnDir(WayTo(unit), myProperty!.RotateSpeed);
        return true;
    }

    public void FindTargetBuild()
    {
        if (TargetBuild is { } unit && !(BeatsAtBarrier && WayTo(unit).Length() < ArmsLength + StandStill))
            Route?.Enqueue(Position + WayTo(unit));
    }

    /// <summary>
    /// Strikes at its building, walks on to it, or takes another when the host has pulled it down. Nobody goes on looking for a dead host.
    /// </summary>
    void BesetBuild()
    {
        if (NetData.Instance.HomeData?.GetBuilding<NetHomeBuild>(mnTargetBuildSrl) is null or NetHomeBuildFence { IsBroken: true }
            || ((SeeksHost || isHostBehind || callsOnHost) && SceneUnitContainer.MainPlayer is not { IsAlive: true }))
        {
            TakeNextBuild();
        }
        else if (isWayUnknown && !IsWaiting && !isLurking && Time.Now >= mfStartTime)
        {
            isWayUnknown = false;
            GoForFence();
        }
        else if (!mbPauseAI && mvLastTargePos is not null && mBuildAttackSkill is { } skill && CanUseSkill()
            && Time.Now - mfLastBuildAttackTime > mBuildAttackInterval && Time.Now > mfNextChoiceTime)
        {
            mfNextChoiceTime = Time.Now + Patience;
            if (ChoosesWhatToStrike() && Face2TargetBuild())
                StrikeBuild(skill);
        }
        else if (Route is { Count: 0 } && !PathFinding && !NavMeshPathfinding && Time.Now > mfNextApproachTime)
        {
            mfNextApproachTime = Time.Now + Patience;
            FindTargetBuild();
        }
    }

    /// <summary>The way may lead through the door that has just shut, or a wall that has just been put up.</summary>
    void LookForWayAgain()
    {
        mbWayShut = false;
        if (mCurAIStage != AIStage.Normal)
            return;

        isWayUnknown = true;
        if (Time.Now - mfLastChaseTime < Memory && !BeatsAtBarrier && !HasClearWayTo(mLastQuarryPos))
            BreakIn();
        if (PathEnd is { } end && !MoveTo(end))
            PathStop(false);
    }

    /// <summary>
    /// A monster that finds no way to its building makes straight for it, and for the first fence that keeps it out, rather than walk along that
    /// to the end.
    /// </summary>
    void GoForFence()
    {
        var door = callsOnHost && TargetBuild is HomeUnitInfra { IsDoor: true } knocked ? knocked : null;
        if (TargetBuild is not { } goal || (goal.IsBarrier && door is null))
            return;

        var place = door?.Doorstep(0) ?? goal.Position;
        if (Leads(place, door is null ? goal.BuildingProp.ModelData.iSize * HomeCell.CellSize / 2 + Room : Room))
            return;

        if (FindFenceBefore(place) is not { } fence)
            return;

        Take(fence);
        PathStop(false);
        mbPathNodeMoveStarted = false;
        Route?.Clear();
        FindTargetBuild();
    }

    /// <summary>The first fence on the straight way to a place behind which no other way leads; null for none.</summary>
    HomeUnitFence? FindFenceBefore(Vector3 place)
    {
        var way = (place - Position).HorizonDirection().Normalized();
        return Fences(place).Where(fence => !Leads(fence.NearestPart(Position) + way * 2 * Room, Room))
            .MinBy(fence => WayTo(fence).Length());
    }

    /// <summary>
    /// A monster before whose nose the door shuts, or that is shot at over a fence, beats at what keeps it out instead of forgetting whom it was after.
    /// </summary>
    void BreakIn()
    {
        if (FindFenceBefore(mLastQuarryPos) is { } fence)
            Take(fence);
        else
            TakeBarrier(Doorstep, mLastQuarryPos);
        if (TargetBuild is not { IsBarrier: true } barrier)
            return;

        isHostBehind = true;
        PathStop(false);
        mbPathNodeMoveStarted = false;
        Route?.Clear();
        if (Reaches(barrier.Position))
            mvLastTargePos = Position;
        else
            FindTargetBuild();
    }

    /// <summary>The building shakes in the moment in which the blow reaches it.</summary>
    void PoundAtBuild()
    {
        if (SkillMgr?.RunningSkill is not { Data.iListBullets: [var first, ..] } blow
            || !LocalData.Instance.EvtBullets.TryGetValue(first, out var bullet))
        {
            isBlowComing = false;
            return;
        }
        if (blow.TimePast < bullet.fStartTime)
            return;

        isBlowComing = false;
        TargetBuild?.ShowBlow();
    }

    /// <summary>A monster that stands close before a wall or fence steps back while it raises its arms. They would go through the boards.</summary>
    void StrikeBuild(CSVSkillMain skill)
    {
        mfLastBuildAttackTime = Time.Now;
        SkillMgr!.UseSkillGroup(skill.iSkillID);
        isBlowComing = true;
        if (TargetBuild is not { IsBarrier: true } barrier)
            return;

        var way = WayTo(barrier);
        if (way.Length() < ArmsLength)
            ApplyContrlMove(new ContrlKnockBack(-way, DrawBackTime, ArmsLength - way.Length(), this));
    }

    Vector3 WayTo(HomeUnit unit) => (unit.NearestPart(Position) - Position).HorizonDirection();

    bool Reaches(Vector3 place) => Position.HorizonDistance(place) <= Reach;

    /// <summary>
    /// Answers whether the monster can begin to strike. It walks on as long as it comes nearer; where a wall or fence keeps it from its
    /// building, it takes that.
    /// </summary>
    bool ChoosesWhatToStrike()
    {
        var hasWalked = mvLastBesetPos is not { } before || Vector3.Distance(Position, before) > StandStill;
        mvLastBesetPos = Position;
        if (BeatsAtBarrier)
            return true;
        if (TargetBuild is { } unit && Reaches(unit.Position) && HasClearWayTo(unit.Position) && !Fences(unit.Position).Any())
        {
            if (!SeeksHost)
                return true;

            TakeNextBuild();
            return false;
        }
        if (hasWalked)
            return false;

        TakeBarrier(Reach, TargetBuild?.Position ?? Position);
        return true;
    }

    bool HasClearWayTo(Vector3 place) =>
        GeometryExtensions.CanMoveAmount((place - Position).HorizonDirection(), Position, GeometryExtensions.OverLowThings);

    /// <summary>The whole fences on the straight way to a place.</summary>
    IEnumerable<HomeUnitFence> Fences(Vector3 place) => HomeSceneContainer.NetBuildings.Keys
        .Select(static serial => HomeSceneContainer.GetUnit<HomeUnitFence>(serial)).OfType<HomeUnitFence>()
        .Where(fence => fence.IsBarrier && fence.LiesBetween(Position, place));

    /// <summary>Takes the nearest wall, window or door instead of what is behind it, or a fence on the way there, if one is near enough.</summary>
    void TakeBarrier(float range, Vector3 goal)
    {
        var walls = HomeSceneContainer.NetBuildings.Values.Where(static info => NetHomeBuild.IsWall(info.ModelData))
            .Select(static info => HomeSceneContainer.GetUnit<HomeUnitInfra>(info.BuildSrl)).OfType<HomeUnit>();
        if (walls.Concat(Fences(goal)).Where(unit => Position.HorizonDistance(unit.Position) <= range)
            .MinBy(unit => WayTo(unit).Length()) is { } barrier)
            Take(barrier);
    }

    /// <summary>Leaves its building to the others for what keeps the monster from it.</summary>
    void Take(HomeUnit barrier)
    {
        if (barrier.BuildingProp is not HomeNetBuildProp { BuildSrl: var serial })
            return;

        isHostBehind |= SeeksHost;
        Wave?.GiveUp(mnTargetBuildSrl);
        mnTargetBuildSrl = serial;
    }

    void TakeNextBuild()
    {
        // Whoever still waits decides once it is his turn.
        if (HasTurnOfHisOwn)
        {
            mnTargetBuildSrl = 0;
            return;
        }

        Vector3 place = default;
        var next = 0L;
        callsOnHost = callsOnHost && Wave is { IsEnd: false } visit && visit.GetWayToHost(IsHouseOpen, out place, out next);
        if (callsOnHost && next == mnTargetBuildSrl)
            return;

        // With nothing to light his way, the last one goes by his ears.
        if (SeeksLight && Wave is { IsUnlit: true } && IsHouseOpen && StaysForHost())
            return;

        mnTargetBuildSrl = 0;
        isHostBehind = false;
        mbPathNodeMoveStarted = false;
        mvLastTargePos = null;
        mvLastBesetPos = null;
        if (Wave is not { } wave)
            return;

        if (!wave.IsEnd && (callsOnHost || wave.GetNextTarget(Position, out place, out next, SeeksLight)))
        {
            SetTargetBuildSrl(next);
            Route?.Clear();
            Route?.Enqueue(place);
            return;
        }

        if (!wave.IsEnd)
            MyLog.Log("没有墙可以拆了，我走了");

        // Whoever has come for the host, or to have a word with him, needs no lamp for that.
        if (!(ComesForHost || (SeeksLight && !wave.IsDark)) || !StaysForHost())
            StartGoOut();
    }
}
