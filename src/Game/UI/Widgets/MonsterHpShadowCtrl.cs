using Engine;

namespace Zell.UI;

/// <summary>The hit points of a target or of a hero.</summary>
public sealed class MonsterHpShadowCtrl(SceneObject root, bool shadowEffect) : BaseHpShadowController(root, shadowEffect)
{
    /// <summary>Measures the next change from the shadow as it is drawn.</summary>
    public void SetMonsterOldPercent() => FollowFromShadow();
}
