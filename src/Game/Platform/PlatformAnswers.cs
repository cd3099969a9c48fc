/*
 * Carries out what a login, logout or payment means for the game, once a bridge has read the
 * answer. A login or logout first updates the player in SdkMgr, then posts a message or loads a
 * scene.
 */
using System.Globalization;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace SDK;

/// <summary>What the game does about the answers of a platform, whichever bridge has read them.</summary>
static class PlatformAnswers
{
    const string Currency = "CNY";

    public static void LoggedIn(string token, string userId)
    {
        SdkMgr.Instance.SetPlayer(token, userId);
        // Replaced before the message is posted, so that its handlers find the fresh login info.
        NetData.Instance.LoginInfo = new NetLoginInfo("");
        Post(UIMsg.MsgCode.SDKLoginSuccessed);
    }

    public static void LoggedOut()
    {
        SdkMgr.Instance.SetPlayer("", "");
        if (LoadingSceneComponent.LoadSceneName == LoadingConfig.login)
            Post(UIMsg.MsgCode.ShowLoginBtn);
        else
            LoadingSceneComponent.StartLoad(LoadingConfig.login);
    }

    public static void ReportPayment(PayData order, bool isPaid, string message)
    {
        // The invariant culture reads "6.50" as 6.5 whatever the phone's language. Text that is no
        // number throws a FormatException, which both bridges catch.
        var amount = float.Parse(order.Amount, CultureInfo.InvariantCulture);
        ReLiSDKManager.Instance.AnalyzePayOrder(order.ProductOrderNo, Currency, amount, isPaid ? "success" : "failed");
        ReLiSDKManager.Instance.AnalyzeBuy(order.ProductOrderNo, Currency, amount, order.OrderGoodsId, order.OrderSubject, isPaid, message);
    }

    public static void ShowBox(string text) =>
        Post(UIMsg.MsgCode.NetMessage, new UINetMsgData(0, LocalData.Instance.GetString("msg_box_notification"), text));
}
