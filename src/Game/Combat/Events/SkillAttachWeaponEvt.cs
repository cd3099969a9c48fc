using Engine;

namespace Zell.Character;

/// <summary>Takes the caster's weapon away or gives it back. It happens even when the skill is cut short.</summary>
public sealed class SkillAttachWeaponEvt(int attachType, float startTime, bool isAttach, CharacterCombat owner) : SkillBaseEvt
{
    public int AttachType => attachType;

    public bool IsAttach => isAttach;

    public override float CallTime => startTime;

    protected override void Fire(SKillRuntime? caller) => owner.OrNull()?.AttachWeapon(attachType, isAttach);
}
