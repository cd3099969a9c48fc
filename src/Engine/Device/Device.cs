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

    /// <summary>Milliseconds in which the system's opener gives up where no browser starts.</summary>
    const int LongestSearch = 5000;

    Process? opener;

    public Device() => Browser = StartBrowser;

    public static Device Current => World.Current.Get<Device>();

    public DeviceKind Kind { get; set; }

    public string Model { get; set; } = $"{RuntimeInformation.OSArchitecture} {Environment.ProcessorCount} cores";

    public string SystemText { get; set; } = RuntimeInformation.OSDescription;

    /// <summary>The version of the program that the player sees.</summary>
    public string Version { get; set; } = "1.0.0";

    /// <summary>0 to 1, or -1 when it is not known.</summary>
    public Func<float> Battery { get; set; } = () => -1;

    /// <summary>Shows a web address outside the program, or throws.</summary>
    public Action<Uri> Browser { get; set; }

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
    /// <param name="failed">Called at once or some seconds later, when no browser shows the page.</param>
    public bool OpenAddress(string address, IReadOnlyCollection<string>? appSchemes = null, Action? failed = null)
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
            Watch(failed);
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"No browser shows the page: {error.Message}");
            failed?.Invoke();
            return false;
        }
    }

    void StartBrowser(Uri address) => opener = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });

    /// <summary>Waits on a worker for the system's opener, which tells by its exit code that no browser has started.</summary>
    void Watch(Action? failed)
    {
        if (opener is not { } started)
            return;

        opener = null;
        World.Current.Get<Background>().Run(() => HasFailed(started), result =>
        {
            if (result())
                failed?.Invoke();
            return true;
        });
    }

    static bool HasFailed(Process started)
    {
        using (started)
            return started.WaitForExit(LongestSearch) && started.ExitCode != 0;
    }
}
