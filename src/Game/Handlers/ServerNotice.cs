using Engine;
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

    /// <summary>The same of a place or a thing at hand, which he hears soon or never.</summary>
    public const int Passing = 102;

    /// <summary>An unhurried one that is true only on the map where it comes.</summary>
    public const int Local = 104;

    /// <summary>What this says isn't true any more, and is left out if it still waits.</summary>
    public const int Untrue = 105;

    /// <summary>Seconds after which nobody needs to hear what waits, and what was only about something at hand.</summary>
    const double Freshness = 120, Moment = 10;

    const int LongestText = 600;

    /// <summary>News of more letters stand by themselves until they have been read, since a tip goes sooner.</summary>
    const int LongestTip = 150;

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
        if (notice.noticeType is < Remark)
        {
            EndWait();
            NetworkManager.Instance.DropItemCallbacks();
            NetworkManager.Instance.UIResponseCallBack = null;
        }

        var text = TextOf(notice);
        if (notice.noticeType == Untrue)
            Post(UIMsg.MsgCode.ShowServerAnouncement, new OldNews(text));
        else if ((notice.noticeType is Unhurried or Passing or Local && IsPlayerBusy)
            || (notice.noticeType is Unhurried or Local && text.Length > LongestTip))
            Post(UIMsg.MsgCode.ShowServerAnouncement, new News(
                text, notice.noticeType == Passing ? Moment : Freshness,
                notice.noticeType is Passing or Local ? World.Current.Scenes.Current : null));
        else if (notice.noticeType is Tip or Remark or Unhurried or Passing or Local && text.Length > 0)
            Post(UIMsg.MsgCode.ShowTipMsg, Markup.Escape(text));
        else if (notice.noticeType == LoggedInElsewhere)
            Leave(UINetMsgData.code_logged_in_elsewhere, Markup.Escape(text));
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
/// <param name="Text">What is new.</param>
/// <param name="Freshness">The seconds for which it is.</param>
/// <param name="Place">The only scene in which it is; null for any.</param>
public sealed record News(string Text, double Freshness, Engine.Scene? Place = null);

/// <summary>Takes back what the player hasn't read yet.</summary>
/// <param name="Text">What isn't true any more.</param>
public sealed record OldNews(string Text);
