/*
 * Names interface resources as constant paths and offers them in two lists: allPath with every
 * constant of the group, and mainMapPreloadPath with a smaller choice. The constants are fixed at
 * compile time, while the lists are objects built when the class is initialised. A new constant
 * joins neither list by itself and has to be added by hand.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>What several scenes show.</summary>
    public static class CommonGroup
    {
        public const string JoystickPad = "UI/Common/JoystickPad";
        public const string Camera3DModel = "UI/Common/Camera_3DModel";
        public const string NetWait = "UI/Common/NetWait";
        public const string MsgBoxYesNo = "UI/Common/MsgBoxYesNo";
        public const string MsgBoxYes = "UI/Common/MsgBoxYes";
        public const string UITipBoxMessage = "UI/Common/UITipBoxMessage";
        public const string UIItemTip = "UI/Common/UIItemTip";
        public const string MapReconecting = "UI/Common/MapReconecting";
        public const string MapCollectTip = "UI/Common/MapCollectTip";
        public const string PropertyWarning = "UI/Common/PropertyWarning";
        public const string DamageOverlay = "UI/Common/DamageOverlay";
        public const string PlayerTitle = "UI/Common/PlayerTitle";
        public const string ItemTitle = "UI/Common/ItemTitle";
        public const string WorkDial = "UI/Common/WorkDial";
        /// <summary>
        /// The group is not bound to one folder: the server and notice entries come from UI/Login
        /// and the guide entries from UI/Guide. A path can therefore not be put together from a
        /// fixed folder and the constant's name.
        /// </summary>
        public const string ServerNode = "UI/Login/ServerNode";
        public const string NoticeCell = "UI/Login/NoticeCell";
        public const string ServerList = "UI/Login/ServerList";
        public const string NoticeUI = "UI/Login/NoticeUI";
        public const string UITipBoxAlways = "UI/Common/UITipBoxAlways";
        public const string LoadingUI = "UI/Common/LoadingUI";
        public const string SelectRolePanel = "UI/Common/SelectRolePanel";
        public const string LoginLineupPanel = "UI/Common/LoginLineupPanel";
        public const string Anouncement = "UI/Common/Anouncement";
        public const string Camera_Common3DUI = "UI/Common/Camera_Common3DUI";
        public const string GuideLockClickPanel = "UI/Guide/GuideLockClickPanel";
        public const string GuideTalk = "UI/Guide/GuideTalk";
        public const string BlankMask = "UI/Common/BlankMask";
        public const string GuideDesc = "UI/Guide/GuideDesc";
        public const string DiaryUIItemTip = "UI/Common/DiaryUIItemTip";
        public const string ServerList_googlefb = "UI/Login/ServerList_googlefb";
        public const string ServerNode_googlefb = "UI/Login/ServerNode_googlefb";
        public const string ServerTabCell_googlefb = "UI/Login/ServerTabCell_googlefb";
        public const string UITipBoxMessageForLeaveMap = "UI/Common/UITipBoxMessageForLeaveMap";
        public const string MsgBoxPhysical = "UI/Common/MsgBoxPhysical";
        /// <summary>
        /// The constant and its resource differ in name, since TapUpdatePanel asks for
        /// ReleaseNotes. A search for uses of that resource has to start from the string.
        /// </summary>
        public const string TapUpdatePanel = "UI/Login/ReleaseNotes";

        /// <summary>
        /// A loop over the list gets the values, such as "UI/Common/NetWait", and not the names of
        /// the constants. The list does not drop repeats, so a constant entered twice would be
        /// handed out twice.
        /// </summary>
        public static readonly IReadOnlyList<string> allPath =
        [
            JoystickPad, Camera3DModel, NetWait, MsgBoxYesNo, MsgBoxYes, UITipBoxMessage, UIItemTip, MapReconecting, MapCollectTip,
            PropertyWarning, DamageOverlay, PlayerTitle, ItemTitle, WorkDial, ServerNode, NoticeCell, ServerList, NoticeUI, UITipBoxAlways,
            LoadingUI, SelectRolePanel, LoginLineupPanel, Anouncement, Camera_Common3DUI, GuideLockClickPanel, GuideTalk, BlankMask,
            GuideDesc, DiaryUIItemTip, ServerList_googlefb, ServerNode_googlefb, ServerTabCell_googlefb, UITipBoxMessageForLeaveMap,
            MsgBoxPhysical, TapUpdatePanel,
        ];

        /// <summary>
        /// The nine entries are in allPath as well, so code that walks both lists meets these paths
        /// twice.
        /// </summary>
        public static readonly IReadOnlyList<string> mainMapPreloadPath =
        [
            Camera3DModel, NetWait, MsgBoxYesNo, MsgBoxYes, MapReconecting, MapCollectTip, GuideLockClickPanel, GuideTalk, GuideDesc,
        ];
    }
}
