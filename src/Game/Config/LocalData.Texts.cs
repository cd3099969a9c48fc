using System.Text.Json;
using Engine;
using Zell.Utils;

namespace Zell.GameData;

partial class LocalData
{
    public readonly Dictionary<string, string> StringTable = [];
    public readonly Dictionary<string, JsonElement> InternalStrings = [];
    public readonly LanguageParseData LanguageParseData = new();

    /// <summary>Loads the texts that show before any table is loaded.</summary>
    public void InitInternalStr()
    {
        InternalStrings.Clear();
        try
        {
            using var texts = JsonDocument.Parse(World.Current.Get<ConfigFiles>().StartTexts() ?? "");
            foreach (var entry in texts.RootElement.GetProperty("msgs").EnumerateArray())
                InternalStrings.Add(entry.GetProperty("msgkey").GetString()!, entry.Clone());
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException or ArgumentException)
        {
            MyLog.Log("Loading internal string failed");
        }
    }

    /// <summary>The text of a key; an empty text when there is none.</summary>
    public string GetString(string key)
    {
        if (StringTable.TryGetValue(key, out var text))
            return LanguageParseData.GetStringFromNowLanguage(text);

        MyLog.LogError($"string table key : {key} not exist");
        return "";
    }

    /// <summary>The text of a key, with its placeholders filled.</summary>
    public string Format(string key, params object?[] values) => TextFormat.Fill(GetString(key), values);

    public bool HasString(string key) => StringTable.ContainsKey(key);

    /// <summary>An item's name in the player's language; empty when there is no such item.</summary>
    public string ItemName(int itemId) =>
        ItemAll.TryGetValue(itemId, out var row) ? LanguageParseData.GetStringFromNowLanguage(row.sItemName) : "";

    /// <summary>Items with their counts, for a sentence that tells what is lacking.</summary>
    public string ListItems(IEnumerable<(int Id, int Count)> items) =>
        string.Join(", ", items.Select(item => Format("txt_drawing_lacking", item.Count, ItemName(item.Id))));

    /// <summary>A text that is there before any table is loaded.</summary>
    public string GetInternalStr(string key)
    {
        if (InternalStrings.TryGetValue(key, out var entry))
            return entry.TryGetProperty(LanguageCodes.CN, out var text) ? text.ToString() : "";

        MyLog.LogError($"internal string key : {key} not exist  InternalStrings={InternalStrings.Count}");
        return "";
    }
}
