using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;
using Zell.Utils;

namespace Zell.Network;

/// <summary>Shows what a server has to say, and leaves the game when the account is used elsewhere.</summary>
static class ServerNotice
{
    public const int Tip = 0;
    public const int LoggedInElsewhere = 1;

    /// <summary>A tip that answers no request: what is under way stays under way.</summary>
    public const int Remark = 100;

    /// <summary>Such a tip that a player who fights, reads another or listens to the guide hears afterwards.</summary>
    public const int Unhurried = 101;

    const int LongestText = 600;

    /// <summary>Over a panel notes take turns by themselves.</summary>
    static bool IsPlayerBusy => Voices.Current.IsHeard(Voice.Fight) || Voices.Current.IsHeard(Voice.Guide)
        || (Voices.Current.IsHeard(Voice.Note) && !Voices.Current.IsHeard(Voice.Panel));

    public static string TextOf(ProtoNoticeMessageResponse notice)
    {
        var text = notice.contentParams.Count > 0 ? TextFormat.Fill(notice.content ?? "", [.. notice.contentParams]) : notice.content ?? "";
        return TextFormat.Cut(text, LongestText);
    }

    public static void Show(ProtoNoticeMessageResponse notice)
    {
        if (notice.noticeType is not (Remark or Unhurried))
        {
            EndWait();
            NetworkManager.Instance.DropItemCallbacks();
            NetworkManager.Instance.UIResponseCallBack = null;
        }

        var text = TextOf(notice);
        if (notice.noticeType == Unhurried && IsPlayerBusy)
            Post(UIMsg.MsgCode.ShowServerAnouncement, new News(text));
        else if (notice.noticeType is Tip or Remark or Unhurried && text.Length > 0)
            Post(UIMsg.MsgCode.ShowTipMsg, Engine.Markup.Escape(text));
        else if (notice.noticeType == LoggedInElsewhere)
            Leave(UINetMsgData.code_logged_in_elsewhere, Engine.Markup.Escape(text));
    }

    /// <summary>Closes all links for good, and says why in a box.</summary>
    public static void Leave(int code, string text)
    {
        NetData.Instance.LoginInfo = null;
        NetworkManager.Instance.StopNetwork();
        NetworkManager.Instance.TellEnd(new UIMsg(UIMsg.MsgCode.NetMessage, new UINetMsgData(code, "", text)));
    }
}

/// <summary>What a player who had no time when it came reads once, as soon as he has.</summary>
public sealed record News(string Text);
