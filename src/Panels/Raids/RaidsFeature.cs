using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Shows what has happened to the home as soon as the player has time to read it, and asks before a lock is picked.</summary>
public sealed class RaidsFeature : IPanelFeature
{
    /// <summary>Seconds for which the player's hands have to rest. Whoever searches the dead isn't held up by a list.</summary>
    const double Rest = 2;

    /// <summary>Seconds for which the mouse has to: it may be on its way to something that the list would cover.</summary>
    const double Aim = 1;

    static NetData State => NetData.Instance;

    public void Announce(PanelRegistry panels)
    {
        OrderedParts<MainMenuPanelCtrl>.Current.Add(MainMenuPlace.Visits, menu => new VisitsSign(menu.GetMainCityObj().Find("RightTop/Visits")!));
        panels.On<FieldUIController>(Code.OpenHomeAttackRecords, (ui, msg) => Open(ui, (List<PbAttackHomeInfo>)msg.Data!));
        panels.On<FieldUIController>(Code.UpdateHomeAttackRecords, (ui, _) => (ui.FullScreenPanel as NRobHomeAttackRecords)?.RefreshUI());
        panels.On<FieldUIController>(Code.CloseHomeAttackRecords, (ui, _) => CloseRecords(ui));
        panels.On<FieldUIController>(Code.StartUnlockNpcHomeBox, (ui, msg) => AskAboutLock(ui, (NetHomeBuild)msg.Data!));
    }

    /// <summary>Whoever presses the sign, or asks the raid log itself, sees the list at once.</summary>
    static void Open(FieldUIController ui, List<PbAttackHomeInfo> records)
    {
        if (records != State.UnreadVisits && records != State.MyHomeData?.RaidLog?.lInfos)
        {
            Keep(records);
            if (!ui.IsWaiting(ShowUnread))
                ui.ShowWhenFree(ShowUnread);
        }
        else if (ui.FullScreenPanel is null)
        {
            Show(ui, records, isAskedFor: true);
        }
    }

    /// <summary>While the player is busy, whatever else waits comes first.</summary>
    static bool ShowUnread(FieldUIController ui)
    {
        if (State is not { UnreadVisits: { } records, MainPlayerData.IsHome: true })
            return true;

        var isBusy = SceneUnitContainer.MainPlayer is MainPlayerComponent { IsCollecting: true } or MainPlayerComponent { IsMoving: true }
            || InputField.IsAnySelected || Voices.Current.IsHeard(Voice.Signs);
        if (isBusy || Time.Now - Input.Current.LastUsed < Rest || Time.Now - Pointer.Current.LastMoved < Aim)
            ui.ShowWhenFree(ShowUnread);
        else
            Show(ui, records, isAskedFor: false);
        return true;
    }

    static void Show(FieldUIController ui, List<PbAttackHomeInfo> records, bool isAskedFor)
    {
        var panel = new NRobHomeAttackRecords(ui.UITransform) { IsAskedFor = isAskedFor };
        panel.ResetContent(records);
        ui.FullScreenPanel = panel;
        State.UnreadVisits = null;
    }

    /// <summary>Until they have been shown, the server sends them whenever the player comes home.</summary>
    internal static void Keep(List<PbAttackHomeInfo> records) =>
        State.UnreadVisits = [.. records.UnionBy(State.UnreadVisits ?? [], static record => record.destructionTime)];

    static void CloseRecords(FieldUIController ui)
    {
        if (ui.FullScreenPanel is not NRobHomeAttackRecords panel)
            return;

        panel.DestroySelf();
        ui.FullScreenPanel = null;
    }

    /// <summary>The key that opened the question doesn't open a second one, nor does it ask for the next pick while one is at work.</summary>
    static void AskAboutLock(FieldUIController ui, NetHomeBuild box)
    {
        if (ui.FullScreenPanel is not null || State.MainPlayerData is { IsOpeningChest: true } || ui.UITransform.FindDeep("LockWidget").Exists())
            return;

        var question = new NLockPick(ui.UITransform);
        question.ResetContent(box);
        ui.AddCtrl(question);
    }
}
