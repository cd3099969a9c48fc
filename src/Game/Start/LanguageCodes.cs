namespace Zell;

/// <summary>The languages that texts can be in.</summary>
public static class LanguageCodes
{
    public const string CN = "zh";
    public const string CN_TW = "zh_tw";
    public const string EN = "en";
    public const string RU = "ru";
    public const string KR = "ko";
    public const string JP = "ja";
}
