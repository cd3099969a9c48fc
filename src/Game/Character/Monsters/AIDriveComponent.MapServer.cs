/*
 * Walks the character to the goal that the map server last told, and replays its skills, hits and
 * battle state. OnNetMove sets the goal and whether the character stops there; UpdateNetMove takes
 * one step towards it per call and clears it on arrival. A skill or buff that forbids moving
 * clears it too.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Network;
using Zell.Utils;
using static Game.ServerCore.pb.UdpCharacterMoveStatus;

namespace Zell.Character;

// Replays what a map server reports: one goal at a time, without times.
partial class AIDriveComponent
{
    bool mbNetMoving;
    bool mbFinalStep;

    /// <summary>Zero for none.</summary>
    Vector3 mCurrentDestination;

    Vector3 mEndDir = Vector3.UnitZ;

    public void OnNetMove(UdpAIMoveInfo info)
    {
        if (SkillMgr is null || !IsAlive)
            return;

        var place = GetExtendHeigth(NetUtility.ToVec(info.position));
        var goal = GetExtendHeigth(NetUtility.ToVec(info.destination));
        var way = (goal - place).HorizonDirection().Normalized();
        switch (info.status)
        {
            case STARTMOVE:
                // Only the first start puts the character at the told place. While it is under
                // way, a new start just changes the goal, so it doesn't jump.
                if (!mbNetMoving && CanMove())
                    PutAt(place);
                mCurrentDestination = goal;
                mbNetMoving = true;
                mbFinalStep = false;
                break;
            case STOP:
                mCurrentDestination = place;
                mEndDir = way;
                mbNetMoving = false;
                mbFinalStep = true;
                OnTurn(way, RotateSpeed);
                break;
            case MOVESYNC or SKILLSYNC:
                PutAt(place);
                OnTurn(way, RotateSpeed);
                break;
        }
    }

    /// <summary>One frame towards the map server's goal.</summary>
    public void UpdateNetMove()
    {
        if (!NetworkManager.Instance.Sync2UdpSvr || mCurrentDestination == default || CProperty is null || !(mbNetMoving || mbFinalStep))
            return;

        var offset = (mCurrentDestination - Position).HorizonDirection();
        var step = ResolveCurSpeed(0, 0) * Time.Delta;
        // At speed 5 and 0.02 seconds a frame the step is 0.1: from 0.35 away it walks 0.1, from
        // 0.05 it is put on the goal and can't overshoot.
        if (offset.Length() >= step)
        {
            Go(offset.Normalized(), step, offset.Normalized());
            return;
        }

        PutAt(mCurrentDestination);
        mCurrentDestination = default;
        // At a goal without a stop it keeps its facing and isn't halted, as another start may
        // follow.
        if (!mbFinalStep)
            return;

        OnTurn(mEndDir, 0);
        OnStop();
    }

    public void OnNetSkillStart(UdpSkillInfo info)
    {
        // CanMove is asked last, so that it answers for the time after the skill has begun.
        if (CanUseSkill() && CastAsTold(info.skillID, NetUtility.ToVec(info.direction)) && !CanMove())
            mCurrentDestination = default;
    }

    public void OnNetSkillAttacked(UdpSkillAttackResult ret, int atkUnitSrl)
    {
        if (!mbShow)
            return;

        // The dead aren't moved or turned, but their buffs still get the blow.
        if (IsAlive)
        {
            PutAt(NetUtility.ToVec(ret.defPosition));
            OnTurn(NetUtility.ToVec(ret.defDirection), 0);
        }

        BuffMgr?.OnNetAttacked(ret, atkUnitSrl);
        ObeyBuffs();
    }

    public void OnNetSkillCancel(UdpCancelSkill info)
    {
        CancelSkill();
        PutAt(NetUtility.ToVec(info.position));
        OnTurn(NetUtility.ToVec(info.direction), 0);
    }

    public void OnNetBattleStateChange(UdpAIBattleState state) => IsInBattle = state.isBattle;
}
