using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The charge of a laptop, where the system tells it.</summary>
public static class Battery
{
    const string Supplies = "/sys/class/power_supply";

    /// <summary>0 to 1, or -1 when it is not known.</summary>
    public static float Read()
    {
        // The third byte holds the percentage; 255 stands for a machine without a battery.
        var status = new byte[12];
        return !OperatingSystem.IsWindows() ? Read(Supplies) : GetSystemPowerStatus(status) && status[2] <= 100 ? status[2] / 100f : -1;
    }

    /// <param name="supplies">Holds a folder for each battery, also for those of mice and headsets, whose scope is their device.</param>
    public static float Read(string supplies)
    {
        try
        {
            foreach (var supply in Directory.Exists(supplies) ? Directory.GetDirectories(supplies) : [])
            {
                if (Tell(supply, "type") == "Battery" && Tell(supply, "scope") != "Device"
                    && float.TryParse(Tell(supply, "capacity"), CultureInfo.InvariantCulture, out var percent))
                    return Math.Clamp(percent / 100, 0, 1);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It has just been taken out.
        }

        return -1;
    }

    static string Tell(string supply, string name) =>
        Path.Combine(supply, name) is var file && File.Exists(file) ? File.ReadAllText(file).Trim() : "";

    [DllImport("kernel32")]
    static extern bool GetSystemPowerStatus(byte[] status);
}
