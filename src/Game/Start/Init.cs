/*
 * Boots the client's services and drives them every frame. The first instance to be created claims
 * the static slot, outlives scene changes, copies its settings into GameDefine, then starts the
 * platform or the advert manager, the crash log and the resource manager; a later one destroys
 * itself. OnStarted launches the download of a server-side switch, OnFrame updates the resource
 * and platform managers, and OnDestroyed closes the platform manager.
 */
using System.Text.Json;
using Engine;
using SDK;
using Zell;
using Zell.AssetLoad;
using Zell.Scene;
using Zell.Utils;

/// <summary>Starts the client: the one component that lives from the first scene to the end.</summary>
[Element("Init")]
public sealed class Init : Component
{
    const int FramesPerSecond = 60;
    const float LongestSwitchDownload = 5;

    [ThreadStatic] static SceneObject? mInstanceGo;

    /// <summary>
    /// Stays false on a duplicate, so that its destruction does not shut down the platform manager
    /// that the first instance still uses.
    /// </summary>
    [NotCopied] bool isAccepted;

    public bool TestReqServerMode { get; set; } = true;

    public bool OpenSDK { get; set; }

    public bool EnableLoginSDK { get; set; }

    public bool EnableShuShuSDK { get; set; }

    public bool EnableReLiSDK { get; set; }

    /// <summary>Adverts are postcards, and need no platform.</summary>
    public bool EnableToBidSDK { get; set; } = true;

    public bool IsBlockedPay { get; set; }

    public bool IsQudao { get; set; }

    public bool IsLocal { get; set; }

    /// <summary>Takes an answer of the platform, which finds this method by its name.</summary>
    public void OnSdkCallBack(string text) => SdkMgr.Instance.Sdk?.AnalysisSdkMsg(text);

    protected override void OnCreated()
    {
        if (mInstanceGo.Exists())
        {
            Object.DestroyNow();
            return;
        }

        isAccepted = true;
        mInstanceGo = Object;
        Object.KeepAcrossScenes();
        GameDefine.TestReqServerMode = TestReqServerMode;
        var isStandIn = World.Current.Get<ApplicationHost>().IsStandIn;
        GameDefine.LoginSDK = EnableLoginSDK || isStandIn;
        GameDefine.IsBlockedPay = IsBlockedPay;
        GameDefine.IsQudao = IsQudao;
        GameDefine.IsLocal = IsLocal;
        if (isStandIn || (OpenSDK && Device.Current.Kind != DeviceKind.Desktop))
            StartPlatform(isStandIn);
        else
            ToBidSdkMgr.Instance.Init(EnableToBidSDK);
        StartCrashLog();
        ResourceManager.Instance.Init(this);
    }

    protected override void OnStarted()
    {
        Screen.Current.FrameRate = FramesPerSecond;
        _ = SceneBGMPlayer.Instance;
        Run(OnGetTapTapEventActiveHandler());
    }

    protected override void OnFrame()
    {
        ResourceManager.Instance.OnUpdate();
        SdkMgr.Instance.Update();
    }

    protected override void OnAppFocus(bool focused)
    {
        if (!focused)
            return;

        Screen.Current.KeepLandscape();
        if (AndroidPermissionMgr.WaitPermisson)
            AndroidPermissionMgr.CheckPermissions();
    }

    protected override void OnDestroyed()
    {
        if (isAccepted)
            SdkMgr.Instance.Destroy();
    }

    static void StartCrashLog()
    {
        var crashes = World.Current.Get<CrashLog>();
        crashes.AppId = World.Current.Get<ClientConfig>().CrashAppId;
        crashes.Watch();
    }

    /// <summary>
    /// Accepts true as a JSON boolean or as a string, since both become text that TryParse reads in
    /// any case; a number such as 1 counts as off. Malformed JSON, or a root that is no object, is
    /// logged and leaves the flag as it was.
    /// </summary>
    static void ReadSwitch(string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            if (json.RootElement.TryGetProperty("IsTapTapEventActive", out var value))
                GameDefine.IsTapTapEventActive = bool.TryParse(value.ToString(), out var active) && active;
            else
                MyLog.LogError($"TapTapEventActive json串不包含 IsTapTapEventActive ： {text}");
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            MyLog.LogError(error);
        }
    }

    void StartPlatform(bool isStandIn)
    {
        var services = new SdkMgr.SDKInitConfig
        {
            OpenSDK = true,
            OpenShuShuSDK = EnableShuShuSDK || isStandIn,
            OpenReLiSDK = EnableReLiSDK || isStandIn,
            OpenToBidSDK = EnableToBidSDK,
        };
        SdkMgr.Instance.Init(services, this);
    }

    /// <summary>Asks whether the gift for a rating in the app store is on.</summary>
    IEnumerator<IWaitable?> OnGetTapTapEventActiveHandler()
    {
        var url = $"http://{World.Current.Get<ClientConfig>().StorageHost}/cdn/ServerURL/TapTapEventActive.txt";
        // A failed download only logs, so the flag keeps its earlier value and startup goes on.
        using var request = new HttpRequest(url, timeOut: LongestSwitchDownload);
        yield return request;
        if (request.IsNetworkError)
            MyLog.LogError($"download TapTapEventActive file failed : {request.Error} url : {url}");
        else
            ReadSwitch(request.Text);
    }
}
