using CSV;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Character;

/// <summary>
/// Casts for a unit that thinks on this machine, and aims: help at a friend, all else at whom the unit fights, though somebody else may stand nearer.
/// </summary>
public class SkillMgrAILocal(CharacterCombat owner, IEnumerable<int>? skills) : SkillMgrAI(owner, skills)
{
    ISceneUnit? Target => SceneUnitContainer.GetUnit((mOwner as AIDriveComponent)?.QuarrySrl ?? 0) ?? FindCombatTarget();

    protected override void ResovleSkillTarget(SKillRuntime skill) =>
        skill.Reset((GetFriendTarget(skill.Data) ?? Target) is { } unit ? new SkillTargetMark(unit) : null);

    ISceneUnit? GetFriendTarget(CSVSkill skill)
    {
        if (skill.iListBullets is not [var first, ..] || !LocalData.Instance.EvtBullets.TryGetValue(first, out var bullet))
            return null;

        return (EBulletType)bullet.iBulletType switch
        {
            EBulletType.ToMainPlayer => SceneUnitContainer.MainPlayer,
            EBulletType.ToFriend => mOwner.TargetPool?.FillFriendPlayer(),
            _ => null,
        };
    }
}
