using Zell.Messages;

namespace Zell.UI;

/// <summary>Gives the heads-up display its chat panel: from the start, or open as soon as the transmitter has been built.</summary>
sealed class FieldChat : INUICtrlMsg
{
    readonly MainMenuPanelCtrl hud;
    ChatUICtrl? panel;

    public FieldChat(MainMenuPanelCtrl hud, bool hasTransmitter)
    {
        this.hud = hud;
        panel = hasTransmitter ? new ChatUICtrl(hud.GetMainCityObj(), false) : null;
        hud.Shown += () => panel?.Show(true);
    }

    public void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.ChatBuildingDone)
            panel ??= new ChatUICtrl(hud.GetMainCityObj(), true);
        else
            panel?.ProcessMsg(msg);
    }
}
