using System.Globalization;

namespace Engine;

/// <summary>Writes a report to the writable folder when an error ends the program.</summary>
public sealed class CrashLog
{
    const int MostReports = 10;

    readonly Clock clock = World.Current.Clock;
    readonly string folder = Path.Combine(World.Current.Get<DataFolders>().Writable, "crashes");
    bool isWatching;

    /// <summary>Which program the reports are about.</summary>
    public string AppId { get; set; } = "";

    /// <summary>Reports every error that nobody catches, on whatever thread.</summary>
    public void Watch()
    {
        if (isWatching)
            return;

        isWatching = true;
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => Write(crash.ExceptionObject);
    }

    /// <summary>Writes one report and keeps only the newest ones.</summary>
    public void Write(object error)
    {
        try
        {
            Directory.CreateDirectory(folder);
            var time = clock.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture);
            File.WriteAllText(Path.Combine(folder, $"{time}.txt"), $"{AppId}\n{Environment.OSVersion}\n{error}\n");
            foreach (var old in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).SkipLast(MostReports))
                File.Delete(old);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(error);
        }
    }
}
