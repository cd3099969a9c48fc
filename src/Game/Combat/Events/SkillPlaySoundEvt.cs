using CSV;
using Engine;

namespace Zell.Character;

/// <summary>Lets the caster be heard, always or by chance.</summary>
public sealed class SkillPlaySoundEvt(CSVEvtSound data, CharacterCombat owner, int skillId) : SkillBaseEvt
{
    public CSVEvtSound Data => data;

    public override float CallTime => data.fStartTime;

    protected override void Fire(SKillRuntime? caller)
    {
        if (owner.Exists())
            data.Request(owner, skillId);
    }
}
