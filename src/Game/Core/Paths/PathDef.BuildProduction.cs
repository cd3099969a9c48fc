/*
 * Gives the paths of the panels, cells and items for buildings, as constants and in the list
 * allPath. An index into the list stands for a certain path, so a new path belongs at the end: an
 * entry that is inserted, moved or removed shifts those behind it.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Buildings in use. Production panels choose by position, so the order counts.</summary>
    public static class BuildProduction
    {
        public const string ProductionWidget = "UI/Production/ProductionWidget";
        public const string TakeHealth = "UI/Production/TakeHealth";
        /// <summary>
        /// The digits at the end belong to the path and are not an index: ProductionMake10 is at 2
        /// in allPath.
        /// </summary>
        public const string ProductionMake10 = "UI/Production/ProductionMake10";
        public const string ProductionMake11 = "UI/Production/ProductionMake11";
        public const string ProductionMake20 = "UI/Production/ProductionMake20";
        public const string ProductionMake21 = "UI/Production/ProductionMake21";
        public const string RecipeCell = "UI/Production/RecipeCell";
        public const string RecipeNeedItem = "UI/Production/RecipeNeedItem";
        public const string ProductionMake40 = "UI/Production/ProductionMake40";
        public const string ProductionMake41 = "UI/Production/ProductionMake41";
        /// <summary>
        /// This path comes before 1, 2 and 3 in the list too: it is at 10, and they follow at 11 to
        /// 13. Sorting them by name would change which path an index gives.
        /// </summary>
        public const string ProductionRecipes5 = "UI/Production/ProductionRecipes5";
        public const string ProductionRecipes1 = "UI/Production/ProductionRecipes1";
        public const string ProductionRecipes2 = "UI/Production/ProductionRecipes2";
        public const string ProductionRecipes3 = "UI/Production/ProductionRecipes3";
        public const string RecipeFuelItem = "UI/Production/RecipeFuelItem";
        /// <summary>
        /// Again the 5 comes first: this path is at 15, and ProductionRecipes41 to 43 follow at 16
        /// to 18. RecipeFuelItem at 14 parts the two groups, so it can't be moved out from between
        /// them without shifting this one.
        /// </summary>
        public const string ProductionRecipes45 = "UI/Production/ProductionRecipes45";
        public const string ProductionRecipes41 = "UI/Production/ProductionRecipes41";
        public const string ProductionRecipes42 = "UI/Production/ProductionRecipes42";
        public const string ProductionRecipes43 = "UI/Production/ProductionRecipes43";
        public const string CarWidget = "UI/Production/CarWidget";
        public const string FillItemWidget = "UI/Production/FillItemWidget";
        public const string TakeRest = "UI/Production/TakeRest";
        public const string BuildBoxTag = "UI/Production/BuildBoxTag";
        public const string DogHouse = "UI/Production/DogHouseWidget";
        public const string MailWidget = "UI/Production/MailWidget";
        public const string MailTitleCell = "UI/Production/MailTitleCell";
        /// <summary>
        /// As with DogHouse, BoardWidget and BoardCell, the path ends in another name than the
        /// constant's, so take it from here and don't build it.
        /// </summary>
        public const string MailAwardItem = "UI/Production/MailGoodItem";
        public const string BikeWidget = "UI/Production/BikeWidget";
        public const string BoardWidget = "UI/Production/MessageBoardWidget";
        public const string BoardCell = "UI/Production/MessageBoardCell";
        public const string LockPick = "UI/Production/LockPick";
        public const string TrapWidget = "UI/Production/TrapWidget";
        public const string ProductItem1 = "UI/Production/ProductItem1";
        public const string ProductItem2 = "UI/Production/ProductItem2";

        /// <summary>
        /// Counts from 0: ProductionWidget is at 0, CarWidget at 19 and ProductItem2 at 33.
        /// </summary>
        public static readonly IReadOnlyList<string> allPath =
        [
            ProductionWidget, TakeHealth, ProductionMake10, ProductionMake11, ProductionMake20, ProductionMake21, RecipeCell,
            RecipeNeedItem, ProductionMake40, ProductionMake41, ProductionRecipes5, ProductionRecipes1, ProductionRecipes2,
            ProductionRecipes3, RecipeFuelItem, ProductionRecipes45, ProductionRecipes41, ProductionRecipes42, ProductionRecipes43,
            CarWidget, FillItemWidget, TakeRest, BuildBoxTag, DogHouse, MailWidget, MailTitleCell, MailAwardItem, BikeWidget,
            BoardWidget, BoardCell, LockPick, TrapWidget, ProductItem1, ProductItem2,
        ];
    }
}
