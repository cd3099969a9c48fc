/*
 * Ties messages to the panels they open. Announce registers the handlers: those for NUIController
 * serve the activities and the lucky draw, while the achievements are registered for
 * FieldUIController alone. ShowWhenFree is a second way in, which picks the festival page first
 * and then opens the same activity panel.
 */
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Opens the activities and the lucky draw in the field and on the world map, and the achievements in the field.</summary>
public sealed class ActivitiesFeature : IPanelFeature
{
    public const int ShowActivityWeapon = 2;
    public const int ShowActivitySign = 3;
    public const int ShowActivityExchange = 4;
    public const int ShowActivityJigsawPuzzle = 5;

    /// <summary>
    /// The lucky draw panel made last. It is null before the first opening and again after
    /// CloseLuckyDraw.
    /// </summary>
    UICtrlArsenalPanel? mArsenalPanelCtrl;

    /// <summary>Shows a page of the festival as soon as nothing else covers the field.</summary>
    public static void ShowWhenFree(FieldUIController ui, int item) => ui.ShowWhenFree(root =>
    {
        if (GameData.NetData.Instance.ActivitySignInData is not { } state)
            return false;

        // The default tabs are written before the panel is made. Item 3, for example, picks the
        // holiday sign-in; an item without a case keeps the sub tab that was set before, though
        // the top tab still changes to the festival.
        state.ActivityDefaultTab = ActivityTopTabController.ActivityType_HolidayActivitie;
        state.ActivityDefaultSubTab = item switch
        {
            ShowActivityWeapon => ActivityTabController.ActivityType_LatestWeapons,
            ShowActivitySign => ActivityTabController.ActivityType_HolidaySignIn,
            ShowActivityExchange => ActivityTabController.ActivityType_HolidayExchange,
            ShowActivityJigsawPuzzle => ActivityTabController.ActivityType_JigsawPuzzle,
            _ => state.ActivityDefaultSubTab,
        };
        OpenActivities(root, UCtrlActivityPanel.OnFestival);
        return true;
    });

    public void Announce(PanelRegistry panels)
    {
        // A message whose data is missing or no int opens the daily side.
        panels.On<NUIController>(Code.OpenActivityPanel, (ui, msg) => OpenActivities(ui, msg.Data as int? ?? UCtrlActivityPanel.OnDaily));
        panels.On<NUIController>(Code.OpenLuckyDraw, (ui, _) => OpenLuckyDraw(ui));
        panels.On<NUIController>(Code.CloseLuckyDraw, (_, _) => mArsenalPanelCtrl = null);
        panels.On<FieldUIController>(Code.OpenAchievementPanel, (ui, _) => ui.OpenPanel(root => new UCtrlAchievementPanel(root)));
    }

    static void OpenActivities(NUIController ui, int openType) => ui.OpenPanel(root => new UCtrlActivityPanel(root, openType));

    void OpenLuckyDraw(NUIController ui)
    {
        // A panel that is already shown only refreshes its log, so a repeated message doesn't
        // stack a second one on it.
        if (mArsenalPanelCtrl is { IsShown: true })
            mArsenalPanelCtrl.RefreshDrawLog();
        else
            ui.OpenPanel(root => mArsenalPanelCtrl = new UICtrlArsenalPanel(root));
    }
}
