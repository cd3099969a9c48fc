using System.Text.Json;
using Engine;
using Zell;
using Zell.GameData;

namespace SDK;

partial class SdkMgr
{
    /// <summary>The platform's proof of who the player is. It is never written anywhere.</summary>
    public string? UserToken { get; private set; }

    /// <summary>The platform's id of the player.</summary>
    public string? PushRegisterId { get; set; }

    public string GetLoginPlatform() => Device.Current.Kind switch
    {
        DeviceKind.iPhone => "ios",
        DeviceKind.Android => "Android",
        _ => "win",
    };

    public void Logout()
    {
        if (mSDKCfg is { OpenSDK: true })
            LogoutSDK();
    }

    public void LogoutSDK()
    {
        if (GameDefine.LoginSDK)
        {
            SetPlayer("", "");
            Sdk?.Logout();
        }

        if (ShuShuSwitch)
            ShuShuSDKMgr.Instance.Logout();
        if (ReLiSwitch)
            ReLiSDKManager.Instance.LogOut();
    }

    /// <summary>Starts the conversion service for the player who has logged in.</summary>
    public void InitLiteSdk()
    {
        if (!GameDefine.LoginSDK || Sdk is not AndroidSDK android)
            return;

        var config = World.Current.Get<PlatformConfig>();
        var info = new LiteInitInfo
        {
            AppId = config.LiteAppId,
            Chanel = config.LiteChannel,
            UID = NetData.Instance.LoginInfo is { } login ? login.AccName : "NULL",
        };
        android.CallSdkApi("onInitLite", JsonSerializer.Serialize(info));
    }

    /// <summary>Tells the conversion service of a new role.</summary>
    public void LiteRegister(bool succeeded)
    {
        if (GameDefine.LoginSDK && Sdk is AndroidSDK android)
            android.LiteRegister(ChannelId, succeeded);
    }

    internal void SetPlayer(string token, string id)
    {
        UserToken = token;
        PushRegisterId = id;
    }
}
