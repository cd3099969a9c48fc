/*
 * Gives the paths of the bag's panels, widgets and items as constants, and most of them once more
 * in allPath.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>The bag and the boxes.</summary>
    public static class CharacterBag
    {
        public const string BagPanel = "UI/CharacterBag/BagPanel";
        /// <summary>
        /// The path ends in GoodItem, without the s.
        /// </summary>
        public const string GoodsItem = "UI/CharacterBag/GoodItem";
        public const string CharacterWidget = "UI/CharacterBag/CharacterWidget";
        public const string MapBoxWidget = "UI/CharacterBag/MapBoxWidget";
        public const string BuildBoxWidget = "UI/CharacterBag/BuildBoxWidget";
        public const string NpcGiftWidget = "UI/CharacterBag/NpcGiftWidget";
        public const string BigGoodItem = "UI/CharacterBag/BigGoodItem";
        public const string BetterGear = "UI/CharacterBag/BetterGear";
        public const string LaidDown = "UI/CharacterBag/LaidDown";

        /// <summary>
        /// Has seven entries; BetterGear and LaidDown are not among them, so code that walks this
        /// list doesn't meet those two.
        /// </summary>
        public static readonly IReadOnlyList<string> allPath =
        [
            BagPanel, GoodsItem, CharacterWidget, MapBoxWidget, BuildBoxWidget, NpcGiftWidget, BigGoodItem,
        ];
    }
}
