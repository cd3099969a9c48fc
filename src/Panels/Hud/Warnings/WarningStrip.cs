using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Tells what is wrong with the player, one text at a time: in the middle of the screen with its signs while it is news, then for a while
/// small at the end of the row of his needs. After that the signs there are enough.
/// </summary>
sealed class WarningStrip(SceneObject parent, Label small)
{
    const float FadeTime = 2;

    /// <summary>Seconds for which news stands in the middle, and in the row.</summary>
    const float NewsTime = 10, RowTime = 10;

    static readonly string[] icons =
        ["pollutionYellowIcon", "pollutionRedIcon", "ThirstyRedIcon", "HungerRedIcon", "BrainRedIcon", "BioRedIcon"];

    SceneObject? _WarningGo;
    Table _WarningTable = null!;
    Label _WarningTips = null!;
    TweenAlpha _TweenAlpha = null!;
    float newsLeft;
    float noteLeft;

    /// <summary>Shows the signs of the warnings that are on, in the order of <see cref="Warning"/>.</summary>
    public void Show(ReadOnlySpan<int> grades)
    {
        if (_WarningGo is null && !Make())
            return;

        for (var i = 0; i < icons.Length; i++)
            _WarningTable.Object.Find(icons[i])?.SetActive(grades[i] > 0);
        _WarningTable.Reposition();
    }

    /// <summary>Something has got worse, of which the player should hear wherever he looks.</summary>
    public void ShowNews() => newsLeft = NewsTime;

    /// <summary>Tells for a while of something slight, at the end of the row and unless something is wrong.</summary>
    public void Note(string text)
    {
        if (_WarningGo is not null)
            return;

        small.Text = text;
        noteLeft = NewsTime;
    }

    public void Say(string text)
    {
        if (_WarningGo is null)
            return;

        _WarningTips.Text = small.Text = text;
        _TweenAlpha.ResetToBeginning();
        _TweenAlpha.PlayForward();
    }

    /// <param name="isMiddleFree">Nothing more urgent speaks there, and nobody fights there.</param>
    public void Update(bool isMiddleFree)
    {
        newsLeft -= Time.Delta;
        var isInMiddle = newsLeft > 0 && isMiddleFree;
        _WarningGo?.SetActive(isInMiddle);
        var speaks = small.Text.Length > 0 && (noteLeft > 0 || newsLeft > -RowTime);
        small.Object.SetActive(speaks && !isInMiddle && !Voices.Current.IsHeard(Voice.Tape));
        if (noteLeft <= 0)
            return;

        noteLeft -= Time.Delta;
        if (noteLeft <= 0 && _WarningGo is null)
            small.Text = "";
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
        if (noteLeft <= 0)
            small.Text = "";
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
