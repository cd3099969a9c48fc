namespace Zell.Character;

/// <summary>Casts the skills of a character.</summary>
public class SkillManager(CharacterCombat owner)
{
    public CharacterCombat Owner => owner;

    /// <summary>The skill that is being cast, or null.</summary>
    public SKillRuntime? RunningSkill { get; protected set; }

    /// <summary>Where the character turns before the next skill of a chain.</summary>
    public System.Numerics.Vector3? CachedMoveDirection { get; set; }

    public virtual float MinAttackRange { get; protected set; }

    /// <summary>Hits don't interrupt the running skill.</summary>
    public virtual bool IsEndure => false;

    public virtual bool CanUseSkill() => true;

    public virtual bool CanUseSkillGroup(int id) => false;

    public virtual bool CanMove() => true;

    public virtual bool CanRot() => true;

    public virtual bool UseSkillGroup(int id) => false;

    public virtual bool UseSkill(int skillId) => false;

    public virtual void EditorUseSkill(int id)
    {
    }

    /// <summary>Tells of a step. Answers whether it ended the running skill.</summary>
    public virtual bool OnMove() => false;

    public virtual void OverwriteSpeed(ref float speed)
    {
    }

    public virtual void OnWeaponChanged()
    {
    }

    public virtual void ForceStopSkill()
    {
    }

    public virtual void OnUpdate()
    {
    }

    public virtual void OnDestroy()
    {
    }
}
