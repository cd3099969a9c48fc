using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>Texts and whole numbers that are kept between runs, in one file of the writable folder.</summary>
public sealed class Settings
{
    const string FileName = "settings.json";

    static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    readonly string path;
    readonly JsonObject values;

    public Settings()
    {
        var folder = World.Current.Get<DataFolders>().Writable;
        path = folder.Length == 0 ? "" : Path.Combine(folder, FileName);
        values = File.Exists(path) ? Read() : [];
        World.Current.Quitting += Save;
    }

    public static Settings Current => World.Current.Get<Settings>();

    public bool Has(string key) => values.ContainsKey(key);

    public string GetText(string key, string otherwise = "") =>
        values[key] is JsonValue value && value.TryGetValue(out string? text) ? text : otherwise;

    public int GetInt(string key, int otherwise = 0) =>
        values[key] is JsonValue value && value.TryGetValue(out int number) ? number : otherwise;

    public void Set(string key, string value) => values[key] = value;

    public void Set(string key, int value) => values[key] = value;

    public void RemoveStartingWith(string prefix)
    {
        foreach (var (key, _) in values.Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal)).ToList())
            values.Remove(key);
    }

    /// <summary>Writes everything to the file now. The program does the same when it ends.</summary>
    public void Save()
    {
        if (path.Length == 0)
            return;

        try
        {
            // The key to the player's accounts is among them.
            WholeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(values, Indented), isPrivate: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("The settings can't be written", error);
        }
    }

    JsonObject Read()
    {
        Close();
        try
        {
            return JsonNode.Parse(File.ReadAllBytes(path))!.AsObject();
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or IOException or NullReferenceException)
        {
            Log.Warning($"The settings can't be read and start anew: {error.Message}");
            return [];
        }
    }

    /// <summary>Earlier editions have left the file open to the machine's other users.</summary>
    void Close()
    {
        if (OperatingSystem.IsWindows())
            return;

        try
        {
            File.SetUnixFileMode(path, WholeFile.Private);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Other users of this machine may read the settings: {error.Message}");
        }
    }
}
