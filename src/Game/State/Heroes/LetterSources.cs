using CSV;

namespace Zell.GameData;

/// <summary>Tells a player in plain words how far somebody is from joining him, and where the missing letters are.</summary>
public static class LetterSources
{
    /// <summary>Whoever hasn't joined yet, in the order in which they write, after so many others; null for nobody.</summary>
    public static CSVHeroInfo? FindNext(int others = 0) => NetData.Instance.HeroData is { } heroes
        ? LocalData.Instance.HeroInfos.Values.Where(row => heroes.GetHeroWithId(row.iID) is null).ElementAtOrDefault(others)
        : null;

    public static string Describe(CSVHeroInfo row)
    {
        var texts = LocalData.Instance;
        var have = NetData.Instance.HeroData?.GetHeroChipCount(row.iFragmentItemID) ?? 0;
        var needed = row.iListRequiredFragments.FirstOrDefault();
        if (have >= needed)
            return texts.Format("txt_hero_willing", row.sName);

        var count = texts.Format("txt_letters_so_far", row.sName, have, needed);
        var (chapter, brings) = FindChapter(row.iFragmentItemID);
        var where = chapter is null
            ? texts.GetString($"txt_letters_where_{row.iID}")
            : texts.Format("txt_letters_in_diary", chapter.sChapterName, brings);
        return $"{count} {where}";
    }

    /// <summary>Who joins with what a chapter brings; null for nobody.</summary>
    public static CSVHeroInfo? FindGuest(DiaryChapterParseData chapter) => LocalData.Instance.HeroInfos.Values.FirstOrDefault(row =>
        NetData.Instance.HeroData is { } heroes && heroes.GetHeroWithId(row.iID) is null
            && BringsOf(chapter, row.iFragmentItemID) is > 0 and var brings
        && heroes.GetHeroChipCount(row.iFragmentItemID) is var have && have < row.iListRequiredFragments.FirstOrDefault()
        && have + brings >= row.iListRequiredFragments.FirstOrDefault());

    /// <summary>The next chapter of the diary that has a handful of somebody's letters.</summary>
    static (CSVDiaryChapter? Chapter, int Brings) FindChapter(int letter)
    {
        const int Handful = 5;
        foreach (var id in LocalData.Instance.DiaryChapteOrder)
        {
            if (NetData.Instance.NetAllDiaryData?.GetChapterData(id) is { mIsReceive: false, mCharacterParseData: var chapter }
                && BringsOf(chapter, letter) is >= Handful and var brings)
                return (chapter.mCSVDiaryChapter, brings);
        }

        return default;
    }

    static int BringsOf(DiaryChapterParseData chapter, int letter) =>
        chapter.mRewardList.Where(reward => reward.mItemId == letter).Sum(reward => reward.mCount);
}
