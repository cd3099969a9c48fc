/*
 * Reads the JSON answers of the platform and turns each into a step of the game. AnalysisSdkMsg
 * parses the message, and Act picks a handler by the number under EventID; logins, logouts and
 * payments then go on to PlatformAnswers. The answer to Init brings the channel, which decides
 * between the store's SDK and the platform's own update. The answer to that update starts the
 * login, unless the update is a forced one.
 */
using System.Globalization;
using System.Text.Json;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace SDK;

partial class AndroidSDK
{
    const string EventKey = "EventID";
    /// <summary>
    /// The one update result after which OnLbUpdate does not go on to the login.
    /// </summary>
    const int ForcedUpdate = 4;

    public enum ESdkCallBack
    {
        Error = 0,
        Init = 1,
        Login = 2,
        Pay = 3,
        LogOut = 4,
        LbUpdate = 5,
    }

    /// <summary>Takes an answer of the platform. It may hold the player's token, so it is never quoted.</summary>
    public void AnalysisSdkMsg(string msg)
    {
        // The filter also covers what the handlers throw: an order whose amount is no number ends
        // here as a FormatException. Other kinds of exceptions reach the caller.
        try
        {
            using var json = JsonDocument.Parse(msg);
            Act(json.RootElement);
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException or FormatException
            or OverflowException)
        {
            MyLog.LogError($"An answer of the platform can't be read: {error.GetType().Name}");
        }
    }

    /// <summary>Tells the player that something was not permitted.</summary>
    public static void OnPermissionDeny(string permission)
    {
        // The box is used only once the state is Successed; until then the text goes to the log.
        var text = TextFormat.Fill(LocalData.Instance.GetString("android_permission_deny"), permission);
        if (NetFileMgr.CurState == NetFileMgrState.Successed)
            PlatformAnswers.ShowBox(text);
        else
            MyLog.LogError(text);
    }

    /// <summary>
    /// Throws when the key is missing, which ends the whole answer in the catch of AnalysisSdkMsg.
    /// A JSON 3 and a JSON "3" both give "3", so the platform may send either.
    /// </summary>
    static string Text(JsonElement answer, string key) => answer.GetProperty(key).ToString();

    static int Number(JsonElement answer, string key) => int.Parse(Text(answer, key), CultureInfo.InvariantCulture);

    void Act(JsonElement answer)
    {
        if (!answer.TryGetProperty(EventKey, out _))
            MyLog.LogError("MarlinsSDK json串不包含 func ： ");

        // A number without a case below is passed over silently.
        switch ((ESdkCallBack)Numbers.IntOrZero(Text(answer, EventKey)))
        {
            case ESdkCallBack.Error:
                MyLog.LogError($"type:{Text(answer, "type")}   msg:{Text(answer, "msg")}");
                break;
            case ESdkCallBack.Init:
                OnCheckTapTapUpdate(Text(answer, "channelId"));
                break;
            case ESdkCallBack.Login:
                OnSDKLoginResult(Text(answer, "authToken"), Text(answer, "uid"));
                // Comes after LoggedIn, which has by then stored the token and the user id in
                // SdkMgr.
                SdkMgr.Instance.InitLiteSdk();
                break;
            case ESdkCallBack.Pay:
                OnSDKPayOrderFailed(Number(answer, "code"), Text(answer, "msg"));
                break;
            case ESdkCallBack.LogOut:
                OnSDKLogout();
                break;
            case ESdkCallBack.LbUpdate:
                OnLbUpdate(Number(answer, "result"));
                break;
        }
    }

    static void OnSDKLoginResult(string token, string userId)
    {
        EndWait();
        PlatformAnswers.LoggedIn(token, userId);
    }

    /// <param name="code">0 when the order is paid.</param>
    void OnSDKPayOrderFailed(int code, string message)
    {
        ShuShuSDKMgr.Instance.Track("pay_order_pop");
        var isPaid = code == 0;
        // The answer names no order, so the one that Pay kept last is reported. A second Pay
        // before the answer would put its own order in that place.
        PlatformAnswers.ReportPayment(JsonSerializer.Deserialize<PayData>(PayJson ?? "") ?? new(), isPaid, message);
        LitePurchase(isPaid);
        if (!isPaid)
            PlatformAnswers.ShowBox(message);
    }

    static void OnSDKLogout() => PlatformAnswers.LoggedOut();

    void OnCheckTapTapUpdate(string channelId)
    {
        var platform = SdkMgr.Instance;
        // An id of nothing but blanks is kept as an empty one. That is logged, yet one of the two
        // ways below is still taken.
        platform.ChannelId = string.IsNullOrWhiteSpace(channelId) ? "" : channelId;
        if (platform.ChannelId.Length == 0)
            MyLog.LogError("获取不到 Channel ???");
        if (platform.CheckTapChannel())
            platform.InitTapSdk();
        else
            UpdateWithoutStore();
    }

    void UpdateWithoutStore()
    {
        MyLog.LogError("当前不是Tap渠道  直接拉取乐变更新");
        OpenLBUpdate();
    }

    void OnLbUpdate(int result)
    {
        MyLog.LogError($"LbUpdate result : {result}");
        if (result == ForcedUpdate)
            return;

        MyLog.LogError("无强更版本  检测是否登录");
        var platform = SdkMgr.Instance;
        // Both values must be there to skip the login; a token without a push id still leads to a
        // new one.
        if (!string.IsNullOrWhiteSpace(platform.UserToken) && !string.IsNullOrWhiteSpace(platform.PushRegisterId))
            return;

        MyLog.LogError("未登录  开始登录");
        Login();
    }
}
