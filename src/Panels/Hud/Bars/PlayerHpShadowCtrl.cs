using System.Globalization;
using Engine;

namespace Zell.UI;

/// <summary>The player's own hit points, or the time that is left when there are none.</summary>
public sealed class PlayerHpShadowCtrl(SceneObject root, bool shadowEffect) : BaseHpShadowController(root, shadowEffect)
{
    public void UpdateNearDeathTime(float cur, float max)
    {
        ChangeHpValue(string.Create(CultureInfo.InvariantCulture, $"{cur:f1}/{max}"));
        BeginAnew();
        SetStill(Part(cur, max));
    }

    public void UpdateHpNoShadow(float cur, float max)
    {
        InitHp(cur, max);
        BeginAnew();
    }
}
