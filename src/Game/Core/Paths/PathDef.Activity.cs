/*
 * Gives the paths of the activity screens as constants for use one by one, and in allPath as one
 * list. The list is written out by hand from the constants, so a new path counts in it only after
 * it is added there too.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Activities and sign-ins.</summary>
    public static class Activity
    {
        public const string ActivityPanel = "UI/Activity/ActivityPanel";
        public const string FirstRushedGiftBagWidget = "UI/Activity/FirstRushedGiftBagWidget";
        public const string ActivityTabCell = "UI/Activity/ActivityTabCell";
        public const string ActivityTaskWidget = "UI/Activity/ActivityTaskWidget";
        public const string FirstRushedGiftBagItem = "UI/Activity/FirstRushedGiftBagItem";
        public const string ShortSignInWidget = "UI/Activity/ShortSignInWidget";
        public const string ShortSignInItem = "UI/Activity/ShortSignInItem";
        public const string LongSignInWidget = "UI/Activity/LongSignInWidget";
        public const string LongSignInItem = "UI/Activity/LongSignInItem";
        public const string HolidaySignInWidget = "UI/Activity/HolidaySignInWidget";
        public const string HolidaySignInItem = "UI/Activity/HolidaySignInItem";
        public const string MonthCardWidget = "UI/Activity/MonthCardWidget";
        public const string ReceiveItem = "UI/Activity/ReceiveItem";
        /// <summary>
        /// Name and path differ: the path ends in ActivityTopCell, so a search for the constant's
        /// name doesn't lead to the asset.
        /// </summary>
        public const string ActivityTopTabCell = "UI/Activity/ActivityTopCell";
        public const string RechargeBackWidget = "UI/Activity/RechargeBackWidget";
        public const string RechargeBackItem = "UI/Activity/RechargeBackItem";
        public const string PuzzleWidget = "UI/Activity/PuzzleWidget ";
        public const string PuzzleTaskItem = "UI/Activity/PuzzleTaskItem";
        public const string TheLatestWeaponsWidget = "UI/Activity/TheLatestWeaponsWidget";
        public const string WeaponsItem = "UI/Activity/WeaponsItem";
        /// <summary>
        /// The path has a space and a small r, which the constant's name can't show, so don't
        /// derive one from the other.
        /// </summary>
        public const string RechargeRebates = "UI/Activity/Recharge rebates";
        public const string TapTapScoreGift = "UI/Activity/TapTapScoreGift";

        /// <summary>
        /// Follows the order of the constants: ActivityPanel is at 0 and TapTapScoreGift at 21. The
        /// compiler checks the names used here but doesn't report a constant that is left out.
        /// </summary>
        public static readonly IReadOnlyList<string> allPath =
        [
            ActivityPanel, FirstRushedGiftBagWidget, ActivityTabCell, ActivityTaskWidget, FirstRushedGiftBagItem, ShortSignInWidget,
            ShortSignInItem, LongSignInWidget, LongSignInItem, HolidaySignInWidget, HolidaySignInItem, MonthCardWidget, ReceiveItem,
            ActivityTopTabCell, RechargeBackWidget, RechargeBackItem, PuzzleWidget, PuzzleTaskItem, TheLatestWeaponsWidget,
            WeaponsItem, RechargeRebates, TapTapScoreGift,
        ];
    }
}
