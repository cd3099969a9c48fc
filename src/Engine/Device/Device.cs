using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Engine;

public enum DeviceKind
{
    Desktop,
    Android,
    iPhone,
}

public enum NetworkKind
{
    None,
    Mobile,
    Local,
}

/// <summary>What the program can know of the machine that it runs on.</summary>
public sealed class Device
{
    const string IdKey = "DeviceId";

    /// <summary>Milliseconds in which the system's opener gives up where it finds no browser.</summary>
    const int LongestSearch = 300;

    public static Device Current => World.Current.Get<Device>();

    public DeviceKind Kind { get; set; }

    public string Model { get; set; } = $"{RuntimeInformation.OSArchitecture} {Environment.ProcessorCount} cores";

    public string SystemText { get; set; } = RuntimeInformation.OSDescription;

    /// <summary>The version of the program that the player sees.</summary>
    public string Version { get; set; } = "1.0.0";

    /// <summary>0 to 1, or -1 when it is not known.</summary>
    public float Battery { get; set; } = -1;

    /// <summary>Shows a web address outside the program, or throws.</summary>
    public Action<Uri> Browser { get; set; } = StartBrowser;

    /// <summary>Ends the program after the current frame; the window takes care of it.</summary>
    public Action Quit { get; set; } = () => { };

    /// <summary>Gives the system back what nobody uses any more, after the next picture; the window takes care of it.</summary>
    public Action FreeMemory { get; set; } = () => { };

    /// <summary>A random id that this machine keeps between runs.</summary>
    public string Id
    {
        get
        {
            var settings = Settings.Current;
            if (!settings.Has(IdKey))
            {
                settings.Set(IdKey, Guid.NewGuid().ToString("N"));
                settings.Save();
            }

            return settings.GetText(IdKey);
        }
    }

    public NetworkKind Network => NetworkInterface.GetIsNetworkAvailable() ? NetworkKind.Local : NetworkKind.None;

    /// <summary>Shows a web page in the system's browser. Anything but an absolute http or https address is refused.</summary>
    /// <param name="address">What is to be shown.</param>
    /// <param name="appSchemes">The schemes of other programs that may open it too.</param>
    public bool OpenAddress(string address, IReadOnlyCollection<string>? appSchemes = null)
    {
        if (!HttpAddress.IsWeb(address, out var uri)
            && !(Uri.TryCreate(address, UriKind.Absolute, out uri) && appSchemes?.Contains(uri.Scheme) == true))
        {
            Log.Warning("Only web addresses can be opened");
            return false;
        }

        try
        {
            Browser(uri);
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"No browser shows the page: {error.Message}");
            return false;
        }
    }

    static void StartBrowser(Uri address)
    {
        using var opener = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
        if (opener is not null && opener.WaitForExit(LongestSearch) && opener.ExitCode != 0)
            throw new InvalidOperationException("the system knows no program for it");
    }
}
