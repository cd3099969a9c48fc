using Engine;

namespace Zell.UI;

/// <summary>A bar that shows a part of a whole, in figures too.</summary>
public sealed class ProgressBarCtrl(SceneObject selfTran)
{
    readonly Sprite _BarFill = selfTran.Find<Sprite>("BarFill");
    readonly Label _BarValue = selfTran.Find<Label>("BarValue");

    public float Percent { get; private set; }

    public void SetBarValue(int curValue, int maxValue)
    {
        Percent = maxValue > 0 ? (float)curValue / maxValue : 0;
        _BarFill.Fill = Percent;
        _BarValue.Text = $"{curValue}/{maxValue}";
    }
}
