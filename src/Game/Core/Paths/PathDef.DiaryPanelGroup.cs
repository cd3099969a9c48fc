/*
 * Names the resources of the survival diary, which share the folder UI/SurvivalDiary, and lists
 * them in allPath. A constant can be used alone or reached through the list, and one added later
 * has to be entered in both places.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>The survival diary.</summary>
    public static class DiaryPanelGroup
    {
        public const string SurvivalDiaryPanel = "UI/SurvivalDiary/SurvivalDiaryPanel";
        public const string TaskInfoItem = "UI/SurvivalDiary/TaskInfoItem";
        public const string TaskProgressItem = "UI/SurvivalDiary/TaskProgressItem";
        public const string DescIconItemPre = "UI/SurvivalDiary/DescIconItemPre";
        public const string DescWordItemPre = "UI/SurvivalDiary/DescWordItemPre";
        public const string MapDiaryBtn = "UI/SurvivalDiary/MapDiaryBtn";

        public static readonly IReadOnlyList<string> allPath =
        [
            SurvivalDiaryPanel, TaskInfoItem, TaskProgressItem, DescIconItemPre, DescWordItemPre, MapDiaryBtn,
        ];
    }
}
