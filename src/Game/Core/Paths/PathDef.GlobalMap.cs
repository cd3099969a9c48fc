/*
 * Names what the map of nations shows and lists it in allPath, where interface resources and
 * effects stand side by side.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>The map of nations.</summary>
    public static class GlobalMap
    {
        public const string GlobalMapInfo = "UI/GlobalMap/GlobalMapInfo";
        public const string GlobalMapPanel = "UI/GlobalMap/GlobalMapPanel";
        public const string NationState = "UI/GlobalMap/NationState";
        public const string NationBattleState = "UI/GlobalMap/NationBattleState";
        /// <summary>
        /// The three effects lie under EPerfab/UI and not UI/GlobalMap. The folder is spelled this
        /// way in the path, so changing the letters here would ask for another resource.
        /// </summary>
        public const string UnLockEffect = "EPerfab/UI/E_UI_ditukaiqi_01";
        public const string LockOpenEffect = "EPerfab/UI/E_UI_ditukaiqi_02";
        public const string BattleOpenEffect = "EPerfab/UI/E_UI_huodongtishi_01";

        public static readonly IReadOnlyList<string> allPath =
        [
            GlobalMapInfo, GlobalMapPanel, NationState, NationBattleState, UnLockEffect, LockOpenEffect, BattleOpenEffect,
        ];
    }
}
