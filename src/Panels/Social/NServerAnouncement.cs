using Engine;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Shows announcements one after the other: the server's run across a strip three times, news and the game's own stand there as a note until they
/// can be read. While something more urgent speaks, they wait, also from one map to the next.
/// </summary>
public sealed class NServerAnouncement : INUICtrlMsg
{
    const int ServersPasses = 3;
    const int NewsPasses = 1;

    /// <summary>How often a pass is interrupted before it counts all the same.</summary>
    const int Tries = 2;

    const int LongestText = 300;
    const float StripWidth = 440;

    /// <summary>What the plate of a note is at least higher than its text.</summary>
    const float NoteMargins = 20;

    /// <summary>Units of the screen a second.</summary>
    const float Speed = 100;

    const float FadeTime = 0.25f;

    /// <summary>Seconds after which nobody needs to hear what the game has told by a note.</summary>
    const double Patience = 10;

    readonly bool tellsOwnNews;
    readonly SceneObject myRoot;
    readonly Panel strip;
    readonly Label mContent;
    readonly SceneObject note;
    readonly float noteHeight;
    readonly float mfDefaultStartX;

    /// <summary>One queue for the strips of all maps.</summary>
    readonly Queue<AnouncementItem> mqItems = Waiting;

    /// <summary>What runs across this strip.</summary>
    AnouncementItem? shown;

    /// <param name="tellsOwnNews">The world map shows what the game would tell, so no strip needs to cover it.</param>
    public NServerAnouncement(SceneObject uiroot, bool tellsOwnNews)
    {
        this.tellsOwnNews = tellsOwnNews;
        myRoot = UIUtiliy.Make(PathDef.CommonGroup.Anouncement, uiroot);
        strip = myRoot.GetOrAdd<Panel>();
        mContent = myRoot.Find<Label>("Panel/Label");
        var plate = myRoot.Find<Button>("Note");
        plate.Clicked = () => shown?.Dismiss();
        note = plate.Object;
        noteHeight = note.Get<Widget>()!.Height;
        note.Get<LetsWalk>()!.LetsClick = true;
        if (!tellsOwnNews)
        {
            // Under it lies the ground of the world map, where a click means a place.
            var way = note.GetOrAdd<GivesWay>();
            way.Keys = [];
            way.LetsPress = true;
            way.Leave = Withdraw;
        }

        mfDefaultStartX = mContent.Transform.LocalPosition.X;
        strip.Alpha = 0;
        myRoot.SetActive(mqItems.Count > 0);
    }

    static Queue<AnouncementItem> Waiting => World.Current.Get<Queue<AnouncementItem>>();

    /// <summary>Somebody else may log in, whom the last player's news don't concern.</summary>
    public static void Forget() => Waiting.Clear();

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.ShowServerAnouncement)
            Hear(msg);
    }

    public void OnUpdate()
    {
        if (!mqItems.TryPeek(out var item))
            return;

        var isHeard = Voices.Current.IsFree(Voice.Announcement);
        FadeTo(isHeard && shown == item && item.IsInStrip ? 1 : 0);
        if (isHeard)
            Run(item);
        else if (strip.Alpha == 0)
            shown = null;
    }

    /// <summary>Stands by itself, or every message of the interface would use the memory of what is kept here.</summary>
    void Hear(UIMsg msg)
    {
        if (msg.Data is OldNews(var untrue))
        {
            mqItems.FirstOrDefault(known => known.Txt == untrue)?.TakeBack();
            return;
        }

        var item = msg.Data switch
        {
            Func<string?> own => new AnouncementItem(own, NewsPasses, isOwn: true, Patience),
            News(var text, var freshness, var place) => new AnouncementItem(
                () => place is null || place == World.Current.Scenes.Current ? text : null, NewsPasses, isOwn: false, freshness),
            _ => new AnouncementItem(() => (string)msg.Data!, ServersPasses, isOwn: false, double.PositiveInfinity),
        };
        if (mqItems.Any(other => other.Txt == item.Txt))
            return;

        // What the game itself tells is about to happen, and news have waited already.
        AnouncementItem[] later = item.IsOwn ? [.. mqItems.Where(static other => !other.IsOwn)] : [];
        if (later.Length > 0)
        {
            AnouncementItem[] sooner = [.. mqItems.Where(static other => other.IsOwn)];
            mqItems.Clear();
            Array.ForEach(sooner, mqItems.Enqueue);
        }

        mqItems.Enqueue(item);
        Array.ForEach(later, mqItems.Enqueue);
        myRoot.SetActive(true);
    }

    /// <summary>A pass that was interrupted before it could be read, by a fight, a panel or a change of map, comes again.</summary>
    void Run(AnouncementItem item)
    {
        if (shown != item || item.Moved >= item.MoveLen || IsOutdated(item))
            Begin(item);
        else
            item.Moved += Speed * Time.Delta;

        mContent.Transform.LocalPosition = new(mfDefaultStartX - item.Moved, 0, 0);
    }

    /// <summary>Looks once a second whether there is still anything to tell.</summary>
    static bool IsOutdated(AnouncementItem item) =>
        item.IsOwn && (int)(item.Moved / Speed) != (int)((item.Moved + Speed * Time.Delta) / Speed) && item.Txt is null;

    void Begin(AnouncementItem item)
    {
        if (item.HasBeenNoticed)
            item.NoticedCount++;
        if (item.HasBeenRead)
            item.ShowedCount++;
        var isOver = item.ShowedCount == item.Passes || item.NoticedCount == item.Passes * Tries
            || (item.IsOwn && !tellsOwnNews) || item.IsStale;
        if (isOver || item.Txt is not { } text)
        {
            mqItems.Dequeue();
            myRoot.SetActive(mqItems.Count > 0);
            return;
        }

        shown = item;
        mContent.Plain = TextFormat.Cut(text, LongestText);
        note.SetActive(item.Rests);
        var words = note.GetBelow<Label>()!;
        words.Plain = mContent.Plain;
        note.Get<Widget>()!.Height = Math.Max(noteHeight, words.PrintedSize.Y + NoteMargins);
        myRoot.Find("Strip")!.SetActive(!item.Rests);
        myRoot.Find("Panel")!.SetActive(!item.Rests);
        item.TextWidth = mContent.PrintedSize.X;

        // A note stands still, so one reads on where one was interrupted.
        if (!item.Rests)
            item.Moved = 0;
    }

    void Withdraw()
    {
        shown?.Dismiss();
        note.SetActive(false);
    }

    void FadeTo(float alpha)
    {
        var step = Time.Delta / FadeTime;
        strip.Alpha = Math.Clamp(alpha, strip.Alpha - step, strip.Alpha + step);
    }

    sealed class AnouncementItem(Func<string?> t, int passes, bool isOwn, double freshness)
    {
        /// <summary>The strip comes when so much of the text has run into it, and goes when no more is left.</summary>
        const float Seen = 30;

        /// <summary>What has moved so far into the strip can be read.</summary>
        const float Glance = 120;

        /// <summary>For so long a note stays once it has been read, in units of the way of those that run.</summary>
        const float Rest = Speed;

        /// <summary>What stands still is read so much faster than what runs.</summary>
        const float Ease = 0.6f;

        bool isUntrue;

        /// <summary>It stands still.</summary>
        public bool Rests => passes == NewsPasses;

        /// <summary>The text as it is true now; null when there is nothing left to tell.</summary>
        public string? Txt => isUntrue ? null : t();

        /// <summary>The game itself tells it, not the server.</summary>
        public bool IsOwn => isOwn;

        public int Passes => passes;

        double Since { get; } = Time.Now;

        /// <summary>The passes whose beginning could be read, also those that were interrupted.</summary>
        public int NoticedCount { get; set; }

        /// <summary>The passes that could be read to the end.</summary>
        public int ShowedCount { get; set; }

        public float TextWidth { get; set; }

        public float MoveLen => Rests ? ReadingLength + Rest : TextWidth + StripWidth;

        public float Moved { get; set; }

        public void TakeBack()
        {
            isUntrue = true;
            Dismiss();
        }

        /// <summary>The player has clicked it away.</summary>
        public void Dismiss() => Moved = MoveLen;

        /// <summary>So far has the pass come that is under way, or was interrupted.</summary>
        public bool HasBeenNoticed => Moved > Glance;

        public bool HasBeenRead => Moved > ReadingLength;

        float ReadingLength => Glance + TextWidth * (Rests ? Ease : 1);

        /// <summary>It has waited for so long that it is no news any more.</summary>
        public bool IsStale => Moved == 0 && Time.Now - Since > freshness;

        public bool IsInStrip => Moved > Seen && Moved < MoveLen - Seen;
    }
}
