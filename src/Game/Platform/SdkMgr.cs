using Engine;
using Zell;

namespace SDK;

/// <summary>The one way from the game to the services of the platform.</summary>
public sealed partial class SdkMgr : Singleton<SdkMgr>
{
    SDKInitConfig? mSDKCfg;

    /// <summary>The bridge to the platform; null where there is none.</summary>
    public ISDK? Sdk { get; set; }

    /// <summary>The distribution channel that the platform names.</summary>
    public string ChannelId { get; set; } = "";

    /// <summary>The platform's id of the player.</summary>
    public string? PushRegisterId { get; set; }

    public ETapUpdateState TapUpdateState { get; set; }

    public void Init(SDKInitConfig? cfg, Component host) => mSDKCfg = cfg;

    public void Update()
    {
    }

    public void Destroy()
    {
    }

    /// <summary>Tells how long the change of scene took.</summary>
    public void SwitchSceneComplete()
    {
        if (mSDKCfg is { OpenSDK: true, OpenShuShuSDK: true })
            ShuShuSDKMgr.Instance.Track("switch_scene_complete");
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

    public bool CheckTapChannel() => ChannelId.Contains("TapTap", StringComparison.Ordinal) || ChannelId.Contains("TAPTAP", StringComparison.Ordinal);

    /// <summary>Which of the platform's services run.</summary>
    public sealed class SDKInitConfig
    {
        public bool OpenSDK { get; set; }

        public bool OpenShuShuSDK { get; set; }

        public bool OpenReLiSDK { get; set; }

        public bool OpenToBidSDK { get; set; }
    }
}
