using CSV;

namespace Zell.GameData;

/// <summary>The game's texts in the other languages.</summary>
public sealed class LanguageParseData
{
    static readonly (string Language, Func<CSVLangulageStandardConfig, string> Text)[] columns =
    [
        (LanguageCodes.EN, row => row.sEN),
        (LanguageCodes.CN_TW, row => row.sTW),
        (LanguageCodes.RU, row => row.sRU),
        (LanguageCodes.KR, row => row.sKR),
        (LanguageCodes.JP, row => row.sJP),
    ];

    /// <summary>By language, then by key.</summary>
    public readonly Dictionary<string, Dictionary<string, string>> LanguageDict =
        columns.ToDictionary(c => c.Language, _ => new Dictionary<string, string>());

    public void ToParseData(CSVLangulageStandardConfig data)
    {
        foreach (var (language, text) in columns)
            LanguageDict[language].TryAdd(data.sID, text(data).Replace('，', ','));
    }

    /// <summary>Texts show as the tables or the server give them.</summary>
    public string GetStringFromNowLanguage(string keyStr) => keyStr;
}
