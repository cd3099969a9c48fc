using Engine;

namespace Zell.Character;

/// <summary>A weapon that a skill puts into the hand for a while.</summary>
public sealed class WeaponSkill(SceneObject go, string path, bool drawObstacle, int quality, SkillWeaponChangeEvt.WeaponChangeEvtData param)
    : WeaponModel(go, path, drawObstacle, quality)
{
    public override bool IsAlive => !param.caller.IsEnd && param.caller.TimePast <= param.csvData.fEndTime;
}
