using Engine;

namespace Zell.Character;

/// <summary>From here on the player passes for dead, and stays down when the skill ends.</summary>
public sealed class SkillEnterFakeDeathEvt(float startTime, MainPlayerComponent owner) : SkillBaseEvt
{
    public override float CallTime => startTime;

    protected override void Fire(SKillRuntime? caller) => owner.OrNull()?.EnterFakeDeath();
}
