using CSV;
using Engine;

namespace Zell.Character;

/// <summary>Shows an effect at the caster.</summary>
public sealed class SkillPlayEffectEvt(CSVEvtEffect data, CharacterCombat owner) : SkillBaseEvt
{
    /// <summary>That of the last cast, which serves again when it is over.</summary>
    SkillCreateEffect? effect;

    public CSVEvtEffect Data => data;

    public override float CallTime => data.fStartTime;

    /// <summary>Shows it for a skill that isn't cast, as an editor does.</summary>
    public void Call(int skillId)
    {
        Invoked = true;
        if (owner.Missing())
            return;

        if (effect?.SkillId == skillId && !owner.Carries(effect))
            effect.Renew();
        else
            effect = new SkillCreateEffect(skillId, data, owner);
        owner.AttachEffect(effect, LoadEffectData.State.SkillEffect);
    }

    protected override void Fire(SKillRuntime? caller) => Call(caller?.Data.iSkillID ?? 0);
}
