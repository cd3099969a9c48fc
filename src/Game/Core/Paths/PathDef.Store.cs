/*
 * Names the resources of the store: its panel, tabs, widgets and items, and one icon. The list
 * allPath gathers the interface parts, while the icon is reached only through its constant.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>The store.</summary>
    public static class Store
    {
        public const string StorePanel = "UI/Store/StorePanel";
        public const string StoreItem = "UI/Store/StoreItem";
        /// <summary>
        /// The path has a capital C in ReCharge and ends in Widget, so it can't be derived from the
        /// constant's name.
        /// </summary>
        public const string StoreRecharge = "UI/Store/StoreReChargeWidget";
        public const string PromotionItem = "UI/Store/PromotionItem";
        public const string StorePromotionWidget = "UI/Store/StorePromotionWidget";
        public const string StoreTabCell = "UI/Store/StoreTabCell";
        public const string TimeLimitGiftPanel = "UI/Store/TimeLimitGiftPanel";
        public const string GiftTabItemPre = "UI/Store/GiftTabItemPre";
        /// <summary>
        /// The only entry from UI/blackmarketer, a folder written in small letters.
        /// </summary>
        public const string BlackMarketWidget = "UI/blackmarketer/BlackMarketerWidget";
        public const string StoreGiftBagWidget = "UI/Store/StoreGiftBagWidget";
        public const string GiftBagItem = "UI/Store/GiftBagItem";
        public const string StoreSubTab = "UI/Store/StoreSubTab";
        public const string StoreDepotWidget = "UI/Store/StoreDepotWidget";
        public const string StoreDepotItem = "UI/Store/StoreDepotItem";
        public const string StoreExchangeWidget = "UI/Store/StoreExchangeWidget";
        /// <summary>
        /// A texture and not an interface part; it is left out of allPath, so walking that list
        /// does not ask for it.
        /// </summary>
        public const string CopperItemIcon = "UI/Texture/ItemIcon/5";

        public static readonly IReadOnlyList<string> allPath =
        [
            StorePanel, StoreItem, StoreRecharge, PromotionItem, StorePromotionWidget, StoreTabCell, TimeLimitGiftPanel,
            GiftTabItemPre, BlackMarketWidget, StoreGiftBagWidget, GiftBagItem, StoreSubTab, StoreDepotWidget, StoreDepotItem,
            StoreExchangeWidget,
        ];
    }
}
