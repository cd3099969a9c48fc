using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells the player things: notes that rise and fade, and boxes that wait for an answer.</summary>
public static partial class UIPopUpMessage
{
    const int TipDepth = 40;
    const float TipTime = 2;
    const float LevelTipTime = 1;
    const float TipGap = 30;
    const float RiseTime = 0.5f;
    const string DrawingBox = "UI/Chariot/ChariotDrawingReceive";

    public static void ShowTipMsg(SceneObject uiRoot, Vector3 displayPos, string sContent, bool isShowBg, Vector3 offset) =>
        ShowTipMsg(uiRoot, displayPos, sContent, isShowBg, offset, TipDepth, TipTime);

    public static void ShowTipMsg(
        SceneObject uiRoot, Vector3 displayPos, string sContent, bool isShowBg, Vector3 offset, int panelDepth, float showTime) =>
        ShowTipMsg(uiRoot, displayPos, sContent, isShowBg, offset, panelDepth, PathDef.CommonGroup.UITipBoxMessage, showTime);

    public static void ShowLeaveMappMsg(
        SceneObject uiRoot, Vector3 displayPos, string sContent, bool isShowBg, Vector3 offset, float showTime) =>
        ShowTipMsg(uiRoot, displayPos, sContent, isShowBg, offset, TipDepth, PathDef.CommonGroup.UITipBoxMessageForLeaveMap, showTime);

    /// <param name="panelDepth">Above 0 puts the note on a depth of its own.</param>
    /// <param name="path">The template of the note.</param>
    /// <param name="showTime">Seconds until it has gone.</param>
    public static void ShowTipMsg(
        SceneObject uiRoot, Vector3 displayPos, string sContent, bool isShowBg, Vector3 offset, int panelDepth, string path, float showTime)
    {
        if (panelDepth == TipDepth && Voices.Current.IsHeard(Voice.Panel))
        {
            ShowOverPanel();
            return;
        }

        if (Show(displayPos, offset, isShowBg, null) is not { } free)
            return;

        if (isShowBg)
            LiftEarlierTips(free, free.Find<Sprite>("bg").Height + TipGap);
        if (panelDepth == TipDepth)
            free.Find<Panel>("").Run(GiveWay(free, ShowOverPanel));

        void ShowOverPanel() => PanelNotes.Current.Add(uiRoot, sContent, room => Show(room.Place, default, true, room));

        SceneObject? Show(Vector3 place, Vector3 way, bool hasGround, NoteRoom? room)
        {
            if (Rise(uiRoot, path, place, way, sContent, showTime, showTime) is not { } tip)
                return null;

            if (panelDepth > 0 && tip.Get<Panel>() is { } panel)
                panel.Depth = panelDepth;
            var ground = tip.Find<Sprite>("bg");
            var text = tip.Find<Label>("txt_content");
            ground.Object.SetActive(hasGround);
            if (room is { MostWidth: var width })
            {
                text.Width = width;
                text.FontSize = room.FontSize;
            }

            if (hasGround)
                ground.Size = Vector2.Max(room?.Least ?? default, Vector2.Truncate(text.PrintedSize));
            if (room is not null && uiRoot.GetAbove<UIRoot>() is { ActiveHeight: var height })
                Lift(tip.Find<TweenPosition>(""), Math.Min(0, height / 2 - place.Y - WidgetBounds.Below(tip).High.Y));
            return tip;
        }
    }

    /// <summary>A note in the middle of the screen would lie on the text of a panel that opens under it.</summary>
    static IEnumerator<IWaitable?> GiveWay(SceneObject note, Action showOverPanel)
    {
        while (!Voices.Current.IsHeard(Voice.Panel))
            yield return null;

        note.Destroy();
        showOverPanel();
    }

    /// <summary>A short note of experience or a new level.</summary>
    public static void ShowLevelExpTip(SceneObject uiRoot, string sContent, Vector3 displayPos, Vector3 offset, Color color)
    {
        if (Rise(uiRoot, PathDef.CommonGroup.UITipBoxMessage, displayPos, offset, sContent, RiseTime, LevelTipTime) is not { } tip)
            return;

        tip.Find<Sprite>("bg").Object.SetActive(false);
        tip.Find<Label>("txt_content").Color = color;
    }

    public static void ShowMsgYes(SceneObject uiRoot, string sContent, NMessageBoxYes.OnClicked? okDelegate)
    {
        if (UIUtiliy.Open(PathDef.CommonGroup.MsgBoxYes, uiRoot) is { } root)
            new NMessageBoxYes(root).Show(sContent, okDelegate);
    }

    public static void ShowMsgYesNo(SceneObject uiRoot, string sContent, NMessageBoxYesNo.OnClicked? okDelegate) =>
        ShowMsgYesNo(uiRoot, sContent, null, null, okDelegate);

    public static void ShowMsgYesNo(
        SceneObject uiRoot, string sContent, string? noContent, string? yesContent,
        NMessageBoxYesNo.OnClicked? okDelegate, NMessageBoxYesNo.OnClicked? cancelDelegate = null) =>
        Ask(PathDef.CommonGroup.MsgBoxYesNo, uiRoot, sContent, 0, noContent, yesContent, okDelegate, cancelDelegate);

    /// <summary>Shows that a blueprint of a vehicle was found.</summary>
    public static void ShowDrawingUnlock(
        SceneObject uiRoot, string sContent, string? no, string? yes,
        NMessageBoxYesNo.OnClicked? okDelegate, NMessageBoxYesNo.OnClicked? cancelDelegate) =>
        Ask(DrawingBox, uiRoot, sContent, 0, no, yes, okDelegate, cancelDelegate);

    /// <summary>Asks whether the player pays a price in gold.</summary>
    public static void ShowMsgBuy(SceneObject uiRoot, string sContent, int goldNumber, NMessageBoxYesNo.OnClicked? okDelegate) =>
        Ask(PathDef.CommonGroup.MsgBoxYesNo, uiRoot, sContent, goldNumber, null, null, okDelegate, null);

    public static void ShowMsgBoxPhysical(
        SceneObject uiRoot, string sContent, int goldNumber, NMessageBoxPhysical.OnClicked? okDelegate,
        NMessageBoxPhysical.OnClicked? okDelegate2)
    {
        if (UIUtiliy.Open(PathDef.CommonGroup.MsgBoxPhysical, uiRoot) is { } root)
            new NMessageBoxPhysical(root, goldNumber).Show(sContent, okDelegate, okDelegate2, null);
    }

    static void Ask(
        string path, SceneObject uiRoot, string sContent, int goldNumber, string? no, string? yes,
        NMessageBoxYesNo.OnClicked? okDelegate, NMessageBoxYesNo.OnClicked? cancelDelegate)
    {
        if (UIUtiliy.Open(path, uiRoot) is { } root)
            new NMessageBoxYesNo(root, goldNumber, no, yes).Show(sContent, okDelegate, cancelDelegate);
    }

    /// <summary>Notes that a new one would hide move up, unless it only repeats the last of them.</summary>
    static void LiftEarlierTips(SceneObject tip, float height)
    {
        var start = tip.Find<TweenPosition>("").From;
        var text = tip.Find<Label>("txt_content").Text;
        var earlier = tip.Parent!.Children
            .Where(other => other != tip && other.Name == tip.Name && other.Find("bg")!.ActiveSelf)
            .Select(other => other.Find<TweenPosition>(""))
            .Where(place => place.From.X == start.X && place.From.Y >= start.Y)
            .ToList();
        if (earlier.Exists(place => place.From == start && place.Object.Find<Label>("txt_content").Text == text))
            return;

        foreach (var place in earlier)
            Lift(place, height);
    }

    static void Lift(TweenPosition tip, float height)
    {
        var lift = new Vector3(0, height, 0);
        tip.From += lift;
        tip.To += lift;
        tip.Transform.LocalPosition += lift;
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
}
