using CSV;
using Engine;

namespace Zell.Character;

/// <summary>Lets the caster dash.</summary>
public sealed class SkillMoveEvt(CSVEvtMove data, CharacterMovable mover) : SkillBaseEvt
{
    public CSVEvtMove Data => data;

    public override float CallTime => data.fStartTime;

    protected override void Fire(SKillRuntime? caller)
    {
        if (mover.Exists() && data.fDuration * data.fSpeed > 0)
            mover.ApplyContrlMove(new ContrlMoveSkillLinear(data, mover));
    }
}
