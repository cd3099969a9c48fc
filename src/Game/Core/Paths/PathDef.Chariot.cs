/*
 * Gives the paths of the vehicle screens as constants. Several names and paths differ, for example
 * ChariotBag and ChariotBoxWidget, so look a path up here and don't build it from a name.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Vehicles.</summary>
    public static class Chariot
    {
        public const string ChariotPanel = "UI/Chariot/ChariotPanel";
        public const string ChariotTab = "UI/Chariot/ChariotTab";
        public const string ChariotOwnPanel = "UI/Chariot/ChariotOwnPanel";
        public const string ChariotPreviewPanel = "UI/Chariot/ChariotPreviewPanel";
        public const string ChariotSlotUnlockPop = "UI/Chariot/ChariotDrawingReceive";
        public const string ChariotPartSelectView = "UI/Chariot/ChariotAccessoryReceive";
        public const string ChariotPartItem = "UI/Chariot/ChariotAccessoryItem";
        public const string ChariotUpstarView = "UI/Chariot/ChariotlevelReceive";
        public const string ChariotMaterialItem = "UI/Chariot/ChariotMaterialItem";
        public const string ChariotBag = "UI/Chariot/ChariotBoxWidget";
        public const string DrivePanel = "UI/MainCity/DrivePanel";
        /// <summary>
        /// The same path as ChariotSlotUnlockPop, so a change to that asset shows under both names,
        /// and the path alone doesn't tell which one was meant.
        /// </summary>
        public const string CommonDrawingUnlock = "UI/Chariot/ChariotDrawingReceive";
    }
}
