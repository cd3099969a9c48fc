using Engine;

namespace Zell.UI;

/// <summary>Says at the edge of the screen what the guide's hand would show, for as long as the player has no time for the hand.</summary>
sealed class GuideReminder(SceneObject uiroot)
{
    const string Template = "UI/Guide/Reminder";

    SceneObject? line;

    /// <param name="talk">What the hand would say.</param>
    /// <param name="target">The button at which it would point. The button's key does the same.</param>
    public void Show(string talk, SceneObject target)
    {
        if (line.OrNull() is not null)
            return;

        line = UIUtiliy.Open(Template, uiroot);
        line?.Find<Label>("Label").Text = talk;
        line?.Find<Label>("Key/Label").Text = target.GetBelow<HotKey>()?.Key.ToString() ?? "";
    }

    public void Hide()
    {
        line.OrNull()?.Destroy();
        line = null;
    }
}
