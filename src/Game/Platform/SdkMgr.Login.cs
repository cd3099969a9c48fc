using Engine;
using Zell;

namespace SDK;

partial class SdkMgr
{
    /// <summary>The platform's proof of who the player is. It is never written anywhere.</summary>
    public string? UserToken { get; private set; }

    public string GetLoginPlatform() => Device.Current.Kind switch
    {
        DeviceKind.iPhone => "ios",
        DeviceKind.Android => "Android",
        _ => "win",
    };

    public void Logout()
    {
        if (mSDKCfg is not { OpenSDK: true } || !GameDefine.LoginSDK)
            return;

        UserToken = "";
        PushRegisterId = "";
        Sdk?.Logout();
    }
}
