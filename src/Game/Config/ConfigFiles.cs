using Engine;

namespace Zell.GameData;

/// <summary>Where the tables and the texts of the start come from.</summary>
public sealed class ConfigFiles
{
    /// <summary>The tables that were downloaded, or null.</summary>
    public Func<byte[]?> DownloadedTables { get; set; } = NetFileMgr.TryLoadCsvData;

    /// <summary>The tables that came with the program.</summary>
    public Func<byte[]?> BuiltInTables { get; set; } = () => BuiltIn.Load<TextAsset>("LocalData/csvdata")?.Bytes;

    /// <summary>The texts that show before any table is loaded, as JSON.</summary>
    public Func<string?> StartTexts { get; set; } = () => BuiltIn.Load<TextAsset>("Coder/internal_txt")?.Text;
}
