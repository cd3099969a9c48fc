using System.Globalization;
using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Utils;
using static Zell.Utils.PathDef.BuildProduction;

namespace Zell.UI;

/// <summary>Lists what a bench can make of what, and what it burns. A click on a recipe or a fuel chooses it.</summary>
public sealed class ProductionRecipeController
{
    const float FuelHeight = 80;

    // More rows or fuels than these have to be scrolled.
    const int RowsInSight = 3;
    const int FuelsInSight = 4;

    /// <summary>By the number of rows.</summary>
    static readonly string[] Narrow = [ProductionRecipes1, ProductionRecipes2, ProductionRecipes3, ProductionRecipes5];
    static readonly string[] Wide = [ProductionRecipes41, ProductionRecipes42, ProductionRecipes43, ProductionRecipes45];

    static readonly Color enough = new(0xff / 255f, 0xf8 / 255f, 0xe8 / 255f), lacking = new(1, 0.3f, 0.25f);

    /// <summary>The counts of all materials, with what they are of.</summary>
    readonly List<(Label Count, int Id, int Need)> materials = [];

    /// <summary>The names of all fuels.</summary>
    readonly List<(Label Name, int Id)> fuels = [];

    public ProductionRecipeController(
        SceneObject parent, List<HomeProductRecipe> recipes, List<int> fuelIds, bool needsFuel, Action<HomeProductRecipe> choose,
        Action<int> chooseFuel)
    {
        var shown = recipes.FindAll(recipe => recipe.Raw.iShow < 1);
        if (shown.Count == 0)
            return;

        var layouts = shown.Exists(recipe => recipe.lNeedItem.Count == RecipeCellController.MostMaterials) ? Wide : Narrow;
        var root = UIUtiliy.Make(layouts[Math.Min(shown.Count, layouts.Length) - 1], parent);
        root.Find<Button>("Top/CloseBtn").Clicked = root.Find<Button>("Mask").Clicked = () => parent.SetActive(false);
        ListRecipes(root.Find<ScrollView>("RecipeScrollView"), shown, choose);
        root.Find("FuelStuff")!.SetActive(needsFuel);
        if (needsFuel)
            ListFuels(root.Find<ScrollView>("FuelStuff/FuelTableScrollView"), fuelIds, chooseFuel);
        else
            root.Find<Sprite>("Bg").Size -= new Vector2(0, FuelHeight);
    }

    /// <summary>The player sees at a glance what he has the materials for, and what he could burn.</summary>
    public void ShowStock()
    {
        materials.ForEach(static material => material.Count.Color = NetData.Instance.HasInStock(material.Id, material.Need) ? enough : lacking);
        fuels.ForEach(static fuel => fuel.Name.Color = NetData.Instance.HasInStock(fuel.Id, 1) ? enough : lacking);
    }

    void ListRecipes(ScrollView view, List<HomeProductRecipe> recipes, Action<HomeProductRecipe> choose)
    {
        var grid = view.Object.Find<Grid>("RecipeGrid");
        foreach (var (index, recipe) in recipes.Index())
        {
            var row = UIUtiliy.Make(RecipeCell, grid.Object);
            materials.AddRange(RecipeCellController.Show(row, recipe, index));

            // Its pictures tell about themselves under the mouse.
            foreach (var button in row.GetAllBelow<Button>())
                button.Clicked = () => choose(recipe);
            if (recipes.Count > RowsInSight)
                row.GetOrAdd<DragScroll>().View = view;
        }

        grid.Reposition();
        view.ResetPosition();
    }

    void ListFuels(ScrollView view, List<int> fuelIds, Action<int> choose)
    {
        var table = view.Object.Find<Table>("FuelTable");
        foreach (var id in fuelIds)
        {
            var cell = UIUtiliy.Make(RecipeFuelItem, table.Object);
            RecipeNeedItemController.Show(cell, id, 0);
            cell.Get<Button>()!.Clicked = () => choose(id);
            fuels.Add((cell.Find<Label>("ItemName"), id));
            if (fuelIds.Count > FuelsInSight)
                cell.GetOrAdd<DragScroll>().View = view;
        }

        table.Reposition();
        view.ResetPosition();
    }
}

/// <summary>Fills the row of one recipe: materials, time and products.</summary>
static class RecipeCellController
{
    public const int MostMaterials = 4;

    static readonly Vector2 WideRow = new(670, 105);

    /// <summary>Answers the counts of the materials.</summary>
    public static List<(Label Count, int Id, int Need)> Show(SceneObject row, HomeProductRecipe recipe, int index)
    {
        List<(Label Count, int Id, int Need)> materials = [];
        var right = row.Find("Right")!;
        var table = row.Find<Table>("LeftItemTable");
        var products = recipe.MakingItemList;
        right.Find("ProductItem1")!.SetActive(products.Count > 1);
        foreach (var (name, (id, count)) in ((string[])["ProductItem", "ProductItem1"]).Zip(products))
            RecipeProductItemController.Show(right.Find(name)!, id, count);
        foreach (var id in recipe.lNeedItem)
        {
            var cell = UIUtiliy.Make(RecipeNeedItem, table.Object);
            RecipeNeedItemController.Show(cell, id, recipe.GetNeedItemCount(id));
            materials.Add((cell.Find<Label>("ItemCount"), id, recipe.GetNeedItemCount(id)));
        }

        right.Find<Label>("Arrow/Time").Text = Tools.FormatTime_CN(recipe.Raw.iProductTime);
        row.Find("Bg/Line")!.SetActive(index > 0);
        if (recipe.lNeedItem.Count == 2)
        {
            right.Transform.LocalPosition = new Vector3(20, 0, 0);
        }
        else if (recipe.lNeedItem.Count == MostMaterials)
        {
            row.Find<Sprite>("").Size = row.Find<Sprite>("Bg").Size = WideRow;

            // For a second product everything moves up.
            var (gap, materialsX, arrowX, productsX) = products.Count > 1 ? (0, -140, 33, 62) : (5, -120, 20, 140);
            right.Find("Arrow")!.Transform.LocalPosition = new Vector3(arrowX, 0, 0);
            table.Gap = new Vector2(gap, 0);
            table.Transform.LocalPosition = new Vector3(materialsX, 0, 0);
            right.Transform.LocalPosition = new Vector3(productsX, 0, 0);
        }
        table.Reposition();
        return materials;
    }
}

/// <summary>Fills the cell of one item with its picture, its name and, from one on, its count. Under the mouse it tells where to find that.</summary>
static class RecipeNeedItemController
{
    public static void Show(SceneObject cell, int itemId, int count, string unknown = "制作台中菜单的材料是不存在的道具")
    {
        var item = new ItemCell(cell, numberPath: "ItemCount");
        item.Show(itemId, count < 1 ? "" : count.ToString(CultureInfo.InvariantCulture));
        cell.Find<Label>("ItemName").Text = item.Row?.sItemName ?? "";
        if (item.Row is null)
            MyLog.LogError($"{unknown}{itemId}");
    }
}

/// <summary>The same for what a recipe makes.</summary>
static class RecipeProductItemController
{
    public static void Show(SceneObject cell, int itemId, int count) =>
        RecipeNeedItemController.Show(cell, itemId, count, "制作台的菜单中的产出道具不存在");
}
