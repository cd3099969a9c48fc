using System.Globalization;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The player's own hit points, or the time that is left when there are none.</summary>
public sealed class PlayerHpShadowCtrl(SceneObject root, bool shadowEffect) : BaseHpShadowController(root, shadowEffect)
{
    /// <summary>Turns what is painted in amber red.</summary>
    public static readonly Color Low = new(1, 0.36f, 0.3f);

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

    /// <summary>Whoever has little left sees it without reading. Near death, the bar has a colour of its own.</summary>
    protected override void ShowPart(float percent)
    {
        if (percent <= 0)
            return;

        var color = percent <= LocalData.DamageOverlayLowHPRate ? Low : Color.White;
        ChangeHpColor(color.R, color.G, color.B, color.A);
    }
}
