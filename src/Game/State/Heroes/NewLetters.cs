using CSV;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The heroes' letters that the player has found since he last read them.</summary>
public sealed class NewLetters
{
    readonly Dictionary<int, int> counts = [];

    /// <summary>Of all writers together.</summary>
    public int Total { get; private set; }

    /// <summary>The item of the letter that was found last; 0 for none.</summary>
    public int Latest { get; private set; }

    /// <summary>Those of whom the player has letters.</summary>
    public static List<CSVHeroInfo> Writers => NetData.Instance.HeroData is not { } heroes
        ? []
        : [.. LocalData.Instance.HeroInfos.Values.Where(
            hero => heroes.GetHeroWithId(hero.iID) is not null || heroes.GetHeroChipCount(hero.iFragmentItemID) > 0)];

    public int CountOf(int letter) => counts.GetValueOrDefault(letter);

    /// <summary>Whoever has joined the player has nothing left to tell him by letter.</summary>
    public void Add(int letter, int count)
    {
        if (HasJoined(letter))
            return;

        counts[letter] = CountOf(letter) + count;
        Total += count;
        Latest = letter;
    }

    /// <summary>Those of one writer have been read. Answers how many were new.</summary>
    public int Read(int letter)
    {
        counts.Remove(letter, out var count);
        Total -= count;
        Latest = counts.Keys.FirstOrDefault();
        return count;
    }

    static bool HasJoined(int letter) => NetData.Instance.HeroData is { } heroes
        && LocalData.Instance.HeroInfos.Values.Any(hero => hero.iFragmentItemID == letter && heroes.GetHeroWithId(hero.iID) is not null);
}
