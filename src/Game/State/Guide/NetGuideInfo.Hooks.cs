using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.NetGuideConst;

namespace Zell.GameData;

partial class NetGuideInfo
{
    /// <summary>Seconds after the last change of the bags at which the chains look at them.</summary>
    const double InventoryDelay = 1;

    /// <summary>Where the guide wants the player to walk; null while it wants something else.</summary>
    public Vector3? WalkGoal => Running is { Data.iCompleteCondtion1: CompleteMoveTo or CompleteMoveTo2 } step ? step.MoveToPos : null;

    /// <summary>The step that runs, if the player is where it belongs.</summary>
    NetGuideRuntime? Running => !IsAllDone && CurGuide is { Completed: false, IsOn: true } step ? step : null;

    /// <summary>A scene is loaded. A step that was left unfinished begins again where it belongs.</summary>
    public void OnUIStart()
    {
        if (IsAllDone)
            return;

        CurGuide = mNextGuide = null;
        ChooseNext();
        if (mNextGuide is { } next)
            Begin(next);
    }

    /// <summary>The player carries something else than before.</summary>
    public void OnInvetoryUpdated()
    {
        if (!IsAllDone)
            mfInvenUpdateTime = Time.Now + InventoryDelay;
    }

    /// <summary>Whoever is hurt is told about wounds, as soon as he has time to listen.</summary>
    public void OnStruck() => OnInvetoryUpdated();

    public void OnDrawingStudied()
    {
        if (!IsAllDone)
            ChooseNext(static chain => chain.OnDrawingStudied());
    }

    public void OnTaskCompleted()
    {
        if (IsAllDone)
            return;

        ChooseNext(static chain => chain.OnTaskCompleted());
        if (CurGuide is { IsOutdated: true })
            CompleteCurGuide();
    }

    public void OnPlayerLevelUp()
    {
        if (!IsAllDone)
            ChooseNext();
    }

    public void OnMainPlayerMoved(Vector3 position)
    {
        if (Running is not { Data.iCompleteCondtion1: CompleteMoveTo or CompleteMoveTo2 } step)
            return;

        if (step.IsReachedTarget(position))
        {
            SavePlace(step.Data, step.MoveToPos);
            CompleteCurGuide();
        }
        else if (step.Data.iCompleteCondtion1 == CompleteMoveTo)
        {
            ActorContainer.UpdateGuidePath(step.Data.iGameGuideID, position, step.MoveToPos);
        }
    }

    /// <summary>Somebody whom the guide has sent about has stopped.</summary>
    public void OnNpcPathStop(int npcId, Vector3 position)
    {
        if (CurGuide is { Data.iCompleteCondtion1: CompleteNPCMoveTo } step && step.NPCId == npcId && step.IsReachedTarget(position))
            CompleteCurGuide();
    }

    /// <summary>A timed event of the map has brought its monsters.</summary>
    public void OnSpawnMonsterTrigger(int triggerId)
    {
        if (Running?.Data is not { iCompleteCondtion1: CompleteTrigger } row)
            return;

        if (!Numbers.TryInt(row.sCompleteParameter1, out var awaited))
            MyLog.LogError($"检测引导失败 引导ID ： {row.iGameGuideID}");
        else if (awaited == triggerId)
            CompleteCurGuide();
    }

    public void OnUIActionDone()
    {
        if (!IsAllDone)
            CurGuide?.qUIActions.TryDequeue(out _);
    }

    public void OnUIDescDone()
    {
        if (!IsAllDone)
            CurGuide?.qUIDesc.TryDequeue(out _);
    }

    public void OnUIDescAnim()
    {
        if (CurGuide?.Data.iCompleteCondtion1 == CompleteAnim)
            CompleteCurGuide();
    }

    /// <summary>The player has left the map on which the story began.</summary>
    public void OnNarrateGuideCompile()
    {
        if (IsAllDone)
            return;

        mOpenedUI.Clear();
        mOpendFunc.Clear();
        GuideType = EGuideType.Formal;
        mSvrJson?[KeyOf(mNarrateGuideGroupId)] = mNarrateGuideId;
        CommitData(0);
    }

    /// <summary>For developers: ends the guide and shows all that it still hid.</summary>
    public void SkipGuide()
    {
        if (IsAllDone)
            return;

        GuideType = EGuideType.AllDone;
        CurGuide = mNextGuide = null;
        CommitData(0);
        ActorContainer.OnSkipGuide();
        Post(UIMsg.MsgCode.OnGuideShowUI, Enumerable.Range(DairyBtn, MiniMap).ToList());
        Post(UIMsg.MsgCode.OnGuideEnd);
    }

    /// <summary>For developers: ends a chain's steps up to this one, and starts the chain wherever the player is.</summary>
    public void AddGuide(int guideId)
    {
        if (IsAllDone || !LocalData.Instance.GameGuide.TryGetValue(guideId, out var row))
            return;

        var chain = ChainOf(row.iGroupID);
        while (chain.Header is { } first && first.Data.iGameGuideID <= guideId)
        {
            first.OnEnd();
            chain.PopHead();
        }

        chain.Append(row);
        mNextGuide = null;
        CurGuide = chain.Header!;
        StartCurGuide(CurGuide);
    }
}
