/*
 * Turns the platform's JSON answers into steps of the game; most of its calls towards the platform
 * do nothing. AnalysisSdkMsg parses the message, Act reads eventID, state and msg, and the handler
 * for that event passes the outcome on to PlatformAnswers. What a state means depends on the
 * event: Init uses ESDKInitCallBack, a login, logout or cancellation succeeds with 1, and a
 * payment with 3000. The PayData property must hold the order before the answer to its payment
 * comes, because that answer does not carry it.
 */
using System.Text.Json;
using Engine;
using Zell.Character;
using Zell.UI;
using Zell.Utils;

namespace SDK;

/// <summary>The bridge on the other kind of phone. It reads answers; the calls to the platform are up to such a build.</summary>
public sealed class IosSDK : ISDK
{
    public const string InitEventID = "Init";
    public const string LoginEventID = "Login";
    public const string PayEventID = "Pay";
    public const string LogoutEventID = "Logout";
    public const string CanCelEventID = "Cancel";
    public const string ErrorEventID = "Error";

    const int Succeeded = 1;
    /// <summary>
    /// Payments have a success number of their own: a Pay answer with state 1 counts as unpaid.
    /// </summary>
    const int Paid = 3000;

    /// <summary>The models whose screen has a notch.</summary>
    readonly string[] mIosLiuhai =
    [
        "iPhone10,3", "iPhone10,6", "iPhone11,2", "iPhone11,4", "iPhone11,6", "iPhone11,8", "iPhone12,1", "iPhone12,3", "iPhone12,5",
        "iPhone12,8", "iPhone13,1", "iPhone13,2", "iPhone13,3", "iPhone13,4", "iPhone14,1", "iPhone14,2", "iPhone14,3", "iPhone14,4",
        "iPhone14,5", "iPhone14,6", "iPhone14,7", "iPhone14,8", "iPhone15,2", "iPhone15,3", "iPhone15,4", "iPhone15,5", "iPhone16,1",
        "iPhone16,2",
    ];

    readonly string mStrNetWork = "";

    /// <summary>
    /// The state of an Init answer is cast to this, so the order of the names matters: 0 is
    /// InitFail, 1 InitSuccess and 2 LogoutSuccess.
    /// </summary>
    public enum ESDKInitCallBack
    {
        InitFail,
        InitSuccess,
        LogoutSuccess,
    }

    /// <summary>The last order as JSON, which the answer to a payment reads back.</summary>
    public string PayData { get; set; } = "";

    public void Init() => AdaptiveLiuHaiping();

    public void Login() { }

    public void Logout() { }

    public void Exit() { }

    public void CancelAccount() { }

    public void PayUpload() { }

    public void LevelUpUpload() { }

    public void Pay(string order) { }

    public void CreateRoleUpload() { }

    public void WxService() { }

    public bool CheckWx() => false;

    /// <summary>
    /// Gives the device's id, where AndroidSDK gives the address of a network card.
    /// </summary>
    public string GetMac() => Device.Current.Id;

    public string GetNetwork() => mStrNetWork;

    /// <summary>Takes an answer of the platform. It may hold the player's token, so it is never quoted.</summary>
    public void AnalysisSdkMsg(string msg)
    {
        // A missing key needs no catch here, since Text gives an empty text for it. JSON whose
        // root is not an object makes TryGetProperty throw an InvalidOperationException, which is
        // caught.
        try
        {
            using var json = JsonDocument.Parse(msg);
            Act(json.RootElement);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException)
        {
            MyLog.LogError($"An answer of the platform can't be read: {error.GetType().Name}");
        }
    }

    /// <summary>
    /// Does not throw on a missing key, unlike its namesake in AndroidSDK. An answer without
    /// eventID therefore matches no case in Act and is dropped without a log entry.
    /// </summary>
    static string Text(JsonElement answer, string key) => answer.TryGetProperty(key, out var value) ? value.ToString() : "";

    static void OnInitCallBack(ESDKInitCallBack state, string message)
    {
        // InitSuccess and unknown numbers match neither branch, so nothing follows from them.
        if (state == ESDKInitCallBack.InitFail)
        {
            MyLog.LogError($"初始化失败！ Error--{message}");
        }
        else if (state == ESDKInitCallBack.LogoutSuccess)
        {
            MyLog.LogError("初始化登出账号！");
            OnLogOutSuccess();
        }
    }

    static void OnLoginCallBack(int state, JsonElement answer)
    {
        // Done before the state is looked at, so that a failed login ends the wait as well.
        EndWait();
        if (state != Succeeded)
        {
            MyLog.LogError($"登录失败！  Error--{Text(answer, "msg")}");
            return;
        }

        // The channel is fixed here, while AndroidSDK learns it from the answer to Init. It is set
        // before LoggedIn posts its message, so whoever handles that can already read it.
        SdkMgr.Instance.ChannelId = "IOS";
        PlatformAnswers.LoggedIn(Text(answer, "token"), Text(answer, "userId"));
    }

    static void OnLogoutCallBack(int state, string message) => LeaveOrLog(state, $"登出失败  Error----{message}");

    static void OnCanCelCallBack(int state, string message) => LeaveOrLog(state, $"注销失败  Error----{message}");

    /// <summary>
    /// A cancelled account ends like a logout: on success the player's token and id are emptied and
    /// the game goes back to the login. Only the text of the failure differs.
    /// </summary>
    static void LeaveOrLog(int state, string failure)
    {
        if (state == Succeeded)
            OnLogOutSuccess();
        else
            MyLog.LogError(failure);
    }

    static void OnLogOutSuccess() => PlatformAnswers.LoggedOut();

    /// <summary>
    /// The |= can only switch the flag on; a model that is not listed leaves a flag set elsewhere
    /// as it was.
    /// </summary>
    void AdaptiveLiuHaiping() => UIManager.Instance.IsLiuHai |= mIosLiuhai.Contains(Device.Current.Model);

    void Act(JsonElement answer)
    {
        var state = Numbers.IntOrZero(Text(answer, "state"));
        var message = Text(answer, "msg");
        switch (Text(answer, "eventID"))
        {
            case InitEventID:
                OnInitCallBack((ESDKInitCallBack)state, message);
                break;
            case LoginEventID:
                OnLoginCallBack(state, answer);
                break;
            case PayEventID:
                OnPayCallBack(state, message);
                break;
            case LogoutEventID:
                OnLogoutCallBack(state, message);
                break;
            case CanCelEventID:
                OnCanCelCallBack(state, message);
                break;
            case ErrorEventID:
                MyLog.LogError(message);
                break;
        }
    }

    void OnPayCallBack(int state, string message)
    {
        ShuShuSDKMgr.Instance.Track("pay_order_pop");
        // The first PayData is the class, the one in brackets this object's property with the
        // JSON. The fallback to a new order applies only when that JSON is the literal null.
        PlatformAnswers.ReportPayment(JsonSerializer.Deserialize<PayData>(PayData) ?? new(), state == Paid, message);
        if (state != Paid)
            PlatformAnswers.ShowBox(message);
    }
}
