/*
 * Finds out, for a game that came through the TapTap channel, whether the store has a newer
 * edition. InitTapSdk starts the store service and runs a coroutine on mHost, so Init has to come
 * first. The coroutine downloads a small JSON text, ReadVersion turns it into TapInfo, and
 * CheckIsObsolete compares that with the running edition. TapUpdateState carries the outcome
 * between the steps: a failing one sets it through FailVersion, and the coroutine reads it
 * afterwards.
 */
using System.Globalization;
using System.Text.Json;
using Engine;
using Zell;
using Zell.Utils;

namespace SDK;

partial class SdkMgr
{
    const float LongestVersionWait = 5;

    /// <summary>The edition in the store; null before it is known.</summary>
    public TapVersionInfo? TapInfo { get; private set; }

    /// <summary>The player has to fetch a newer edition from the store.</summary>
    public bool TapUpdate { get; private set; }

    public ETapUpdateState TapUpdateState { get; set; }

    /// <summary>Whether the game came from the app store.</summary>
    public bool CheckTapChannel() =>
        ChannelId.Contains("TapTap", StringComparison.Ordinal) || ChannelId.Contains("TAPTAP", StringComparison.Ordinal);

    public void InitTapSdk()
    {
        if (!CheckTapChannel())
            return;

        var config = World.Current.Get<PlatformConfig>();
        World.Current.Get<TapStore>().Start(config.TapClientId, config.TapClientToken);
        mHost?.Run(InitTapTapVersionInfo());
    }

    /// <summary>Learns which edition the store has. Without an answer the start stops there and can be tried again.</summary>
    IEnumerator<IWaitable?> InitTapTapVersionInfo()
    {
        TapUpdateState = ETapUpdateState.GetVersion;
        var host = World.Current.Get<ClientConfig>().StorageHost;
        using var request = new HttpRequest($"http://{host}/cdn/TapTapUpdate/Version.txt", timeOut: LongestVersionWait);
        yield return request;
        if (request.IsNetworkError || request.Status != 200)
            FailVersion($"Failed to TapTapUpdate/Version.txt. Error: {request.Error ?? $"{request.Status}"}");
        else
            ReadVersion(request.Text);

        TapUpdate = false;
        // FailVersion does not stop the coroutine, so success shows here as a state that is still
        // GetVersion. TapInfo alone proves nothing, since ReadVersion stores it even when a field
        // was missing.
        if (TapUpdateState != ETapUpdateState.GetVersion || TapInfo is null || Sdk is not AndroidSDK android)
        {
            MyLog.LogError("TapSDk GetVersionFailed");
            yield break;
        }

        TapUpdateState = ETapUpdateState.Succeed;
        // With equal version texts the build numbers decide: running build 10 against 12 in the
        // store gives true, while 12 against 12 gives false and goes on to OpenLBUpdate.
        TapUpdate = TapInfo.CheckIsObsolete(android.GetBuildVersion());
        if (TapUpdate)
            yield break;

        MyLog.LogError("无大版本更新  拉起乐变更新");
        android.OpenLBUpdate();
    }

    void ReadVersion(string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            var info = new TapVersionInfo();
            if (json.RootElement.TryGetProperty("version", out var version))
                info.version = version.ToString();
            else
                FailVersion($"TapTapUpdate/Version json串不包含 version 解析错误 ： {text}");
            // ToString gives the bare text of a JSON number and of a JSON string alike, so 12 and
            // "12" both parse.
            if (json.RootElement.TryGetProperty("buildVersion", out var build)
                && int.TryParse(build.ToString(), CultureInfo.InvariantCulture, out var number))
                info.buildVersion = number;
            else
                FailVersion($"TapTapUpdate/Version json串不包含 buildVersion 解析错误 ： {text}");
            TapInfo = info;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            // TryGetProperty throws InvalidOperationException when the text is valid JSON but its
            // root is no object, such as a bare number.
            FailVersion($"TapTapUpdate/Version json串不包含 version 解析错误 ： {text}");
        }
    }

    void FailVersion(string reason)
    {
        TapUpdateState = ETapUpdateState.GetVersionFailed;
        MyLog.LogError(reason);
    }
}
