using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Shows what has happened to the home as soon as the screen is free, and asks before a lock is picked.</summary>
public sealed class RaidsFeature : IPanelFeature
{
    /// <summary>Seconds for which the player's hands have to rest.</summary>
    const double Rest = 2;

    public void Announce(PanelRegistry panels)
    {
        panels.On<FieldUIController>(Code.OpenHomeAttackRecords, (ui, msg) => Open(ui, (List<PbAttackHomeInfo>)msg.Data!));
        panels.On<FieldUIController>(Code.UpdateHomeAttackRecords, (ui, _) => (ui.FullScreenPanel as NRobHomeAttackRecords)?.RefreshUI());
        panels.On<FieldUIController>(Code.CloseHomeAttackRecords, (ui, _) => CloseRecords(ui));
        panels.On<FieldUIController>(Code.StartUnlockNpcHomeBox, (ui, msg) => AskAboutLock(ui, (NetHomeBuild)msg.Data!));
    }

    /// <summary>Whoever asks the raid log itself sees it at once.</summary>
    static void Open(FieldUIController ui, List<PbAttackHomeInfo> records)
    {
        if (ui.FullScreenPanel is null && NetData.Instance.MyHomeData?.RaidLog?.lInfos == records)
            Show(ui, records);
        else
            Queue(ui, records);
    }

    /// <summary>Whoever searches the dead of a visit, or runs to what is left, isn't held up by a list.</summary>
    static void Queue(FieldUIController ui, List<PbAttackHomeInfo> records) => ui.ShowWhenFree(root =>
    {
        if (Time.Now - Input.Current.LastUsed < Rest)
            return false;

        Show(root, records);
        return true;
    });

    static void Show(FieldUIController ui, List<PbAttackHomeInfo> records)
    {
        var panel = new NRobHomeAttackRecords(ui.UITransform);
        panel.ResetContent(records);
        ui.FullScreenPanel = panel;
    }

    /// <summary>It opens only in peace. When a blow takes it away, it comes again after the fight.</summary>
    static void CloseRecords(FieldUIController ui)
    {
        if (ui.FullScreenPanel is not NRobHomeAttackRecords panel)
            return;

        panel.DestroySelf();
        ui.FullScreenPanel = null;
        if (Danger.Current.IsStruck)
            Queue(ui, panel.Records);
    }

    /// <summary>The key that opened the question doesn't open a second one.</summary>
    static void AskAboutLock(FieldUIController ui, NetHomeBuild box)
    {
        if (ui.FullScreenPanel is not null || ui.UITransform.FindDeep("LockWidget").Exists())
            return;

        var question = new NLockPick(ui.UITransform);
        question.ResetContent(box);
        ui.AddCtrl(question);
    }
}
