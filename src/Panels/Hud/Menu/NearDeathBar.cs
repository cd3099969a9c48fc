using Engine;

namespace Zell.UI;

/// <summary>Counts the seconds in which somebody can still save the player, in place of the hit points.</summary>
/// <param name="bar">The bar of the hit points.</param>
/// <param name="clock">The sign that the figures are seconds now.</param>
sealed class NearDeathBar(PlayerHpShadowCtrl bar, SceneObject clock)
{
    const float Step = 0.1f;

    static readonly Color nearDeath = new(133 / 255f, 8 / 255f, 8 / 255f);

    float _NearDeathDetla;
    float _NearDeathTime;
    float _NearDeathMaxTime;

    public void Start(float seconds, float hp, float maxHp)
    {
        _NearDeathDetla = 0;
        _NearDeathTime = _NearDeathMaxTime = seconds;
        clock.SetActive(true);
        bar.ChangeHpColor(nearDeath.R, nearDeath.G, nearDeath.B, nearDeath.A);
        bar.UpdateHpNoShadow(hp, maxHp);
    }

    public void End(float hp, float maxHp)
    {
        _NearDeathDetla = _NearDeathTime = _NearDeathMaxTime = 0;
        clock.SetActive(false);
        bar.ChangeHpColor(1, 1, 1, 1);
        bar.UpdateHpNoShadow(hp, maxHp);
    }

    public void Update()
    {
        if (_NearDeathTime <= 0)
            return;

        _NearDeathDetla += Time.Delta;
        if (_NearDeathDetla <= Step)
            return;

        _NearDeathDetla -= Step;
        _NearDeathTime = MathF.Max(0, _NearDeathTime - Step);
        bar.UpdateNearDeathTime(_NearDeathTime, _NearDeathMaxTime);
    }
}
