using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Announces the store, and the gifts that are offered for a while.</summary>
public sealed class StoreFeature : IPanelFeature
{
    public void Announce(PanelRegistry panels)
    {
        panels.Store = (root, tab, subTab) => new StoreUIController(root, tab, subTab);
        panels.On<FieldUIController>(UIMsg.MsgCode.ShowTimeLimitGiftPanel, (ui, msg) => ShowGifts(ui, (bool)msg.Data!));
    }

    static void ShowGifts(FieldUIController ui, bool show)
    {
        var isGuided = NetData.Instance.GuideInfo is { GuideType: not NetGuideInfo.EGuideType.AllDone, CurGuide.IsOn: true };
        if (show && ui.FullScreenPanel is null && !isGuided)
            OpenGifts(ui);
        else if (!show && ui.FullScreenPanel is GiftPanelCtrl)
            ui.CloseFullScreenPanels(true);
    }

    /// <summary>An offer can run out before the screen is free for it.</summary>
    static void OpenGifts(FieldUIController ui)
    {
        var gifts = NetData.Instance.NetAllTimeLimitGiftStateData;
        if (gifts?.GetActiveGifts() is [_, ..])
        {
            ui.OpenPanel(root => new GiftPanelCtrl(root));
            return;
        }

        gifts?.SetUIPoped();
        Post(UIMsg.MsgCode.RefreshGiftBtnShowState);
    }
}
