using Zell.Scene;

namespace Zell.Character;

/// <summary>Lets the player pick up what lies around.</summary>
public sealed class SkillFarmCollectEvt(float startTime) : SkillBaseEvt
{
    public override float CallTime => startTime;

    protected override void Fire(SKillRuntime? caller) => (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.OnCollectGroundItem();
}
