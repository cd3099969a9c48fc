using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Shows notes while a panel lies open: one after the other, where they cover neither values nor buttons.</summary>
public sealed class PanelNotes
{
    /// <summary>Seconds in which a note is read, at least and at most, and the letters that one reads in a second.</summary>
    const float Turn = 1.1f, LongTurn = 3, ReadingPace = 25;

    /// <summary>Seconds after which a note that still waits is no news any more, as when a hundred letters come at once.</summary>
    const float MostWait = 5;

    /// <summary>Seconds in which a panel that opens finds its shape, and the display behind it goes.</summary>
    const double Settling = 0.15;

    /// <summary>How high over the middle of the screen the headlines of panels stand, and half as high as their row is.</summary>
    const float OverMiddle = 321, HalfRow = 18;

    /// <summary>What is higher is the ground of something.</summary>
    const float HighestHeadline = 90;

    /// <summary>
    /// Where nothing is free the text lies over the headline. It is no wider than this, and leaves so much free on either side, where builders read
    /// what their home is worth.
    /// </summary>
    const float MostWidth = 520, SideWidth = 410;

    /// <summary>A text beside a headline takes no more room than this, and leaves so much free on either side.</summary>
    const float LeastGap = 150, Rim = 32;

    /// <summary>So wide a letter is there, and so many lines stand over the panel.</summary>
    const float LetterWidth = 6.9f, MostLines = 4;

    /// <summary>Covers a headline.</summary>
    static readonly Vector2 least = new(350, 38);

    /// <summary>The texts that wait for their turn.</summary>
    readonly List<string> waiting = [];

    SceneObject? shown;
    string lastText = "";
    double nextTurn;

    /// <summary>When a note last came up at once, and until when that or a later one is read.</summary>
    double lastAnswer, answerEnd;

    /// <summary>How the player does, which he also reads beside a small window.</summary>
    public SceneObject? Plate { get; set; }

    public static PanelNotes Current => World.Current.Get<PanelNotes>();

    /// <param name="uiRoot">The scene's interface.</param>
    /// <param name="text">A note that repeats the last one takes its place at once.</param>
    /// <param name="make">Makes the note where there is room.</param>
    /// <param name="isUrgent">
    /// It waits for no other. Nor does the first one after the player has done something: he wants to know what came of it.
    /// </param>
    public void Add(SceneObject uiRoot, string text, Func<NoteRoom, SceneObject?> make, bool isUrgent)
    {
        if (uiRoot.GetAbove<UIRoot>() is not { } screen)
            return;

        var isRepeated = text == lastText && Time.Real < nextTurn;
        var isAnswer = !isRepeated && Input.Current.LastPressed > lastAnswer;
        var wait = isRepeated ? 0 : Math.Max(Settling, isUrgent || isAnswer ? 0 : nextTurn - Time.Real);
        if (wait > MostWait)
            return;

        lastText = text;
        if (!isRepeated)
            nextTurn = Time.Real + wait + TimeToRead(text);
        if (isAnswer)
        {
            lastAnswer = Time.Now;
            answerEnd = nextTurn;
        }

        if (wait == 0)
        {
            Show(screen, text.Length, make);
            return;
        }

        waiting.Add(text);
        screen.Run(ShowLater(screen, text, make, (float)wait, isAnswer || isUrgent));
    }

    /// <summary>What begins with these words isn't true any more, and needn't be told.</summary>
    public void TakeBack(string words) => waiting.RemoveAll(text => text.StartsWith(words, StringComparison.Ordinal));

    static float TimeToRead(string text) => Math.Clamp(text.Length / ReadingPace, Turn, LongTurn);

    /// <summary>Whether something of another panel has come to stand where a note lies that has had a gap to itself.</summary>
    static bool IsTaken(UIRoot screen, NoteRoom room, SceneObject note) => room.Least == default && Voices.Current.IsHeard(Voice.Panel)
        && ListTaken(screen, note).Any(taken => taken.To > room.Place.X - room.MostWidth / 2 && taken.From < room.Place.X + room.MostWidth / 2);

    /// <summary>The widest gap in the row of the headline, or the headline's own place when the text doesn't fit there.</summary>
    NoteRoom FindRoom(UIRoot screen, int letters)
    {
        var (from, to) = FindGap(screen);
        var room = to - from - 2 * Rim;
        if (room >= LeastGap && letters * LetterWidth <= MostLines * room)
            return new NoteRoom(new Vector3((from + to) / 2, OverMiddle, 0), room, 18, default);

        var width = Math.Min(MostWidth, screen.ActiveWidth - 2 * SideWidth);
        return new NoteRoom(new Vector3(0, OverMiddle, 0), width, 20, Vector2.Min(least, least with { X = width }));
    }

    (float From, float To) FindGap(UIRoot screen)
    {
        var end = screen.ActiveWidth / 2;
        (float From, float To) widest = default;
        var free = Plate.OrNull() is { ActiveInHierarchy: true } plate
            ? screen.Transform.ToLocal(plate.Transform.ToWorld(new Vector3(WidgetBounds.Below(plate).High, 0))).X
            : -end;
        foreach (var (from, to) in ListTaken(screen).Append((end, end)).Order())
        {
            if (from - free > widest.To - widest.From)
                widest = (free, from);
            free = Math.Max(free, to);
        }

        return widest;
    }

    /// <summary>From where to where things stand in the row of the headline. What a box dims is free.</summary>
    static IEnumerable<(float From, float To)> ListTaken(UIRoot screen, SceneObject? note = null)
    {
        List<SceneObject> row = [.. screen.Object.GetAllBelow<Widget>()
            .Where(widget => widget.IsRunning && widget.Object.Get<Layout>() is null && !(note is not null && widget.Object.IsBelow(note))
                && EdgesOf(screen, widget) is var (low, high) && high.X > low.X && high.Y - low.Y is > 0 and < HighestHeadline
                && low.Y < OverMiddle + HalfRow && high.Y > OverMiddle - HalfRow)
            .Select(static widget => widget.Object)];
        Pointer.Current.RemoveCovered(row);
        return row.Select(item => EdgesOf(screen, item.Get<Widget>()!)).Select(static edges => (edges.Low.X, edges.High.X));
    }

    static (Vector3 Low, Vector3 High) EdgesOf(UIRoot screen, Widget widget)
    {
        var (low, high) = widget.Extent;
        return (screen.Transform.ToLocal(widget.Transform.ToWorld(new Vector3(low, 0))),
            screen.Transform.ToLocal(widget.Transform.ToWorld(new Vector3(high, 0))));
    }

    IEnumerator<IWaitable?> ShowLater(UIRoot screen, string text, Func<NoteRoom, SceneObject?> make, float wait, bool isNext)
    {
        var since = Time.Real;
        yield return Wait.Seconds(wait);
        while (!isNext && Time.Real < answerEnd)
            yield return null;

        if (!waiting.Remove(text) || Time.Real - since > MostWait)
            yield break;

        // An answer may have kept several waiting, which still come one after the other.
        if (!isNext)
            answerEnd = Time.Real + TimeToRead(text);
        Show(screen, text.Length, make);
    }

    void Show(UIRoot screen, int letters, Func<NoteRoom, SceneObject?> make)
    {
        shown.OrNull()?.DestroyNow();
        var room = FindRoom(screen, letters);
        shown = make(room);
        if (shown is not null)
            screen.Run(MakeWay(screen, letters, make, room, shown));
    }

    /// <summary>A note that is still read when another panel opens finds itself a place beside that one's headline.</summary>
    IEnumerator<IWaitable?> MakeWay(UIRoot screen, int letters, Func<NoteRoom, SceneObject?> make, NoteRoom room, SceneObject note)
    {
        while (note.Exists() && note == shown)
        {
            yield return Wait.Seconds((float)Settling);
            if (note.Missing() || note != shown || !IsTaken(screen, room, note))
                continue;

            // Meanwhile the next one may have come, or the panel may have gone, and the note with it to where notes stand then.
            yield return Wait.Seconds((float)Settling);
            if (note.Exists() && note == shown && Voices.Current.IsHeard(Voice.Panel))
                Show(screen, letters, make);
        }
    }
}
