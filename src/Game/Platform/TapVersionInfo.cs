using Engine;
using Zell.Utils;

namespace SDK;

/// <summary>The edition that the app store has.</summary>
public sealed class TapVersionInfo
{
    const int NeverAsks = -1;

    public string? version { get; set; }

    public int buildVersion { get; set; }

    public bool CheckIsNull() => string.IsNullOrEmpty(version);

    /// <summary>Whether the running edition has to be replaced.</summary>
    public bool CheckIsObsolete(int buildVer)
    {
        var running = Device.Current.Version;
        MyLog.LogError($"version: {version}  curVersion: {running}buildVersion: {buildVersion}  curBuildVersion: {buildVer}");
        return buildVersion != NeverAsks && (version != running || buildVer < buildVersion);
    }
}
