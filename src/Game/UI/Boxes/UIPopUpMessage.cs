using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells the player things: notes that rise and fade, and boxes that wait for an answer.</summary>
public static partial class UIPopUpMessage
{
    const string DrawingBox = "UI/Chariot/ChariotDrawingReceive";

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

    /// <summary>Asks which of two things the player wants. Escape leaves both.</summary>
    public static void ShowChoice(
        SceneObject uiRoot, string question, string left, string right, NMessageBoxYesNo.OnClicked doLeft, NMessageBoxYesNo.OnClicked doRight)
    {
        if (UIUtiliy.Open(PathDef.CommonGroup.MsgBoxYesNo, uiRoot) is not { } root)
            return;

        var box = new NMessageBoxYesNo(root, noContent: left, yesContent: right);
        box.TurnToChoice();
        box.Show(question, doRight, doLeft);
    }

    /// <summary>Asks what comes only once: a click beside the box is no answer.</summary>
    public static void ShowOffer(SceneObject uiRoot, string sContent, string no, string yes, NMessageBoxYesNo.OnClicked okDelegate)
    {
        if (UIUtiliy.Open(PathDef.CommonGroup.MsgBoxYesNo, uiRoot) is not { } root)
            return;

        var box = new NMessageBoxYesNo(root, noContent: no, yesContent: yes);
        box.StayOpen();
        box.Show(sContent, okDelegate);
    }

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
}
