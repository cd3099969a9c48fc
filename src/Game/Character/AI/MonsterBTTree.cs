using BT;
using CSV;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;
using static BT.BTPreconditionFloat;

namespace Zell.AI;

/// <summary>The tree of a character that thinks for itself: a list of things to do, the most urgent first, built from its row.</summary>
public abstract class MonsterBTTree(CSVMonsterAI? aiData, CharacterCombat parent, Database aidb) : BTTree(aidb)
{
    /// <summary>How near those come who follow somebody.</summary>
    protected const float FollowDistance = 1;

    public CharacterCombat Owner { get; } = parent;

    protected CSVMonsterAI? mAIData { get; } = aiData;

    protected virtual string NoDataText => "MonsterBTTree MonsterAI 数据为空";

    protected virtual string NoSkillText => "怪物填写了不存在的技能: ";

    protected sealed override void Init()
    {
        base.Init();
        _root = new BTPrioritySelector { interval = BTConfiguration.min_state_interval };
        WriteSlots();
        if (mAIData is null)
        {
            MyLog.LogError(NoDataText);
            return;
        }

        foreach (var branch in Branches(mAIData))
            _root.AddChild(branch);
    }

    protected virtual void WriteSlots() => database.SetData(Slots.Dis2Target, float.MaxValue);

    /// <summary>What the character may do, the most urgent first; null for what it can't.</summary>
    protected abstract IEnumerable<BTNode?> Branches(CSVMonsterAI row);

    protected void WriteBirthplace()
    {
        database.SetData(Slots.BornPos, Owner.Position);
        database.SetData(Slots.Dis2Root, 0f);
    }

    /// <summary>
    /// The first skill that reaches a target; null without skills. Whoever has been struck from afar needs no eyes to know by whom.
    /// </summary>
    protected BTNode? Skills(CSVMonsterAI row, List<int> ids)
    {
        var reach = ids.Select(static id => LocalData.Instance.SkillMains.GetValueOrDefault(id)?.fMaxRange ?? 0).DefaultIfEmpty().Max();
        var selector = new BTPrioritySelector(TargetWithin(MathF.Max(row.fEyeSight, reach)));
        foreach (var id in ids)
        {
            if (LocalData.Instance.SkillMains.TryGetValue(id, out var skill))
                selector.AddChild(new BTActionMonsterSkill(skill, Owner, TargetWithin(skill.fMaxRange)));
            else
                MyLog.LogError(NoSkillText + id);
        }

        return selector.children is null ? null : selector;
    }

    /// <summary>Those who turn after somebody in a blow also know how to go round him.</summary>
    protected BTNode Chase(CSVMonsterAI row)
    {
        var hasTarget = new BTPreconditionNull(Slots.TargetPos, BTPreconditionNull.NullFunction.NotNull);
        return new BTActionMonsterChase(Owner, row.fChaseRange, row.iListSkills.Exists(SKillRuntime.Follows), hasTarget);
    }

    protected static BTNode Sequence(params ReadOnlySpan<BTNode> steps)
    {
        var sequence = new BTSequence();
        foreach (var step in steps)
            sequence.AddChild(step);
        return sequence;
    }

    static BTPreconditionFloat TargetWithin(float distance) => new(Slots.Dis2Target, distance, FloatFunction.LessThan);
}
