using Engine;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Network;

partial class NetworkManager
{
    const double LongestWayIn = 12;

    double? arrivalDeadline;

    /// <summary>The box that tells why there is no connection any more, and the scene in which it was shown.</summary>
    (UIMsg Box, Engine.Scene Scene)? toldEnd;

    /// <summary>Begins to connect anew after a link was lost, or tells the player when that can't help.</summary>
    public void ReconnectServer(int errorCode)
    {
        var login = NetData.Instance.LoginInfo;
        if (login is { IsCanReconnected: true } && login.TryCount <= NetLoginInfo.MaxTryCount)
            login.StartReconnect();
        else if (login is not null && login.TryCount > NetLoginInfo.MaxTryCount)
            TellEnd(new UIMsg(UIMsg.MsgCode.NetReconnectFail));
        else
            ShowNetMessage(errorCode == LinkErrors.ConnectFailed ? "msg_box_net_connect_error" : "msg_box_net_disconnected");
    }

    /// <summary>A way into the game that doesn't lead to a scene in time counts as a lost connection.</summary>
    public void ExpectArrival() => arrivalDeadline = Time.Real + LongestWayIn;

    /// <summary>Only now has a login, or a reconnect, succeeded.</summary>
    public void OnArrived()
    {
        if (arrivalDeadline is not null)
            NetData.Instance.LoginInfo?.TryCount = 0;
        arrivalDeadline = null;
    }

    /// <summary>Shows a box that is the player's only way on.</summary>
    public void TellEnd(UIMsg box)
    {
        toldEnd = (box, World.Current.Scenes.Current);
        WyxGameService.messageBus.Post(box);
    }

    /// <summary>The loading scene shows no boxes, and those of the scene before have gone with it.</summary>
    void RepeatEnd()
    {
        if (toldEnd is var (box, scene) && scene != World.Current.Scenes.Current)
            TellEnd(box);
    }

    void WatchArrival()
    {
        if (!(Time.Real > arrivalDeadline))
            return;

        Initialize();
        ReconnectServer(LinkErrors.TimedOut);
    }

    void ShowNetMessage(string key, int code = UINetMsgData.code_disconnected)
    {
        var texts = LocalData.Instance;
        var box = new UINetMsgData(code, texts.GetString("msg_box_notification"), texts.GetString(key));
        var message = new UIMsg(UIMsg.MsgCode.NetMessage, box);

        // Without the link to a shared map the game goes on, so that box isn't shown again in every later scene.
        if (code == UINetMsgData.code_udp_disconnected)
            WyxGameService.messageBus.Post(message);
        else
            TellEnd(message);
    }

    static void LogClose(string what, int errorCode)
    {
        MyLog.Log($"{what} : {errorCode}");
        if (NetData.Instance.LoginInfo is { } login)
            MyLog.Log($"NetData.Instance.LoginInfo.CurState : {login.CurState} TryCount={login.TryCount}");
    }
}
