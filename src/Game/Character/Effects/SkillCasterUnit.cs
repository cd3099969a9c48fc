/*
 * Casts a single skill as soon as it gets its property, through a DummySkillMgr instead of the
 * usual manager. InitProperty has to run before RegisterToSceneMgr, which reads the faction from
 * the property.
 */
using Engine;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A unit without a body that casts one skill.</summary>
public sealed class SkillCasterUnit : CharacterCombat
{
    public int NetSrl { get; set; }

    public DummyProperty? myProperty { get; private set; }

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        CProperty = myProperty = (DummyProperty)p;
        SkillMgr = new DummySkillMgr(this, myProperty.CastSkillId);
        // The manager is set directly because CreateSkillMgr throws here, and it must exist before
        // the skill is used.
        SkillMgr.UseSkill(myProperty.CastSkillId);
    }

    public override void RegisterToSceneMgr()
    {
        // Without a property the unit is registered as a friend.
        mnSceneSrl = CProperty?.Faction == EFaction.EnemyPlayer
            ? SceneUnitContainer.RegisterEnemyPlayer(this)
            : SceneUnitContainer.RegisterFriendPlayer(this);
        base.RegisterToSceneMgr();
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
    }

    protected override SkillManager CreateSkillMgr() =>
        throw new NotSupportedException("DummyCharacter CreateSkillMgr不应该被调用");

    protected override BuffManager CreateBuffManager() =>
        throw new NotSupportedException("DummyCharacter CreateBuffManager不应该被调用");
}
