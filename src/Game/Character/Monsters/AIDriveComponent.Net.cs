using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

// Replays what the battle server reports: paths with their times, stops, skills and hits.
partial class AIDriveComponent : INetCombator
{
    /// <summary>Nearer to a stop than this, the character is put there.</summary>
    const float ServerStopThreshold = 0.1f;

    /// <summary>How fast, a second, what is left of a gap melts away.</summary>
    const float CatchUpRate = 3, GlideRate = 5;

    [NotCopied] readonly List<(Vector3 Place, long Time)> mServerDestinations = [];

    /// <summary>Where a stop was told that the character hasn't reached yet, and where it looks there.</summary>
    Vector3? mServerStop;
    Vector3 mServerStopFacing;

    /// <summary>How fast he goes whom another player's game leads; 0 for who keeps to his own paces.</summary>
    float mServerSpeed;

    /// <summary>It stands there until the others are gone, and wants to be left alone.</summary>
    public bool AwaitsTurn { get; private set; }

    public void OnNetMove(MoveInfo info)
    {
        IsInBattle = (MoveInfo.AiState)info.aiState switch
        {
            MoveInfo.AiState.TRASE_STATE => true,
            MoveInfo.AiState.GOBACK_STATE or MoveInfo.AiState.MOVETO_STATE or MoveInfo.AiState.AWAIT_STATE => false,
            _ => IsInBattle,
        };
        AwaitsTurn = info.aiState == (int)MoveInfo.AiState.AWAIT_STATE;
        mServerDestinations.Clear();
        mServerStop = null;
        mServerSpeed = info.speed;
        mfCurSpeed = TellPace();
        if (info.poslist.Count == 0)
            MyLog.LogWarning($"The way of {info.uniqueId} is empty");
        var time = info.mills;
        foreach (Vector3 place in info.poslist)
        {
            // Without a speed all points are due at once, and the character makes for the last.
            if (mServerDestinations.Count > 0 && mfCurSpeed > 0)
                time += (long)(Vector3.Distance(mServerDestinations[^1].Place, place) / mfCurSpeed * 1000);
            mServerDestinations.Add((place, time));
        }
    }

    /// <summary>Glides to a place, or is put there and turned when it is very near.</summary>
    public void OnNetMoveStop(Vector3 pos, Vector3 dir)
    {
        ForgetWay();
        mServerStopFacing = dir;
        mServerStop = pos.HorizonDistance(Position) > ServerStopThreshold ? pos : null;

        // Another player's game also tells after whom he turns while he draws back.
        if (IsLedByHost && SkillMgr is { RunningSkill: not null })
            SkillTurnDir(dir, RotateSpeed);
        if (mServerStop is not null)
            return;

        PutAt(pos);
        FaceWay(dir);
        OnStop();
    }

    public void OnNetMoveStop()
    {
        mServerDestinations.Clear();
        mServerStop = null;
        OnStop();
    }

    /// <summary>A blow falls where its striker stands on all screens. His body may need a moment to get there.</summary>
    public void OnNetSkillStart(S2CUdpBroadcastUseSkill ret)
    {
        if (!IsControlledMoving)
            StepTo(ret.pos);
        if (CastAsTold(ret.skillid, ret.dir) && !CanMove())
            ForgetWay();
    }

    public virtual void OnNetSkillAttacked(ActionResult actionResult, int atkerUnitSrl)
    {
        lastStruck = Time.Now;
        if (BuffMgr is { } buffs)
            buffs.OnNetAttacked(actionResult, atkerUnitSrl);
        else
            CProperty?.OnDamage(-actionResult.damage, 0, 0, false, 0);
        ObeyBuffs();
    }

    /// <summary>Stands somewhere else at once.</summary>
    protected virtual void StepTo(Vector3 place) => PutAt(place);

    float TellPace() => mServerSpeed > 0 ? mServerSpeed : ResolveCurSpeed(0, 0);

    bool CastAsTold(int skillId, Vector3 direction)
    {
        if (SkillMgr is not { } skills || !IsAlive || !mbShow || !Object.ActiveSelf)
            return false;

        // The red ground lies where he looks as the blow begins, and stays there. Whoever is still in his last blow couldn't turn.
        skills.ForceStopSkill();
        SkillTurnDir(direction, 0);
        return skills.UseSkill(skillId);
    }

    void ObeyBuffs()
    {
        if (BuffMgr is { IsAllowSkill: false })
            SkillMgr?.ForceStopSkill();
        if (!CanMove())
            ForgetWay();
    }

    void ForgetWay()
    {
        mServerDestinations.Clear();
        mCurrentDestination = default;
    }

    void UpdateNetMove_New()
    {
        if (!IsTold || CProperty is null)
            return;

        if (mServerDestinations.Count > 0)
            FollowWay();
        else if (mServerStop is { } place && CanMove())
            Glide(place);
    }

    void FollowWay()
    {
        var place = PlaceAt(NetData.Instance.ServerTime?.currentTimeMillis ?? 0, out var way);
        var offset = (place - Position).HorizonDirection();
        var gap = offset.Length();
        mfCurSpeed = TellPace();
        var pace = mfCurSpeed * Time.Delta;
        var step = pace + MathF.Max(0, gap - pace) * (1 - MathF.Exp(-CatchUpRate * Time.Delta));
        Go(offset.Normalized(), MathF.Min(gap, step), way);
    }

    /// <param name="now">When.</param>
    /// <param name="way">Where the character goes then.</param>
    Vector3 PlaceAt(long now, out Vector3 way)
    {
        var last = mServerDestinations.Count - 1;
        var passed = 0;
        while (passed < last && mServerDestinations[passed + 1].Time <= now)
            passed++;
        var from = mServerDestinations[passed];
        var to = mServerDestinations[Math.Min(passed + 1, last)];
        way = (to.Place - from.Place).HorizonDirection();
        var share = to.Time > from.Time ? (float)(now - from.Time) / (to.Time - from.Time) : 0;
        return Vector3.Lerp(from.Place, to.Place, Math.Clamp(share, 0, 1));
    }

    void Glide(Vector3 place)
    {
        var offset = (place - Position).HorizonDirection();
        var left = offset.Length() * MathF.Exp(-GlideRate * Time.Delta);
        left = left > ServerStopThreshold ? left : 0;
        Go(offset.Normalized(), offset.Length() - left, mServerStopFacing);
        if (left > 0)
            return;

        mServerStop = null;
        OnStop();
    }

    void Go(Vector3 way, float distance, Vector3 facing)
    {
        var delta = way * distance;
        MoveDelta(ref delta, false, way);
        FaceWay(facing);
    }

    void FaceWay(Vector3 way)
    {
        if (way.Length() > ServerStopThreshold && !mRequestingRotating)
            OnTurn(way, RotateSpeed);
    }

    void PutAt(Vector3 place)
    {
        InnerUpdatePosition(GetExtendHeigth(place with { Y = Position.Y }));
        SceneUnitContainer.PostUnitMoved(this, false);
    }
}
