/*
 * Gives the paths of the clan screens and the ranking lists, as constants for single use and in
 * allPath as one list. The constants are the only source of the strings: the list refers to them
 * by name, so a changed path needs its edit in one place, while a new one needs a constant and an
 * entry.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Clans.</summary>
    public static class Clans
    {
        public const string ClansFullPanel = "UI/Clans/ClansFullPanel";
        public const string AllClansWidget = "UI/Clans/AllClansWidget";
        public const string ApplyMsgCell = "UI/Clans/ApplyMsgCell";
        public const string ClansCell = "UI/Clans/ClansCell";
        public const string ClansMemberCell = "UI/Clans/ClansMemberCell";
        public const string ClansMemberWidget = "UI/Clans/ClansMemberWidget";
        public const string ClansDonationWidget = "UI/Clans/ClansDonationWidget";
        public const string ClansDonationCell = "UI/Clans/ClansDonationCell";
        public const string DonateLogCell = "UI/Clans/DonateLogCell";
        public const string DonatePublishItem = "UI/Clans/DonatePublishItem";
        /// <summary>
        /// Ends in Weight, as some others below do, where ClansDonationWidget ends in Widget. The
        /// ending is part of the path, so the two can't be swapped.
        /// </summary>
        public const string ClansDonationMaterialWeight = "UI/Clans/ClansDonationMaterialWeight";
        public const string ClansDonationStoreWeight = "UI/Clans/ClansDonationStoreWeight";
        public const string ClansBuildWeight = "UI/Clans/ClansBuildWeight";
        public const string DonateStoreItem = "UI/Clans/DonateStoreItem";
        public const string DonationRecordCell = "UI/Clans/DonationRecordCell";
        public const string DonateItem = "UI/Clans/DonateItem";
        public const string InfoCell = "UI/Clans/InfoCell";
        public const string DonationRefugeItemCell = "UI/Clans/DonationRefugeItemCell";
        public const string ClanBuildStuffItem = "UI/Clans/ClanBuildStuffItem";
        public const string ClansDonatePopup = "UI/Clans/ClansDonatePopup";
        public const string DonatePublish = "UI/Clans/DonatePublish";
        public const string ClansDonateLogs = "UI/Clans/ClansDonateLogs";
        /// <summary>
        /// The constant may be renamed alone, but its string names the asset, so the spelling there
        /// can change only together with the asset.
        /// </summary>
        public const string ClansDonatuionActivityWeight = "UI/Clans/ClansDonatuionActivityWeight";
        /// <summary>
        /// This and the next two paths lie under UI/Clans and are no part of the screens in the
        /// class Activity, despite the like names.
        /// </summary>
        public const string ActivityCell = "UI/Clans/ActivityCell";
        public const string ActivityItem = "UI/Clans/ActivityItem";
        public const string ActivityCellNone = "UI/Clans/ActivityCellNone";
        public const string ClanTabCell = "UI/Clans/ClanTabCell";
        public const string ClanTabCellBuild = "UI/Clans/ClanTabCellBuild";
        public const string IntroducePublish = "UI/Clans/IntroducePublish";
        public const string ClansHintWeight = "UI/Clans/ClansHintWeight";
        public const string ClanTabCellDepot = "UI/Clans/ClanTabCellDepot";
        /// <summary>
        /// From here on the paths lie under UI/Tops, so a search for the folder UI/Clans misses
        /// these three, though allPath has them.
        /// </summary>
        public const string RankingListPanel = "UI/Tops/RankingListPanel";
        public const string PlayerTopItem = "UI/Tops/PlayerTopItem";
        public const string SelfTopItem = "UI/Tops/SelfTopItem";

        /// <summary>
        /// Follows the order of the constants: ClansFullPanel is at 0, RankingListPanel at 31 and
        /// SelfTopItem at 33. A new constant compiles without an entry here and is then passed over
        /// by code that walks the list.
        /// </summary>
        public static readonly IReadOnlyList<string> allPath =
        [
            ClansFullPanel, AllClansWidget, ApplyMsgCell, ClansCell, ClansMemberCell, ClansMemberWidget, ClansDonationWidget,
            ClansDonationCell, DonateLogCell, DonatePublishItem, ClansDonationMaterialWeight, ClansDonationStoreWeight,
            ClansBuildWeight, DonateStoreItem, DonationRecordCell, DonateItem, InfoCell, DonationRefugeItemCell, ClanBuildStuffItem,
            ClansDonatePopup, DonatePublish, ClansDonateLogs, ClansDonatuionActivityWeight, ActivityCell, ActivityItem,
            ActivityCellNone, ClanTabCell, ClanTabCellBuild, IntroducePublish, ClansHintWeight, ClanTabCellDepot, RankingListPanel,
            PlayerTopItem, SelfTopItem,
        ];
    }
}
