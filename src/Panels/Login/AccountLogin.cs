using System.Text;
using Engine;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>Logs in with an account that the player has typed.</summary>
static class AccountLogin
{
    const string NoAddress = "0.0.0.0";

    public static string LastAccount => Settings.Current.GetText(NetLoginInfo.AccountKey);

    /// <summary>Whoever has turned back before he had made himself a person; null for nobody.</summary>
    [field: ThreadStatic] public static string? Hesitant { get; set; }

    /// <summary>The chosen server is not under maintenance.</summary>
    public static bool IsServerUp => LocalData.Instance is { LoginIP: not NoAddress, LoginPort: not 0 };

    /// <summary>Knocks at the chosen server, unless something about the name or the server is wrong.</summary>
    public static void Start(string account, bool isKept)
    {
        var size = Encoding.Unicode.GetByteCount(account);
        if (size > LocalData.PlayerNameMax)
            ShowBox(UINetMsgData.code_selectRole_empty, "txt_nickname_too_long");
        else if (size == 0)
            ShowBox(UINetMsgData.code_selectRole_empty, "txt_nickname_null");
        else if (!IsServerUp)
            TellMaintenance();
        else
            Connect(account, isKept);
    }

    public static void TellMaintenance() => ShowBox(UINetMsgData.code_disconnected, "txt_server_maintaining");

    public static void ShowBox(int code, string key)
    {
        var texts = LocalData.Instance;
        var box = new UINetMsgData(code, texts.GetString("msg_box_notification"), texts.GetString(key));
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.NetMessage, box));
    }

    static void Connect(string account, bool isKept)
    {
        if (NetworkManager.Instance.IsLobbyCalled)
            return;

        WyxGameService.messageBus.Post(UIMsg.NetWait_START);
        if (isKept)
        {
            Settings.Current.Set(NetLoginInfo.AccountKey, account);
            Settings.Current.Save();
        }

        NetData.Instance.LoginInfo = new NetLoginInfo(account);
        NetworkManager.Instance.ConnectLogin(LocalData.Instance.LoginIP, LocalData.Instance.LoginPort);
    }
}
