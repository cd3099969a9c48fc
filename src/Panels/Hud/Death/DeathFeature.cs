using Zell.Messages;

namespace Zell.UI;

/// <summary>Shows the mask while the player is near death, and the panel when he is dead.</summary>
public sealed class DeathFeature : IPanelFeature
{
    PlayerDeadUICtrl? deadUI;

    public void Announce(PanelRegistry panels)
    {
        panels.On<FieldUIController>(UIMsg.MsgCode.EnterNearDead, (root, _) => root.FullScreenPanel = new DeadMask(root.UITransform));
        panels.On<FieldUIController>(UIMsg.MsgCode.ExitNearDead, (root, _) => RemoveMask(root));
        panels.On<FieldUIController>(UIMsg.MsgCode.PlayerDead, (root, msg) => ShowDeath(root, (PlayerDeadData)msg.Data!));
        panels.On<FieldUIController>(UIMsg.MsgCode.PlayerRelive, (_, _) => deadUI?.DestorySelf());
    }

    static void RemoveMask(FieldUIController root)
    {
        if (root.FullScreenPanel is not DeadMask mask)
            return;

        mask.CloseSelf();
        root.FullScreenPanel = null;
    }

    /// <summary>Everything else leaves the screen but the place where the player lies.</summary>
    void ShowDeath(FieldUIController root, PlayerDeadData death)
    {
        if (deadUI is { IsOpen: true })
            return;

        root.CloseFullScreenPanels(false);
        Post(CameraMsg.MsgCode.EnableRendering, true);
        deadUI = new PlayerDeadUICtrl(root.UITransform, death.ReliveTime, death.DeadDrop, death.BackSkill);
    }
}
