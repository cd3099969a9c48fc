using System.Numerics;
using BT;
using CSV;
using Zell.Character;
using static BT.BTPreconditionFloat;

namespace Zell.AI;

/// <summary>Strikes, chases, and goes home when the chase has led too far.</summary>
public sealed class ActiveMonsterBTTree(CSVMonsterAI? aiData, CharacterCombat parent, Database aidb, bool isreturn)
    : MonsterBTTree(aiData, parent, aidb)
{
    protected override void WriteSlots()
    {
        base.WriteSlots();
        WriteBirthplace();
    }

    protected override IEnumerable<BTNode?> Branches(CSVMonsterAI row)
    {
        var isFar = new BTPreconditionFloat(Slots.Dis2Root, MathF.Max(row.fPatrolRange, row.fChaseRange), FloatFunction.GreaterThan);
        return [Skills(row, Owner.AIUsableSkillIds), Chase(row), isreturn ? new BTActionMonsterReturn(Owner, isFar) : null];
    }
}

/// <summary>Runs from whoever comes near; else rests and strolls.</summary>
public sealed class AlertMonsterBTTree(CSVMonsterAI? aiData, CharacterCombat parent, Database aidb) : MonsterBTTree(aiData, parent, aidb)
{
    /// <summary>The type by which a row of the AI table asks for this tree.</summary>
    public const int AlertType = 2;

    protected override IEnumerable<BTNode?> Branches(CSVMonsterAI row) =>
    [
        new BTActionAlert(Owner, row.fEyeSight, row.fPatrolRange),
        Sequence(new BTActionMonsterIdle(Owner, row.fArrIdleTime, null), new BTActionMonsterPatrol(Owner, row.fPatrolRange, null)),
    ];
}

/// <summary>Keeps to somebody's heels.</summary>
public sealed class MyPetBTTree(CSVMonsterAI? aiData, CharacterCombat parent, Database aidb) : MonsterBTTree(aiData, parent, aidb)
{
    protected override IEnumerable<BTNode?> Branches(CSVMonsterAI row) =>
        [new BTActionFollow(Owner, row.fEyeSight, FollowDistance), Sequence(new BTActionMonsterIdle(Owner, row.fArrIdleTime, null))];
}

/// <summary>Walks a given way, and goes for whoever it meets.</summary>
public sealed class PathNodeAttackAIBTTree(CSVMonsterAI? aiData, CharacterCombat parent, Database aidb, Queue<Vector3>? pathNodes)
    : MonsterBTTree(aiData, parent, aidb)
{
    protected override void WriteSlots()
    {
        base.WriteSlots();
        database.SetData(Slots.Dis2Root, 0f);
    }

    protected override IEnumerable<BTNode?> Branches(CSVMonsterAI row) =>
    [
        Skills(row, Owner.AIUsableSkillIds),
        new BTActionFollow(Owner, row.fEyeSight, FollowDistance),
        pathNodes is { Count: > 0 } ? new BTActionMoveTarget(Owner, pathNodes) : null,
    ];
}

/// <summary>Strikes and chases, and else walks round where it began.</summary>
public sealed class MainBTTree(CSVMonsterAI? aiData, CharacterCombat parent, Database aidb) : MonsterBTTree(aiData, parent, aidb)
{
    protected override string NoDataText => "MainBTTree MonsterAI 数据为空";

    protected override string NoSkillText => "主角填写了不存在的技能: ";

    /// <summary>Begins anew where the owner stands.</summary>
    public void ResetInitParam()
    {
        base.WriteSlots();
        WriteBirthplace();
    }

    protected override void WriteSlots() => ResetInitParam();

    protected override IEnumerable<BTNode?> Branches(CSVMonsterAI row) =>
        [Skills(row, Owner.AIUsableSkillIds), Chase(row), new BTActionMainPatrol(Owner, row.fPatrolRange, null)];
}
