using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Adds the notes about gathering, the notices of what is lacking or coming, and the mask over everything.</summary>
public sealed class NoticesFeature : IPanelFeature
{
    DrawingNotiCtrl? mNotiCtrl;
    NBlankMask? _fullscreenMask;

    public void Announce(PanelRegistry panels)
    {
        OrderedParts<FieldUIController>.Current.Add(FieldPlace.CollectMessages, root => new NCollectMsgMgr(root.UITransform)
        {
            IsWanted = () => root.FullScreenPanel is null or MapBoxController || HomeSceneContainer.EditUtils is { IsActive: true },
        });

        panels.On<NUIController>(UIMsg.MsgCode.ShowDrawingNotice, (root, msg) => TellWhatToBuild(root, (int)msg.Data!));
        panels.On<NUIController>(UIMsg.MsgCode.CloseDrawingNotice, (_, _) => Replace(null));
        panels.On<NUIController>(UIMsg.MsgCode.ShowAbsenceItemNotice, (root, msg) =>
            _ = new AbsenceItemNotiCtrl(root.UITransform, (int)msg.Data!));
        panels.On<FieldUIController>(UIMsg.MsgCode.ShowHideFullScreenMask, (root, msg) => Mask(root, (bool)msg.Data!));
        panels.On<FieldUIController>(UIMsg.MsgCode.AppendZombieWaveNotice, (root, _) => QueueWarning(root));
        panels.On<FieldUIController>(UIMsg.MsgCode.CloseZombieWaveNotice, (root, _) => CloseWarning(root));
    }

    /// <summary>To say yes to a friend, a player has to build nothing.</summary>
    void TellWhatToBuild(NUIController root, int itemId)
    {
        if (itemId != LocalData.Instance.Globals.SignalTower || !FriendQuestion.Ask(root.UITransform, Tell))
            Tell();

        void Tell() => Replace(new DrawingNotiCtrl(root.UITransform, itemId));
    }

    static void QueueWarning(FieldUIController root)
    {
        if (root.FullScreenPanel is not UCtrlZombieNotice && !root.IsWaiting(ShowZombieNotice))
            root.ShowWhenFree(ShowZombieNotice);
    }

    static bool ShowZombieNotice(FieldUIController root)
    {
        root.FullScreenPanel = new UCtrlZombieNotice(root.UITransform);
        return true;
    }

    static void CloseWarning(FieldUIController root)
    {
        if (root.FullScreenPanel is not UCtrlZombieNotice warning)
            return;

        warning.CloseSelf();
        root.FullScreenPanel = null;
    }

    void Replace(DrawingNotiCtrl? notice)
    {
        mNotiCtrl?.CloseSelf();
        mNotiCtrl = notice;
    }

    void Mask(FieldUIController root, bool isWanted)
    {
        if (isWanted == _fullscreenMask is { IsShown: true })
            return;

        if (isWanted)
            root.EnableTouchInput(false);
        else
            _fullscreenMask!.DestroySelf();
        _fullscreenMask = isWanted ? new NBlankMask(root.UITransform) : null;
    }
}
