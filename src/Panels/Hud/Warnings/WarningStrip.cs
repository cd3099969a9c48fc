using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A row of signs for what is wrong with the player, and one text at a time that tells of it.</summary>
sealed class WarningStrip(SceneObject parent)
{
    const float FadeTime = 2;

    static readonly string[] icons =
        ["pollutionYellowIcon", "pollutionRedIcon", "ThirstyRedIcon", "HungerRedIcon", "BrainRedIcon", "BioRedIcon"];

    SceneObject? _WarningGo;
    Table _WarningTable = null!;
    Label _WarningTips = null!;
    TweenAlpha _TweenAlpha = null!;

    /// <summary>Shows the signs of the warnings that are on, in the order of <see cref="Warning"/>.</summary>
    public void Show(ReadOnlySpan<bool> flags)
    {
        if (_WarningGo is null && !Make())
            return;

        for (var i = 0; i < icons.Length; i++)
            _WarningTable.Object.Find(icons[i])?.SetActive(flags[i]);
        _WarningTable.Reposition();
    }

    public void Say(string text)
    {
        if (_WarningGo is null)
            return;

        _WarningTips.Text = text;
        _TweenAlpha.ResetToBeginning();
        _TweenAlpha.PlayForward();
    }

    /// <summary>Hides the text while something more urgent speaks. The signs stay.</summary>
    public void Hush(bool isHushed)
    {
        if (_WarningGo is not null)
            _WarningTips.Object.SetActive(!isHushed);
    }

    public void RefreshTable()
    {
        if (_WarningGo is not null)
            _WarningTable.Reposition();
    }

    public void Remove()
    {
        _WarningGo?.Destroy();
        _WarningGo = null;
    }

    bool Make()
    {
        _WarningGo = UIUtiliy.Open(PathDef.CommonGroup.PropertyWarning, parent);
        if (_WarningGo is null)
            return false;

        _WarningTable = _WarningGo.Find<Table>("warningTable");
        _WarningTips = _WarningGo.Find<Label>("warning/tips");
        _TweenAlpha = _WarningGo.Find<TweenAlpha>("warning");
        _TweenAlpha.From = 0;
        _TweenAlpha.To = 1;
        _TweenAlpha.Duration = FadeTime;
        return true;
    }
}
