/*
 * Passes the whole row to the owner's PlayWeaponAnim; a missing owner is skipped, though Invoked
 * is set.
 */
using CSV;
using Engine;

namespace Zell.Character;

/// <summary>Moves the caster's weapon.</summary>
public sealed class SkillWeaponAnimEvt(CSVEvtWeaponAnim data, CharacterCombat owner) : SkillBaseEvt
{
    public CSVEvtWeaponAnim Data => data;

    public override float CallTime => data.fStartTime;

    protected override void Fire(SKillRuntime? caller) => owner.OrNull()?.PlayWeaponAnim(data);
}
