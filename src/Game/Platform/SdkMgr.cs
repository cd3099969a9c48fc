using Engine;
using Zell;
using Zell.Utils;

namespace SDK;

/// <summary>The one way from the game to the services of the platform.</summary>
public sealed partial class SdkMgr : Singleton<SdkMgr>
{
    Component? mHost;
    SDKInitConfig? mSDKCfg;
    bool owesCreation;

    /// <summary>The bridge to the platform; null where there is none.</summary>
    public ISDK? Sdk { get; set; }

    /// <summary>The distribution channel that the platform names.</summary>
    public string ChannelId { get; set; } = "";

    public bool ShuShuSwitch => mSDKCfg is { OpenSDK: true, OpenShuShuSDK: true };

    public bool ReLiSwitch => mSDKCfg is { OpenSDK: true, OpenReLiSDK: true };

    public bool ToBidSwitch => mSDKCfg is { OpenSDK: true, OpenToBidSDK: true };

    /// <param name="host">The component on which requests run.</param>
    public void Init(SDKInitConfig? cfg, Component host)
    {
        if (cfg is null)
            return;

        mHost = host;
        mSDKCfg = cfg;
        InitSDK();
    }

    public void Update()
    {
    }

    /// <summary>The platform hears of a new role with its first steps, since only then all is known about it.</summary>
    public void OnRoleCreated() => owesCreation = true;

    /// <summary>The player has entered a map.</summary>
    public void CallSDKEnterGame()
    {
        if (owesCreation)
            Sdk?.CreateRoleUpload();
        owesCreation = false;
        if (ShuShuSwitch)
            ShuShuSDKMgr.Instance.Login();
        if (ReLiSwitch)
            ReLiSDKManager.Instance.Login();
    }

    /// <summary>Tells how long the change of scene took.</summary>
    public void SwitchSceneComplete()
    {
        if (ShuShuSwitch)
            ShuShuSDKMgr.Instance.Track("switch_scene_complete");
    }

    public void Destroy()
    {
        MyLog.Log("Destroy sdk");
        if (ShuShuSwitch)
            ShuShuSDKMgr.Instance.Dispose();
        if (ReLiSwitch)
            ReLiSDKManager.Instance.LogOut();
        if (ToBidSwitch)
            ToBidSdkMgr.Instance.Dispose();
    }

    /// <summary>Opens the platform's customer service.</summary>
    public void Service()
    {
        if (Sdk is null)
            MyLog.LogError("Sdk null 无法使用客服功能");
        else
            Sdk.WxService();
    }

    /// <summary>The channel that notices and server lists are asked for.</summary>
    public string GetPlatformToken()
    {
        if (GameDefine.IsLocal)
            return "local";
        if (GameDefine.IsTestGame || GameDefine.IsIOSTrial)
            return "testIOS";
        return GameDefine.LoginSDK ? "7marlins" : "local";
    }

    public int GetPlatformId() => !GameDefine.LoginSDK
        ? 0
        : Device.Current.Kind switch { DeviceKind.iPhone => 2001, DeviceKind.Android => 1001, _ => 0 };

    void InitSDK()
    {
        if (mSDKCfg is not { OpenSDK: true })
            return;

        Sdk = new AndroidSDK();
        if (GameDefine.LoginSDK)
            Sdk.Init();
        InitReLiSDK();
        InitShuShuSDK();
        InitToBidSdk();
    }

    void InitReLiSDK()
    {
        if (ReLiSwitch)
            ReLiSDKManager.Instance.Init(true);
    }

    void InitShuShuSDK()
    {
        if (!ShuShuSwitch)
            return;

        ShuShuSDKMgr.CreateGo(mHost?.Object);
        ShuShuSDKMgr.Instance.Init(true);
    }

    void InitToBidSdk()
    {
        if (ToBidSwitch)
            ToBidSdkMgr.Instance.Init(true);
    }

    /// <summary>Which of the platform's services run.</summary>
    public sealed class SDKInitConfig
    {
        public bool OpenSDK { get; set; }

        public bool OpenShuShuSDK { get; set; }

        public bool OpenReLiSDK { get; set; }

        public bool OpenToBidSDK { get; set; }
    }
}
