/*
 * Names the resources of the heads-up display: the main menu and its parts, the map panels, their
 * icons and markers, and some overlays. Callers take a single path by its constant or walk allPath
 * for the set gathered there. The list is written out by hand and is not derived from the
 * constants, so declaring a constant does not by itself put it in the list.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>The heads-up display.</summary>
    public static class MainCity
    {
        public const string MainMenuPanel = "UI/MainCity/MainMenuPanel";
        /// <summary>
        /// MapPanel and MapPanel2 are two separate resources, and allPath holds both. The same goes
        /// for MiniIconBorder and MiniIconBorder1, so the digit at the end must not be lost when a
        /// path is copied.
        /// </summary>
        public const string MapPanel = "UI/MainCity/MapPanel";
        public const string MapInfo = "UI/MainCity/MapInfo";
        public const string MapCell = "UI/MainCity/MapCell";
        public const string HomePosMarker = "UI/MainCity/HomePosMarker";
        public const string LimitMapShow = "UI/MainCity/LimitMapShow";
        public const string MiniIconMainPlayer = "UI/MainCity/MiniIconMainPlayer";
        public const string MiniIconMonster = "UI/MainCity/MiniIconMonster";
        public const string MiniIconFarm = "UI/MainCity/MiniIconFarm";
        public const string MiniIconBorder = "UI/MainCity/MiniIconBorder";
        /// <summary>
        /// PathDef has a constant of the same name with another value, "beibao_gezi". Inside this
        /// class the short name means this one, so allPath gets "UI/MainCity/MiniIconBlackRoom";
        /// code outside has to write MainCity.MiniIconBlackRoom to reach it.
        /// </summary>
        public const string MiniIconBlackRoom = "UI/MainCity/MiniIconBlackRoom";
        public const string MyPosMarker = "UI/MainCity/MyPosMarker";
        public const string EvtPosMarker = "UI/MainCity/EvtPosMarker";
        public const string DiaryPosMarker = "UI/MainCity/DiaryPosMarker";
        public const string DeadMask = "UI/MainCity/DeadMask";
        public const string MapInfoProduct = "UI/MainCity/MapInfoProduct";
        /// <summary>
        /// An effect from EPerfab/UI among resources that mostly come from UI/MainCity.
        /// </summary>
        public const string SleepEffect = "EPerfab/UI/E_UI_pingmu_sleep_01";
        public const string MiniIconBorder1 = "UI/MainCity/MiniIconBorder1";
        public const string PlayerTargetState = "UI/MainCity/PlayerTargetState";
        public const string MapInfo_Team = "UI/MainCity/MapInfo_Team";
        public const string ProductionItemPre = "UI/MainCity/ProductionItemPre";
        public const string MapInfo_RubFriend = "UI/MainCity/MapInfo_RubFriend";
        public const string MapInfo_RubFriendItem = "UI/MainCity/MapInfo_RubFriendItem";
        public const string MapInfo_WaitMamItem = "UI/MainCity/MapInfo_WaitMamItem";
        public const string MapInfo_Battle = "UI/MainCity/MapInfo_Battle";
        public const string MapPosMarker = "UI/MainCity/MapPosMarker";
        public const string MapInfo_RobbedNpc = "UI/MainCity/MapInfo_RobbedNpc";
        public const string GetRestRoleTipItemPre = "UI/MainCity/GetRestRoleTipItemPre";
        public const string StaminaItemPre = "UI/MainCity/StaminaItemPre";
        /// <summary>
        /// This entry and yyb_VPlusBtn come from UI/Publisher, yet they are in allPath like the
        /// rest, so a walk over the list asks for them too.
        /// </summary>
        public const string Brelu_SocialBtn = "UI/Publisher/Brelu_SocialBtn";
        public const string yyb_VPlusBtn = "UI/Publisher/yyb_VPlusBtn";
        public const string MapPanel2 = "UI/MainCity/MapPanel2";
        public const string MainMenuShop = "UI/MainCity/MainMenuShop";
        public const string MainMenuGift = "UI/MainCity/MainMenuGift";
        public const string MainMenuGuild = "UI/MainCity/MainMenuGuild";
        public const string MainMenuFriend = "UI/MainCity/MainMenuFriend";
        public const string DiaryLeftLong = "UI/MainCity/DiaryLeftLong";
        public const string MainMenuAchievement = "UI/MainCity/MainMenuAchievement";
        public const string MainMenuActivity = "UI/MainCity/MainMenuActivity";
        public const string MainMenuArsenal = "UI/MainCity/MainMenuArsenal";
        public const string MainMenuHero = "UI/MainCity/MainMenuHero";
        /// <summary>
        /// The path ends in PvpKill, without the Tip of the constant's name.
        /// </summary>
        public const string PvpKillTip = "UI/MainCity/PvpKill";
        public const string QQGroup = "UI/MainCity/QQGroup";
        public const string PopNewDrawingPanel = "UI/MainCity/PopNewDrawingPanel";

        /// <summary>
        /// The order is that of this initialiser and not of the declarations: DiaryPosMarker is
        /// declared among the markers but comes last here.
        /// </summary>
        public static readonly IReadOnlyList<string> allPath =
        [
            MainMenuPanel, MapPanel, MapInfo, MapCell, HomePosMarker, LimitMapShow, MiniIconMainPlayer, MiniIconMonster, MiniIconFarm,
            MiniIconBorder, MiniIconBlackRoom, MyPosMarker, EvtPosMarker, DeadMask, MapInfoProduct, SleepEffect, MiniIconBorder1,
            PlayerTargetState, MapInfo_Team, ProductionItemPre, MapInfo_RubFriend, MapInfo_RubFriendItem, MapInfo_WaitMamItem,
            MapInfo_Battle, MapPosMarker, MapInfo_RobbedNpc, GetRestRoleTipItemPre, StaminaItemPre, Brelu_SocialBtn, yyb_VPlusBtn,
            MapPanel2, MainMenuShop, MainMenuGift, MainMenuGuild, MainMenuFriend, DiaryLeftLong, MainMenuAchievement, MainMenuActivity,
            MainMenuArsenal, MainMenuHero, PvpKillTip, QQGroup, DiaryPosMarker,
        ];
    }
}
