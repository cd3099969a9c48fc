/*
 * Hands the row's animation name and speed to the owner's AnimController; without an owner or
 * controller only Invoked changes.
 */
using CSV;
using Engine;

namespace Zell.Character;

/// <summary>Moves the caster's body.</summary>
public sealed class SkillPlayAnimationEvt(CSVEvtAnimation data, CharacterCombat owner) : SkillBaseEvt
{
    public CSVEvtAnimation Data => data;

    public override float CallTime => data.fStartTime;

    protected override void Fire(SKillRuntime? caller) => owner.OrNull()?.AnimController?.OnSkill(data.sAnimName, data.fSpeed);
}
