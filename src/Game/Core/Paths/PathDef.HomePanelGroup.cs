/*
 * Names the panels, menus and notices for building at home, together with the records of what
 * happened there, and lists them in allPath. The group follows the use of the resources and not
 * their folder, so it mixes two folders.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Building at home.</summary>
    public static class HomePanelGroup
    {
        public const string HomeBuildPanel = "UI/HomeBuild/HomeBuildPanel";
        public const string HomeBuildPopupMenu = "UI/HomeBuild/HomeBuildPopupMenu";
        public const string HomeEditPopupMenu = "UI/HomeBuild/HomeEditPopupMenu";
        public const string HomeBuildItem = "UI/HomeBuild/HomeBuildItem";
        public const string HomeCreateInfraMenu = "UI/HomeBuild/HomeCreateInfraMenu";
        public const string HomeEditInfraMenu = "UI/HomeBuild/HomeEditInfraMenu";
        public const string FirstBuildTip = "UI/HomeBuild/FirstBuildTip";
        public const string UseBuildNoti = "UI/HomeBuild/UseBuildNoti";
        /// <summary>
        /// The three MaoInfo entries and LostPropItem lie under UI/MainCity, not UI/HomeBuild. The
        /// spelling MaoInfo stands in both the constant and the path; renaming the constant is
        /// harmless to the path, while editing the string changes which resource is asked for.
        /// </summary>
        public const string MaoInfo_FieldRecord = "UI/MainCity/MaoInfo_FieldRecord";
        public const string MaoInfo_FieldRecordItem = "UI/MainCity/MaoInfo_FieldRecordItem";
        public const string MaoInfo_FieldRecordHomeZombie = "UI/MainCity/MaoInfo_FieldRecordHomeZombie";
        public const string LostPropItem = "UI/MainCity/LostPropItem";
        public const string ZombieNotice = "UI/HomeBuild/ZombieNotice";

        public static readonly IReadOnlyList<string> allPath =
        [
            HomeBuildPanel, HomeBuildPopupMenu, HomeEditPopupMenu, HomeBuildItem, HomeCreateInfraMenu, HomeEditInfraMenu,
            FirstBuildTip, UseBuildNoti, MaoInfo_FieldRecord, MaoInfo_FieldRecordItem, MaoInfo_FieldRecordHomeZombie, LostPropItem,
            ZombieNotice,
        ];
    }
}
