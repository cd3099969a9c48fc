using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Shows notes while a panel lies open: one after the other, where they cover neither values nor buttons.</summary>
public sealed class PanelNotes
{
    /// <summary>Seconds in which a note is read.</summary>
    const float Turn = 1.1f;

    /// <summary>Seconds after which a note that still waits is no news any more, as when a hundred letters come at once.</summary>
    const float MostWait = 5;

    /// <summary>How high over the middle of the screen the headlines of panels stand.</summary>
    const float OverMiddle = 321;

    /// <summary>No tab is wider, and no wall behind a panel is as narrow.</summary>
    const float WidestTab = 300;

    /// <summary>
    /// The text is no wider than this, and leaves so much free on either side, where builders read what their home is worth.
    /// </summary>
    const float MostWidth = 520, SideWidth = 410;

    /// <summary>Covers a headline.</summary>
    static readonly Vector2 least = new(350, 38);

    /// <summary>The room between the tabs that some panels have in place of a headline, and the button that closes them.</summary>
    const float BesideTabs = 356, NarrowWidth = 176;

    /// <summary>Where tabs lie in a headline's place, from its middle: an odd number of them, or an even one with a gap there.</summary>
    static readonly float[] tabs = [0, -170, 170, -85, 85];

    SceneObject? shown;
    string lastText = "";
    double nextTurn;

    public static PanelNotes Current => World.Current.Get<PanelNotes>();

    /// <param name="uiRoot">The scene's interface.</param>
    /// <param name="text">A note that repeats the last one takes its place at once.</param>
    /// <param name="make">Makes the note where there is room.</param>
    public void Add(SceneObject uiRoot, string text, Func<NoteRoom, SceneObject?> make)
    {
        if (uiRoot.GetAbove<UIRoot>() is not { } screen)
            return;

        var isRepeated = text == lastText && Time.Real < nextTurn;
        var wait = isRepeated ? 0 : Math.Max(0, nextTurn - Time.Real);
        if (wait > MostWait)
            return;

        lastText = text;
        if (!isRepeated)
            nextTurn = Time.Real + wait + Turn;
        if (wait == 0)
            Show(screen, make);
        else
            screen.Run(ShowLater(screen, make, (float)wait));
    }

    /// <summary>The headline's place, or beside the tabs when there are any.</summary>
    static NoteRoom FindRoom(UIRoot screen)
    {
        var middle = new Vector3(0, OverMiddle, 0);
        if (Array.Exists(tabs, tab => IsTab(screen, middle with { X = tab })))
            return new NoteRoom(middle with { X = BesideTabs }, NarrowWidth, 18, default);

        var width = Math.Min(MostWidth, screen.ActiveWidth - 2 * SideWidth);
        return new NoteRoom(middle, width, 20, Vector2.Min(least, least with { X = width }));
    }

    static bool IsTab(UIRoot screen, Vector3 place)
    {
        var pixel = PixelView.Current.ToPixels(screen.Transform.ToWorld(place));
        return Pointer.Current.FindAt(pixel with { Y = Screen.Current.Height - pixel.Y })?.Get<Widget>() is { Width: < WidestTab };
    }

    IEnumerator<IWaitable?> ShowLater(UIRoot screen, Func<NoteRoom, SceneObject?> make, float wait)
    {
        yield return Wait.Seconds(wait);
        Show(screen, make);
    }

    void Show(UIRoot screen, Func<NoteRoom, SceneObject?> make)
    {
        shown.OrNull()?.Destroy();
        shown = make(FindRoom(screen));
    }
}
