/*
 * Sends the game's requests to the program that hosts it, by calling that program's methods by
 * name through jo. Init has to come first, since it fetches jo; while jo is null, calls do nothing
 * and static calls give the default of their type. Guard and CallStaticSdkApi log what the other
 * side throws, so a failed call does not stop the game. The outcome of a login or payment is not
 * returned here but arrives later in AnalysisSdkMsg.
 */
using System.Globalization;
using System.Net.NetworkInformation;
using System.Text.Json;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace SDK;

/// <summary>The bridge to the platform on a phone: calls the program that hosts the game, and reads what it answers.</summary>
public sealed partial class AndroidSDK : ISDK
{
    const int OtherChannel = -1;

    readonly string appid = World.Current.Get<PlatformConfig>().AppId;

    IApplicationSide? jo;
    /// <summary>
    /// The last order, kept for the answer to the payment and for LitePurchase, as neither is given
    /// it.
    /// </summary>
    string? PayJson;

    public bool IsInitComplete { get; private set; }

    public void Init()
    {
        try
        {
            // Keeps the first activity found; a further Init calls the same one again.
            jo ??= World.Current.Get<ApplicationHost>().CurrentActivity;
            jo?.Call("Init", appid, false);
            // Also reached when nothing hosts the game, as the call above is then skipped. It says
            // that Init threw nothing, not that jo is there.
            IsInitComplete = true;
        }
        catch (Exception error)
        {
            MyLog.LogError(error.Message);
        }
    }

    public void Login() => CallSdkApi("login");

    public void Logout()
    {
        if (!IsInitComplete)
            return;

        // The role is reported before the platform is told to log out. Without a loaded player,
        // UploadRole sends nothing and the logout still follows.
        QuitUpload();
        CallSdkApi("logout");
    }

    public void Exit()
    {
        if (!IsInitComplete)
            return;

        QuitUpload();
        CallSdkApi("Exit");
    }

    public void CancelAccount()
    {
    }

    public void PayUpload() => UploadRole("pay");

    public void LevelUpUpload() => UploadRole("upgrade");

    public void CreateRoleUpload() => UploadRole("create");

    public void EnterGameUpload() => UploadRole("start");

    public void QuitUpload() => UploadRole("quit");

    public void Pay(string json)
    {
        // Stored before the call, so that the order is in place however soon the answer comes.
        PayJson = json;
        CallSdkApi("pay", json);
    }

    public void WxService() => CallSdkApi("onWxService");

    public bool CheckWx() => CallStaticSdkApi<bool>("onCheckWx");

    /// <summary>The number of the running edition in the app store; -1 when the game came from elsewhere.</summary>
    public int GetBuildVersion() => SdkMgr.Instance.CheckTapChannel() ? CallStaticSdkApi<int>("getBundleVersionCode") : OtherChannel;

    /// <summary>Asks for the platform's own update.</summary>
    public void OpenLBUpdate() => CallSdkApi("onLBUpdate");

    public void LiteRegister(string channel, bool succeeded) => Guard("onEventRegister", channel, succeeded);

    public void LitePurchase(bool succeeded) => Guard("onEventPurchase", PayJson ?? "", succeeded);

    /// <summary>The address of the wireless network card, or an empty text.</summary>
    public string GetMac() => NetworkInterface.GetAllNetworkInterfaces()
        .FirstOrDefault(
            card => card is { NetworkInterfaceType: NetworkInterfaceType.Wireless80211, OperationalStatus: OperationalStatus.Up })
        ?.GetPhysicalAddress().ToString() ?? "";

    public string GetNetwork()
    {
        var answer = CallStaticSdkApi<string>("getNetworkType");
        // Turns the answer into one of the enum's names: "NETWORK_4G" stays as it is, the number
        // "5" becomes "NETWORK_4G" too, and null or an unknown word becomes "NETWORK_NONE".
        return $"{(Enum.TryParse(answer, out ENetworkType kind) ? kind : ENetworkType.NETWORK_NONE)}";
    }

    public void CallSdkApi(string name) => Guard(name);

    public void CallSdkApi(string name, string text)
    {
        // Logs the name alone; the text can be a whole order or the player's role.
        if (jo is not null)
            MyLog.LogError(name);
        Guard(name, text);
    }

    public T? CallStaticSdkApi<T>(string name)
    {
        try
        {
            // Without a host, CheckWx thus gives false and GetNetwork falls back to NETWORK_NONE.
            return jo is null ? default : jo.CallStatic<T>(name);
        }
        catch (Exception error)
        {
            MyLog.LogError(error);
            return default;
        }
    }

    void UploadRole(string eventType)
    {
        if (NetData.Instance.MainPlayerData is not { } player)
            return;

        CallSdkApi("submit", JsonSerializer.Serialize(new RoleInfo
        {
            EventType = eventType,
            RoleID = player.PlayerId.ToString(CultureInfo.InvariantCulture),
            RoleName = player.Name,
            ServerId = LocalData.Instance.DefaultSvrId,
            ServerName = LocalData.Instance.DefaultSvrName,
            Level = player.Level,
        }));
    }

    void Guard(string name, params object[] arguments)
    {
        try
        {
            // The array becomes the argument list itself, not one argument: LiteRegister reaches
            // the host with two values, the channel and the flag.
            jo?.Call(name, arguments);
        }
        catch (Exception error)
        {
            MyLog.LogError(error);
        }
    }
}
