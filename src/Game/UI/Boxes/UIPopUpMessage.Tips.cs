using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class UIPopUpMessage
{
    const float RiseTime = 0.5f;
    const float TipTime = 2;
    const float LongestTipTime = 5;

    /// <summary>A player who has looked at a button sees a note beside it only so much later.</summary>
    const float LookTime = 2;

    /// <summary>So many letters are read in a second.</summary>
    const float ReadingPace = 18;

    const float LevelTipTime = 1;
    const float GainTime = 0.5f;

    /// <summary>Right over the widgets of the heads-up display.</summary>
    const int GainDepth = 3;

    /// <param name="uiRoot">The scene's interface.</param>
    /// <param name="displayPos">Where it comes from.</param>
    /// <param name="sContent">What it says.</param>
    /// <param name="isShowBg">Whether it has a ground.</param>
    /// <param name="offset">How far it moves.</param>
    /// <param name="isUrgent">Whether it tells of danger, and waits for no other note.</param>
    public static void ShowTipMsg(
        SceneObject uiRoot, Vector3 displayPos, string sContent, bool isShowBg, Vector3 offset, bool isUrgent = false) =>
        new Tip(uiRoot, PathDef.CommonGroup.UITipBoxMessage, sContent, TimeToRead(sContent), isUrgent).Show(displayPos, offset, isShowBg);

    /// <summary>Takes notes away that begin with words which the player has heeded, or all of them when there is greater news.</summary>
    public static void TakeBack(SceneObject uiRoot, string words = "")
    {
        foreach (var note in uiRoot.Children.Where(Tip.IsNote).ToArray())
        {
            if (note.Find<Label>("txt_content").Text.StartsWith(words, StringComparison.Ordinal))
                note.Destroy();
        }

        PanelNotes.Current.TakeBack(words);
    }

    public static void ShowLeaveMappMsg(
        SceneObject uiRoot, Vector3 displayPos, string sContent, bool isShowBg, Vector3 offset, float showTime) =>
        new Tip(uiRoot, PathDef.CommonGroup.UITipBoxMessageForLeaveMap, sContent, showTime).Show(displayPos, offset, isShowBg);

    /// <summary>A short note of experience or a new level.</summary>
    public static void ShowLevelExpTip(SceneObject uiRoot, string sContent, Vector3 displayPos, Vector3 offset, Color color)
    {
        if (Rise(uiRoot, PathDef.CommonGroup.UITipBoxMessage, displayPos, offset, sContent, RiseTime, LevelTipTime) is not { } tip)
            return;

        tip.Find<Sprite>("bg").Object.SetActive(false);
        tip.Find<Label>("txt_content").Color = color;
    }

    /// <summary>A figure that rises from what it has filled.</summary>
    public static void ShowGainTip(SceneObject uiRoot, Vector3 displayPos, string sContent, Vector3 offset)
    {
        if (Rise(uiRoot, PathDef.CommonGroup.UITipBoxMessage, displayPos, offset, sContent, GainTime, GainTime) is not { } tip)
            return;

        tip.Find<Panel>("").Depth = GainDepth;
        tip.Find<Sprite>("bg").Object.SetActive(false);
    }

    /// <summary>In a fight nobody reads, and a note covers what happens.</summary>
    internal static float TimeToRead(string text)
    {
        var lookTime = Danger.Current.IsNear ? 0 : LookTime;
        return Math.Clamp(lookTime + text.Length / ReadingPace, TipTime, LongestTipTime);
    }

    /// <summary>Lets a note rise and fade; null when there is no such template.</summary>
    static SceneObject? Rise(SceneObject uiRoot, string path, Vector3 from, Vector3 way, string text, float fadeTime, float showTime)
    {
        if (UIUtiliy.Open(path, uiRoot) is not { } tip)
            return null;

        var place = tip.Find<TweenPosition>("");
        place.From = from;
        place.To = from + way;
        place.Duration = RiseTime;
        var fade = tip.Find<TweenAlpha>("");
        fade.Duration = fadeTime;
        tip.Destroy(showTime);
        place.Sample(0);
        place.PlayForward();
        fade.PlayForward();
        tip.Find<Label>("txt_content").Text = text;
        return tip;
    }

    /// <summary>
    /// A note in the middle of the screen. There it would lie on the text of a panel: it goes to where one leaves room, also when the panel
    /// opens later.
    /// </summary>
    sealed class Tip(SceneObject uiRoot, string path, string text, float showTime, bool isUrgent = false)
    {
        const int Depth = 40;

        /// <summary>
        /// In a fight notes hang from here, in units over the middle, and so close to each other. When somebody whom the player fights is up there, they
        /// stand in the lower left corner, and only so high: he needs the lower middle to run. At the wheel the pedals are there.
        /// </summary>
        const float Rim = 338, RimGap = 26, Foot = -322, MostFromFoot = 92;

        /// <summary>The same in the corner while the tape with its lines lies there.</summary>
        const float OverTape = -130;

        /// <summary>How wide their texts are, up there and in the corner, and how far from the middle that ends.</summary>
        const int Width = 520, CornerWidth = 330;

        /// <summary>How wide their texts are in the middle while the village's signs hang beside them.</summary>
        const int WidthBesideSigns = 440;
        const float CornerEnd = -210;

        /// <summary>What notes leave free below something else, and how high the picture is.</summary>
        const float NoteGap = 4, ScreenHeight = 720;

        /// <summary>
        /// The parts of the picture that notes cover at its upper and lower edge, and on either side of their own middle, which is here in the corner.
        /// </summary>
        const float RimPart = 0.16f, FootPart = 0.24f, SidePart = 0.23f, CornerMiddle = 0.19f;

        /// <summary>The metres from somebody's feet to the top of his name, and of his head.</summary>
        const float NameHeight = 2.8f, HeadHeight = 1.8f;

        /// <summary>Seconds after which notes may change sides once more.</summary>
        const double Calm = 1.5;

        /// <summary>Seconds after which a note that finds no room is no news any more.</summary>
        const double MostWait = 6;

        /// <summary>
        /// Seconds in which a player sees what a note is about. Only one that he hasn't seen yet goes on over a panel that he opens, if there is so
        /// much time left.
        /// </summary>
        const double Glance = 1;

        /// <summary>Seconds in which one panel opens in place of another.</summary>
        const float Change = 0.15f;

        /// <summary>So much further than the ground reaches the plate around it.</summary>
        static readonly Vector2 plateRim = new(26, 13);

        const string AtRim = nameof(PathDef.CommonGroup.UITipBoxMessage) + "AtRim", CountAtRim = AtRim + "Count";

        readonly double since = Time.Now;

        /// <summary>When it came up over a panel.</summary>
        double? shownSince;

        bool IsCount => path == PathDef.CommonGroup.UITipBoxMessageForLeaveMap;

        public void Show(Vector3 place, Vector3 way, bool hasGround)
        {
            if (Voices.Current.IsHeard(Voice.Panel))
            {
                ShowOverPanel();
                return;
            }

            if (Make(place, way, showTime) is not { } tip)
                return;

            var ground = tip.Find<Sprite>("bg");
            ground.Object.SetActive(hasGround);
            if (hasGround)
            {
                FitGround(tip, default);
                if (!Danger.Current.HasPassed)
                    HangFromRim(tip);
                else if (!StandClear(tip))
                    return;
            }

            tip.Find<Panel>("").Run(GiveWay(tip, hasGround, Time.Now + showTime));
        }

        /// <summary>A number of a countdown, of which the next takes its place.</summary>
        static bool IsCountdown(SceneObject tip) =>
            tip.Name == CountAtRim || tip.Name.StartsWith(nameof(PathDef.CommonGroup.UITipBoxMessageForLeaveMap), StringComparison.Ordinal);

        /// <summary>The templates of notes have names that begin alike.</summary>
        internal static bool IsNote(SceneObject shown) => shown.Name.StartsWith(nameof(PathDef.CommonGroup.UITipBoxMessage), StringComparison.Ordinal);

        /// <summary>The other notes with a ground, from the oldest.</summary>
        static List<SceneObject> Others(SceneObject tip) =>
            [.. tip.Parent!.Children.Where(other => other != tip && IsNote(other) && other.Find("bg")!.ActiveSelf)];

        static NoteColumn.Span SpanOf(SceneObject tip) => new(tip.Find<TweenPosition>("").To.Y, tip.Find<Sprite>("bg").Height);

        static bool IsUnderSigns(Label text) => text.Width > WidthBesideSigns && Voices.Current.IsHeard(Voice.Signs);

        static void FitGround(SceneObject tip, Vector2 least)
        {
            var label = tip.Find<Label>("txt_content");
            if (IsUnderSigns(label))
                label.Width = WidthBesideSigns;
            label.BalanceLines();
            tip.Find<Sprite>("bg").Size = Vector2.Max(least, Vector2.Truncate(label.PrintedSize));
        }

        static void Lift(TweenPosition tip, float height, float aside = 0)
        {
            var lift = new Vector3(aside, height, 0);
            tip.From += lift;
            tip.To += lift;
            tip.Transform.LocalPosition += lift;
        }

        SceneObject? Make(Vector3 place, Vector3 way, float time)
        {
            var tip = Rise(uiRoot, path, place, way, text, time, time);
            tip?.Find<Panel>("").Depth = Depth;
            return tip;
        }

        /// <summary>
        /// Finds a place where the note covers no other one; that of a note which it repeats, or of a countdown's last number, is free. Where there
        /// is none, the oldest go for one of danger, and any other waits. Answers false then.
        /// </summary>
        bool StandClear(SceneObject tip)
        {
            var others = Others(tip);
            if (others.Find(other => other.Find<Label>("txt_content").Text == text || (IsCount && other.Name == tip.Name)) is { } repeated)
            {
                others.Remove(repeated);
                repeated.Destroy();
            }

            var (own, height) = SpanOf(tip);
            var place = NoteColumn.FindRoom([.. others.Select(SpanOf)], own, height);
            while (place is null && (isUrgent || IsCount) && others.Count > 0)
            {
                others[0].Destroy();
                others.RemoveAt(0);
                place = NoteColumn.FindRoom([.. others.Select(SpanOf)], own, height);
            }

            if (place is null && others.Count > 0)
            {
                tip.DestroyNow();
                uiRoot.GetAbove<UIRoot>()?.Run(ShowLater(others, new Vector3(0, own, 0)));
                return false;
            }

            Lift(tip.Find<TweenPosition>(""), (place ?? own) - own);
            return true;
        }

        /// <summary>Comes again as soon as one of the others has gone.</summary>
        IEnumerator<IWaitable?> ShowLater(List<SceneObject> others, Vector3 place)
        {
            while (others.TrueForAll(static other => other.Exists()))
                yield return null;

            if (Time.Now - since < MostWait)
                Show(place, default, true);
        }

        /// <summary>
        /// In a fight the middle belongs to whoever comes, and the signs at the upper rim have gone. Earlier notes hang below a new one, and one
        /// that it repeats goes.
        /// </summary>
        static void HangFromRim(SceneObject tip)
        {
            var text = tip.Find<Label>("txt_content").Text;
            var rim = RimOver(tip);
            var isCount = IsCountdown(tip);

            var foot = WorldAnchor.Instance.IsTapeAside ? OverTape : Foot;

            // A player who runs looks for a number where the last one was.
            var isLow = ChariotComponent.AtWheel is null && !(isCount && Danger.FindGreatName(Danger.Reach) is null)
                && CountFoesAt(isTop: true, (Rim - rim) / ScreenHeight) > CountFoesAt(isTop: false, (foot - Foot) / ScreenHeight);
            var edge = isLow ? foot : rim;
            Hang(tip);
            foreach (var other in Others(tip).OrderByDescending(static other => MathF.Abs(SpanOf(other).Middle)))
            {
                var isRepeated = other.Find<Label>("txt_content").Text == text || (isCount && IsCountdown(other));
                if (isRepeated || (isLow ? edge > foot + MostFromFoot : edge < NoteColumn.Bottom))
                    other.Destroy();
                else
                    Hang(other);
            }

            void Hang(SceneObject note)
            {
                note.Find<Label>("txt_content").Width = isLow ? CornerWidth : Width;
                FitGround(note, default);
                var (middle, height) = SpanOf(note);
                var up = isLow ? 1 : -1;
                var place = note.Find<TweenPosition>("");
                var aside = isLow ? CornerEnd - plateRim.X - note.Find<Sprite>("bg").Width / 2 : 0;
                note.Name = IsCountdown(note) ? CountAtRim : AtRim;
                Lift(place, edge + up * height / 2 - middle, aside - place.To.X);
                edge += up * (height + RimGap);
            }
        }

        /// <summary>The upper rim, or the lower edge of what hangs there for as long as the fight lasts.</summary>
        static float RimOver(SceneObject tip)
        {
            if (WorldAnchor.Instance.Score.OrNull() is not { ActiveInHierarchy: true } score)
                return Rim;

            var edge = score.Transform.ToWorld(new Vector3(WidgetBounds.Below(score).Low, 0));
            return tip.Parent!.Transform.ToLocal(edge).Y - plateRim.Y - NoteGap;
        }

        /// <summary>
        /// How many of those whom the player fights, or steals up to, are to be seen where notes would cover them or their names. Whom he aims at
        /// counts for more than all others, and so does somebody great.
        /// </summary>
        /// <param name="isTop">At the upper edge, or else in the lower left corner.</param>
        /// <param name="inwards">The part of the picture by which notes are farther from the edge there.</param>
        static int CountFoesAt(bool isTop, float inwards)
        {
            const int Crowd = 100;
            if (Camera.Main is not { } camera || SceneUnitContainer.MainPlayer is not { } player)
                return 0;

            var count = 0;

            var middle = isTop ? 0.5f : CornerMiddle;
            var target = (player as CharacterPlayer)?.mnCurrentTargetSrl;
            var mobs = SceneUnitContainer.Mobs;
            for (var i = 0; i < mobs.Count; i++)
            {
                if (!mobs[i].IsAlive || (mobs[i].Srl != target && !Danger.IsAfter(mobs[i], player.Srl) && !IsStalked(mobs[i])))
                    continue;

                var feet = camera.ToViewport(mobs[i].Position);
                var name = camera.ToViewport(mobs[i].Position + Vector3.UnitY * NameHeight);
                if (feet is { Z: > 0, Y: > 0 and < 1 } && MathF.Abs(feet.X - middle) < SidePart
                    && (isTop ? name.Y > 1 - RimPart - inwards : feet.Y < FootPart + inwards))
                    count += mobs[i].Srl == target || mobs[i].CProperty is MonsterProperty { IsGreat: true } ? Crowd : 1;
            }

            return count;
        }

        /// <summary>Makes room for a panel that opens, and a note in the middle also for whoever comes at the player.</summary>
        IEnumerator<IWaitable?> GiveWay(SceneObject tip, bool isInMiddle, double end)
        {
            var hungAt = Time.Now;
            while (!Voices.Current.IsHeard(Voice.Panel))
            {
                var isInWay = tip.Name is AtRim or CountAtRim
                    ? LiesOnPedals(tip) || LiesOnTape(tip) || (Time.Now - hungAt > Calm && (CoversName(tip) || CoversStalked(tip)))
                    : !Danger.Current.HasPassed || CoversName(tip) || CoversStalked(tip) || CoversPlayer(tip);

                // One whose place the next has just taken must not take it back.
                if (isInMiddle && isInWay && !tip.IsCondemned)
                {
                    HangFromRim(tip);
                    hungAt = Time.Now;
                }

                if (isInMiddle && IsUnderSigns(tip.Find<Label>("txt_content")))
                    FitGround(tip, default);
                yield return null;
            }

            tip.Destroy();
            showTime = (float)(end - Time.Now);
            if (showTime > Glance && Time.Now - since < Glance)
                ShowOverPanel();
        }

        /// <summary>The player has got into his vehicle with a note in the corner.</summary>
        static bool LiesOnPedals(SceneObject tip) => ChariotComponent.AtWheel is not null && SpanOf(tip).Middle < 0;

        /// <summary>The news on the tape have come to where the note stands.</summary>
        static bool LiesOnTape(SceneObject tip) => WorldAnchor.Instance.IsTapeAside && SpanOf(tip).Middle < OverTape;

        /// <summary>The note lies on the name of whom the player has before him. It may be about him.</summary>
        static bool CoversName(SceneObject tip)
        {
            if (WorldAnchor.Instance.TargetPlate.OrNull() is not { ActiveInHierarchy: true } plate)
                return false;

            var reach = tip.Find<Sprite>("bg").Size / 2 + plateRim;
            var at = tip.Transform.ToLocal(plate.Transform.Position);
            var (low, high) = WidgetBounds.Below(plate);
            return at.X + low.X < reach.X && at.X + high.X > -reach.X && at.Y + low.Y < reach.Y && at.Y + high.Y > -reach.Y;
        }

        /// <summary>The player steals up to somebody who hasn't noticed him yet.</summary>
        static bool IsStalked(ICharacterUnit mob) => mob is AIDriveComponent { IsAlive: true, WatchRange: > 0 }
            && SceneUnitContainer.MainPlayer is MainPlayerComponent { MotionState: PlayerMotionState.Crouching };

        static bool CoversStalked(SceneObject tip)
        {
            var mobs = SceneUnitContainer.Mobs;
            for (var i = 0; i < mobs.Count; i++)
            {
                if (IsStalked(mobs[i]) && Covers(tip, mobs[i].Position, NameHeight))
                    return true;
            }

            return false;
        }

        /// <summary>The camera has leaned away from the player, to whoever comes, and he stands higher up than usual.</summary>
        static bool CoversPlayer(SceneObject tip) => SceneUnitContainer.MainPlayer is { } player && Covers(tip, player.Position, HeadHeight);

        static bool Covers(SceneObject tip, Vector3 place, float height)
        {
            if (Camera.Main is not { } main || UIManager.Instance.UICamera is not { } uiCamera || main.ToViewport(place) is not { Z: > 0 } seen)
                return false;

            var reach = tip.Find<Sprite>("bg").Size / 2 + plateRim;
            var feet = tip.Transform.ToLocal(uiCamera.FromViewport(seen));
            var top = tip.Transform.ToLocal(uiCamera.FromViewport(main.ToViewport(place + Vector3.UnitY * height)));
            return MathF.Abs(feet.X) < reach.X && feet.Y < reach.Y && top.Y > -reach.Y;
        }

        void ShowOverPanel() => PanelNotes.Current.Add(uiRoot, text, ShowIn, isUrgent);

        SceneObject? ShowIn(NoteRoom room)
        {
            // Whatever finds another place has been read for a while.
            shownSince ??= Time.Now;
            var left = showTime - (float)(Time.Now - shownSince.Value);
            if (left <= 0 || Make(room.Place, default, left) is not { } tip)
                return null;

            var label = tip.Find<Label>("txt_content");
            label.Width = room.MostWidth;
            label.FontSize = room.FontSize;
            tip.Find("bg")!.SetActive(true);
            FitGround(tip, room.Least);
            if (uiRoot.GetAbove<UIRoot>() is { ActiveHeight: var height })
                Lift(tip.Find<TweenPosition>(""), Math.Min(0, height / 2 - room.Place.Y - WidgetBounds.Below(tip).High.Y));
            tip.Find<Panel>("").Run(GoBack(tip, left));
            return tip;
        }

        /// <summary>Once no panel is open it goes on where notes stand then.</summary>
        IEnumerator<IWaitable?> GoBack(SceneObject tip, float left)
        {
            var end = Time.Now + left;
            do
            {
                yield return Wait.Seconds(Change);
            }
            while (Voices.Current.IsHeard(Voice.Panel));

            tip.Destroy();
            showTime = (float)(end - Time.Now);
            if (showTime <= Glance)
                yield break;

            // Now that he reads it here, no announcement needs to repeat it.
            Show(NUIController.TipPlace, default, true);
            Post(UIMsg.MsgCode.ShowServerAnouncement, new OldNews(text));
        }
    }
}
