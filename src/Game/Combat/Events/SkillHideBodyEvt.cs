/*
 * Calls ShowBody(false) on the owner; if he is missing, the event still counts as invoked.
 */
using Engine;

namespace Zell.Character;

/// <summary>Lets the caster vanish.</summary>
public sealed class SkillHideBodyEvt(float startTime, CharacterCombat owner) : SkillBaseEvt
{
    public override float CallTime => startTime;

    protected override void Fire(SKillRuntime? caller) => owner.OrNull()?.ShowBody(false);
}
