using System.Numerics;
using BT;
using Zell.AI;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A dog of the player on a map away from home. Monsters take no notice of him.</summary>
public abstract class DogActor : CharacterCombat
{
    Mind? mind;
    bool mbPauseAI;

    public IAIData? aiProperty { get; private set; }

    public bool IsAIRuning => mind is not null && !mbPauseAI;

    public override List<int> AIUsableSkillIds => aiProperty?.aiData?.iListSkills ?? [];

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterModel(this);

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        mTargetPool = new TargetResult(EFaction.Player, this);
        InitAIProperty((IAIData)p, enableAI);
    }

    public void InitAIProperty(IAIData aiData, bool enableAI)
    {
        aiProperty = aiData;
        if (!enableAI || aiData.aiData is not { } row)
            return;

        var board = new Database();
        mind = new Mind(
            row, row.iAIType == AlertMonsterBTTree.AlertType ? new AlertMonsterBTTree(row, this, board) : new ActiveMonsterBTTree(
                row, this, board, true));
    }

    public void PauseAI(bool pause) => mbPauseAI = pause;

    protected override SkillManager? CreateSkillMgr() => HasAnimations ? new SkillMgrAILocal(this, [.. AIUsableSkillIds]) : null;

    protected override void InnerUpdatePosition(Vector3 position)
    {
        base.InnerUpdatePosition(position);
        mind?.OnMoved(position);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        UpdateAI();
    }

    protected override void OnObjDestroy()
    {
        Post(UIMsg.MsgCode.RemoveMiniMapIcon, mnSceneSrl);
        mind?.Tree.OnDestroy();
        base.OnObjDestroy();
    }

    void UpdateAI()
    {
        if (mind is null || mbPauseAI || Mind.IsFightHeld)
            return;

        if (PathFinding && !PathMovable)
            PathStop(false);
        if (mTargetPool is { Updatable: true } pool && mind.LookAround(true))
            mind.Board.SetTarget(pool.Count > 0 && pool.Targets[0].Distance < mind.Row.fEyeSight ? pool.Targets[0] : null);
        mind.Tree.Update();
    }
}
