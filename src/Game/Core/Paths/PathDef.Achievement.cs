/*
 * Gives the paths of the achievement screens; allPath repeats the constants, so a new path is
 * listed only when it is added in both places.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Achievements.</summary>
    public static class Achievement
    {
        public const string AchievementPanel = "UI/Achievement/AchievementPanel";
        public const string AchievementItem = "UI/Achievement/AchievementItem";

        public static readonly IReadOnlyList<string> allPath =
        [
            AchievementPanel, AchievementItem,
        ];
    }
}
