using System.Numerics;
using BT;
using Zell.AI;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Somebody who looks like a player, but is driven by a behaviour tree.</summary>
public abstract class AIDriveHuman : CharacterPlayer
{
    bool mbPauseAI;

    public IAIData? aiProperty { get; set; }

    public bool IsAIRuning => Mind is not null && !mbPauseAI;

    public override List<int> AIUsableSkillIds => mUsableSkill;

    /// <summary>Null for somebody who doesn't think.</summary>
    protected Mind? Mind { get; private set; }

    protected List<int> mUsableSkill { get; } = [];

    /// <summary>The character goes home when a chase has led too far.</summary>
    protected bool mbReturnBorn { get; set; } = true;

    protected override bool IsHalted => Mind is { IsHalted: true };

    /// <summary>Only those count whom the ground doesn't keep the character from.</summary>
    protected virtual bool NeedsClearLine => true;

    public void InitAIProperty(IAIData? myProp, bool enableAI)
    {
        aiProperty = myProp;
        if (!enableAI || myProp?.aiData is not { } row)
            return;

        var board = new Database();
        Mind = new Mind(row, row.iAIType == AlertMonsterBTTree.AlertType
            ? new AlertMonsterBTTree(row, this, board)
            : new ActiveMonsterBTTree(row, this, board, mbReturnBorn));
    }

    public void PauseAI(bool pause) => mbPauseAI = pause;

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterFriendPlayer(this);

    protected override SkillManager? CreateSkillMgr() => HasAnimations ? new SkillMgrAILocal(this, AIUsableSkillIds) : null;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        UpdateAI();
    }

    protected override void OnCharacterDead()
    {
        TurnToFall(-Vector3.UnitX);
        base.OnCharacterDead();
    }

    protected override void OnObjDestroy()
    {
        Mind?.Tree.OnDestroy();
        base.OnObjDestroy();
    }

    protected override void InnerUpdatePosition(Vector3 position)
    {
        base.InnerUpdatePosition(position);
        Mind?.OnMoved(position);
    }

    /// <summary>Tells the mind whom to go for.</summary>
    protected abstract void ChooseTarget(Mind mind, TargetResult pool);

    void UpdateAI()
    {
        if (Mind is not { } mind || mbPauseAI || Mind.IsWorldHeld)
            return;

        if (PathFinding && !PathMovable)
            PathStop(false);
        if (mTargetPool is { Updatable: true } pool && mind.LookAround(NeedsClearLine))
            ChooseTarget(mind, pool);
        mind.Tree.Update();
    }
}
