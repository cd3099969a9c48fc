using System.Globalization;
using Engine;

namespace Zell.UI;

/// <summary>
/// A bar of hit points with a shadow behind it. When the points change, one of the two jumps and the other follows, so that everybody
/// sees how much was lost or won.
/// </summary>
public abstract class BaseHpShadowController(SceneObject root, bool shadowEffect)
{
    /// <summary>The follower has arrived when it is as near as this.</summary>
    const float Near = 0.01f;

    readonly bool _ShadowEffect = shadowEffect;
    readonly Label _HpValue = root.Find<Label>("HpBar/HpValue");
    readonly Sprite _HpFill = root.Find<Sprite>("HpBar/HpForce");
    readonly Sprite _HpShadow = root.Find<Sprite>("HpBar/HpForceShadow");
    float newPercent;
    float oldPercent;
    ShadowTypes startShadowUpdate;
    float hpShadowDetla;

    enum ShadowTypes
    {
        None = 0,

        /// <summary>Points were lost: the shadow follows.</summary>
        Reduce = 1,

        /// <summary>Points were won: the fill follows.</summary>
        Increase = 2,
    }

    public void Show(bool isShown) => _HpFill.Object.Parent?.SetActive(isShown);

    public void InitHp(float cur, float max)
    {
        ChangeHpValue(Text(cur, max));
        oldPercent = Part(cur, max);
        SetStill(oldPercent);
        ShowPart(oldPercent);
    }

    public void UpdateHp(float cur, float max)
    {
        ChangeHpValue(Text(cur, max));
        newPercent = Part(cur, max);
        ShowPart(newPercent);
        hpShadowDetla = 0;
        if (oldPercent > newPercent)
        {
            oldPercent = _HpShadow.Fill;
            _HpFill.Fill = newPercent;
            startShadowUpdate = ShadowTypes.Reduce;
        }
        else if (oldPercent < newPercent)
        {
            oldPercent = _HpFill.Fill;
            _HpShadow.Fill = newPercent;
            startShadowUpdate = ShadowTypes.Increase;
        }
    }

    /// <summary>Moves the follower on, once a frame: it starts slowly and arrives within a second.</summary>
    public void DoUpdate()
    {
        if (!_ShadowEffect || startShadowUpdate == ShadowTypes.None)
            return;

        hpShadowDetla += Time.Delta;
        oldPercent += (newPercent - oldPercent) * Math.Clamp(hpShadowDetla, 0, 1);
        var follower = startShadowUpdate == ShadowTypes.Increase ? _HpFill : _HpShadow;
        var hasArrived = startShadowUpdate == ShadowTypes.Increase ? oldPercent > newPercent - Near : oldPercent < newPercent + Near;
        if (hasArrived)
        {
            startShadowUpdate = ShadowTypes.None;
            hpShadowDetla = 0;
            oldPercent = newPercent;
        }

        follower.Fill = oldPercent;
    }

    public void ChangeHpColor(float r, float g, float b, float a) => _HpFill.Color = new Color(r, g, b, a);

    public void ChangeHpValue(string text) => _HpValue.Text = text;

    protected static string Text(float cur, float max) => string.Create(CultureInfo.InvariantCulture, $"{cur}/{max}");

    /// <summary>Without a most there is nothing.</summary>
    protected static float Part(float cur, float max) => max > 0 ? cur / max : 0;

    /// <summary>Shows a part and lets nothing follow.</summary>
    protected void SetStill(float percent)
    {
        startShadowUpdate = ShadowTypes.None;
        _HpFill.Fill = percent;
        _HpShadow.Fill = _ShadowEffect ? percent : 0;
    }

    /// <summary>Hears which part of the points is left.</summary>
    protected virtual void ShowPart(float percent)
    {
    }

    protected void BeginAnew() => hpShadowDetla = 0;

    protected void FollowFromShadow() => oldPercent = _HpShadow.Fill;
}
