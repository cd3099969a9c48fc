using CSV;
using Engine;

namespace Zell.Character;

/// <summary>Shows an effect at the caster.</summary>
public sealed class SkillPlayEffectEvt(CSVEvtEffect data, CharacterCombat owner) : SkillBaseEvt
{
    public CSVEvtEffect Data => data;

    public override float CallTime => data.fStartTime;

    /// <summary>Shows it for a skill that isn't cast, as an editor does.</summary>
    public void Call(int skillId)
    {
        Invoked = true;
        owner.OrNull()?.AttachEffect(new SkillCreateEffect(skillId, data, owner), LoadEffectData.State.SkillEffect);
    }

    protected override void Fire(SKillRuntime? caller) => Call(caller?.Data.iSkillID ?? 0);
}
