using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>Lays what a recipe takes into a bench: out of the player's bags or, as for blueprints, out of his crates, wherever they stand.</summary>
static class RecipeSupply
{
    /// <summary>The parameter of an item that burns.</summary>
    public const int Fuel = 1;

    /// <summary>Answers whether there was all that it takes. Otherwise nothing is laid, and the player is told why.</summary>
    public static bool Lay(NetHomeBuildProduction bench, HomeProductRecipe recipe)
    {
        if (bench.NeedItemBox is not { } cells)
            return false;
        if (bench.CurRecipe is not null && cells.Items.Any(item => recipe.GetNeedItemCount(item.csvData.iItemID) == 0))
        {
            ShowTip("txt_bench_occupied");
            return false;
        }

        if (LackingFor(recipe) is { Count: > 0 } lacking)
        {
            // What lies ready on another bench will do as well, unless the work has begun with something else.
            var near = bench.lAllRecipes.Where(other => bench.CurRecipe is null && other.Raw.iProductItemID == recipe.Raw.iProductItemID)
                .Select(LackingFor).FirstOrDefault(static needs => needs.Count > 0 && needs.TrueForAll(static need => Stores.ReadyAt(need.Id).Any()));

            // What lies in the bench already isn't asked for.
            var rest = lacking.ConvertAll(need => (need.Id, Count: need.Count - cells.GetUsableItemCount(need.Id)))
                .FindAll(static need => need.Count > 0);
            Post(UIMsg.MsgCode.ShowTipMsg, Stores.TellLacking(near ?? (rest.Count > 0 ? rest : lacking)));
            return false;
        }

        Send(bench, recipe, 1);
        return true;
    }

    static List<(int Id, int Count)> LackingFor(HomeProductRecipe recipe) =>
        recipe.lNeedItem.ConvertAll(id => (Id: id, Count: recipe.GetNeedItemCount(id) - NetData.Instance.GetStockCount(id)))
            .FindAll(static need => need.Count > 0);

    /// <summary>For how many pieces materials lie in the bench, the one in work among them.</summary>
    public static int CountLaid(NetHomeBuildProduction bench, HomeProductRecipe recipe) =>
        recipe.lNeedItem.Min(id => (bench.NeedItemBox?.GetUsableItemCount(id) ?? 0) / recipe.GetNeedItemCount(id));

    /// <summary>How many more pieces the player's materials and the bench's cells allow.</summary>
    public static int MostOf(NetHomeBuildProduction bench, HomeProductRecipe recipe) => recipe.lNeedItem.Count == 0 ? 0 : recipe.lNeedItem.Min(id =>
    {
        var free = StackRule.Most(LocalData.Instance.ItemAll[id]) - (bench.NeedItemBox?.GetUsableItemCount(id) ?? 0);
        return Math.Min(free, NetData.Instance.GetStockCount(id)) / recipe.GetNeedItemCount(id);
    });

    public static void LayMore(NetHomeBuildProduction bench, HomeProductRecipe recipe, int pieces) => Send(bench, recipe, pieces);

    /// <summary>Takes back what one piece takes.</summary>
    public static void TakeBack(NetHomeBuildProduction bench, HomeProductRecipe recipe) => Send(bench, recipe, -1);

    /// <summary>
    /// Lays what burns under the pieces that are in work. Where none are it only gives light: that takes what is worth least, and no straw fire.
    /// </summary>
    public static void LightFire(NetHomeBuildProduction bench)
    {
        const int Flash = 20;
        if (bench.CurRecipe is { } recipe)
            Send(bench, recipe, 0);
        else if (FuelInStock.MinBy(static row => (row.iParamValue < Flash, row.fItemValue)) is { } fuel)
            ChooseFuel(bench, fuel.iItemID);
        else
            ShowTip("txt_bench_cold");
    }

    /// <summary>Lays one kind of fuel in place of what lies there.</summary>
    public static void ChooseFuel(NetHomeBuildProduction bench, int fuelId) =>
        NetworkManager.Instance.MapProxy?.C2SBenchMaterials(new() { buildSrl = bench.BuildSrl, fuelId = fuelId });

    /// <summary>Whether the player has anything that burns, with him or in his crates.</summary>
    public static bool HasFuel => FuelInStock.Any();

    static IEnumerable<CSV.CSVItemAll> FuelInStock =>
        CSV.CSVItemAll.DataList.Where(static row => row.iParamType == Fuel && NetData.Instance.GetStockCount(row.iItemID) > 0);

    /// <summary>For how many seconds a bench burns with the fuel of which the player has most. It holds one kind.</summary>
    public static int LongestFire(NetHomeBuildProduction bench) => bench.CurBurningCD + CSV.CSVItemAll.DataList
        .Where(static row => row.iParamType == Fuel)
        .Max(row => row.iParamValue * Math.Min(
            StackRule.Most(row), NetData.Instance.GetStockCount(row.iItemID) + (bench.FuelItem?.csvData == row ? bench.FuelItem.ItemCount : 0)));

    static void Send(NetHomeBuildProduction bench, HomeProductRecipe recipe, int pieces) =>
        NetworkManager.Instance.MapProxy?.C2SBenchMaterials(new() { buildSrl = bench.BuildSrl, recipeId = recipe.Raw.iRecipeID, pieces = pieces });
}
