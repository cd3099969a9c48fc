using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A state that passes: a sign in a ring that runs out, over a label that shows its name and its time in turn.</summary>
sealed class Badge
{
    /// <summary>Seconds after which the label changes.</summary>
    public const float Interval = 5;

    readonly Grid _Grid;
    readonly SceneObject self;
    readonly Sprite _Border;
    readonly Label _Label;
    bool _ChangeFlag = true;

    public Badge(SceneObject grid, string name, string ground)
    {
        _Grid = grid.Find<Grid>("");
        self = grid.Find(name)!;
        _Border = self.Find<Sprite>("Border");
        _Label = self.Find<Label>("Label");
        Icon = self.Find<Sprite>("Icon");
        Ground = self.Find<Button>(ground);
    }

    public Sprite Icon { get; }

    public Button Ground { get; }

    public bool IsSeen => self.ActiveInHierarchy;

    public bool IsShown
    {
        get => self.ActiveSelf;
        set
        {
            self.SetActive(value);
            _Grid.Reposition();
        }
    }

    /// <summary>Lets a tap tell what the badge is about.</summary>
    public void Explain(string titleKey, string textKey) =>
        Ground.Object.Add<ItemTooltipRecv>().InitData(LocalData.Instance.GetString(titleKey), LocalData.Instance.GetString(textKey), 0);

    /// <summary>Tells whoever points at the badge what it is about.</summary>
    public void Hint(string title, string text) => Ground.Object.GetOrAdd<ItemTooltipRecv>().Hint(title, text);

    /// <summary>Shows the name; the time comes next.</summary>
    public void Begin(string name, float share)
    {
        _Border.Fill = share;
        _Label.Text = name;
        _ChangeFlag = true;
    }

    /// <summary>Shows the time where the name stood, or the other way round.</summary>
    public void Turn(string name, int seconds, float share)
    {
        _Border.Fill = share;
        _Label.Text = _ChangeFlag ? TimeOf(seconds) : name;
        _ChangeFlag = !_ChangeFlag;
    }

    /// <summary>There is no room for hours and minutes.</summary>
    public static string TimeOf(int seconds)
    {
        const int Hour = 3600;
        return Tools.FormatDayTime(seconds < Hour ? seconds : seconds - seconds % Hour);
    }
}
