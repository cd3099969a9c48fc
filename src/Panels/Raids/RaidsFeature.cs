using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Keeps what has happened to the home behind a sign until the player wants to read it, and asks before a lock is picked.</summary>
public sealed class RaidsFeature : IPanelFeature
{
    static NetData State => NetData.Instance;

    public void Announce(PanelRegistry panels)
    {
        OrderedParts<MainMenuPanelCtrl>.Current.Add(MainMenuPlace.Visits, menu => new VisitsSign(menu.GetMainCityObj().Find("RightTop/Visits")!));
        panels.On<FieldUIController>(Code.OpenHomeAttackRecords, (ui, msg) => Open(ui, (List<PbAttackHomeInfo>)msg.Data!));
        panels.On<FieldUIController>(Code.UpdateHomeAttackRecords, (ui, _) => (ui.FullScreenPanel as NRobHomeAttackRecords)?.RefreshUI());
        panels.On<FieldUIController>(Code.CloseHomeAttackRecords, (ui, _) => CloseRecords(ui));
        panels.On<FieldUIController>(Code.StartUnlockNpcHomeBox, (ui, msg) => AskAboutLock(ui, (NetHomeBuild)msg.Data!));
    }

    /// <summary>Whoever presses the sign, or asks the raid log itself, sees it at once.</summary>
    static void Open(FieldUIController ui, List<PbAttackHomeInfo> records)
    {
        if (records != State.UnreadVisits && records != State.MyHomeData?.RaidLog?.lInfos)
        {
            Keep(records);
        }
        else if (ui.FullScreenPanel is null)
        {
            var panel = new NRobHomeAttackRecords(ui.UITransform);
            panel.ResetContent(records);
            ui.FullScreenPanel = panel;
            State.UnreadVisits = null;
        }
    }

    static void Keep(List<PbAttackHomeInfo> records) => State.UnreadVisits = [.. records.Union(State.UnreadVisits ?? [])];

    /// <summary>When a blow takes the list away, its sign comes back.</summary>
    static void CloseRecords(FieldUIController ui)
    {
        if (ui.FullScreenPanel is not NRobHomeAttackRecords panel)
            return;

        panel.DestroySelf();
        ui.FullScreenPanel = null;
        if (Danger.Current.LastBlow > panel.Since)
            Keep(panel.Records);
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
