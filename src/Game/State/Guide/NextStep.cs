using CSV;
using Rules;

namespace Zell.GameData;

/// <summary>What a player does first on his way to a thing: he builds the bench for its parts, or takes what lies ready there.</summary>
public sealed record NextStep(NextStep.Deed What, int Item, int Count = 1)
{
    const int Deepest = 8;

    /// <summary>Of several he hears the first: what others wait for comes before them, and what nobody can hurry comes last.</summary>
    public enum Deed
    {
        Build,
        Learn,
        Take,
        Make,
        Find,
        Wait,
    }

    /// <summary>What it is about, and how many if it is more than one.</summary>
    public string Things => Count > 1 ? Tables.ListItems([(Item, Count)]) : Tables.ItemName(Item);

    static LocalData Tables => LocalData.Instance;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    static List<NetHomeBuild> Home => NetData.Instance.MyHomeData?.lBuilds ?? [];

    /// <summary>The step towards something that the player needs; null when he has it.</summary>
    public static NextStep? ToHave(int thing) => IsHeld(thing) ? null
        : ToMake(thing) ?? new NextStep(Tables.HomeBuildModel.ContainsKey(thing) ? Deed.Build : Deed.Make, thing);

    /// <summary>The step towards more of a thing, however many the player has. Null when he only has to gather what it is made of.</summary>
    public static NextStep? ToMake(int thing, int count = 1) => ToMake(thing, count, 0);

    public static bool IsHeld(int thing) => Held(thing) > 0;

    /// <summary>What a thing is made of, by hand or out of the pieces of a building, as far as it is lacking.</summary>
    public static List<(int Id, int Count)> LackingFor(int thing, int count = 1) =>
    [
        .. MaterialsOf(thing).Select(need => (need.Id, Count: need.Count * count - Held(need.Id))).Where(static need => need.Count > 0),
    ];

    /// <summary>What a thing is made of, by hand, at a bench or out of the pieces of a building.</summary>
    public static IEnumerable<int> PartsOf(int thing) => MaterialsOf(thing).Select(static need => need.Id)
        .Concat(Tables.HomeBuildRecipe.Values.Where(row => row.iProductItemID == thing)
            .SelectMany(static row => HomeRules.ParseItems(row.sNeedItemID)).Select(static need => need.Id));

    /// <summary>How many of a material go into a thing, by hand or out of the pieces of a building.</summary>
    public static int CountIn(int thing, int material) => MaterialsOf(thing).Find(need => need.Id == material).Count;

    static NextStep? ToHave(int thing, int count, int depth) =>
        Held(thing) >= count || depth > Deepest ? null : ToMake(thing, count - Held(thing), depth);

    static NextStep? ToMake(int thing, int count, int depth)
    {
        if (Stores.ReadyAt(thing).Sum(static ready => ready.Count) is > 0 and var ready)
            return new NextStep(Deed.Take, thing, ready);
        if (Tables.Item2Drawing.TryGetValue(thing, out var row))
            return ByHand(row, count, depth);

        List<CSVHomeBuildModel> makers = [.. Tables.Makers[thing]];
        if (makers.Count == 0)
        {
            return Tables.HomeBuildModel.ContainsKey(thing) ? After(thing, count, MaterialsOf(thing), depth)
                : depth > 1 ? new NextStep(Deed.Find, thing, count)
                : null;
        }

        var bench = Home.Find(building => makers.Contains(building.ModelData));
        if (bench is null)
            return ToHave(makers[0].iBuildID, 1, depth + 1);
        if (Home.Exists(building => building is NetHomeBuildProduction { CurRecipe.Raw.iProductItemID: var work } && work == thing))
            return null;

        var recipe = Tables.HomeBuildRecipe.Values.Where(row => row.iProductItemID == thing)
            .MinBy(static row => HomeRules.ParseItems(row.sNeedItemID).Count(static need => Held(need.Id) < need.Count))!;
        var filled = (bench as NetHomeBuildFill)?.FillRecipe;
        var needs = HomeRules.ParseItems(recipe.sNeedItemID);
        var atOnce = Math.Max(1, HomeRules.ParseProducts(recipe.sProductItem).Find(product => product.Id == thing).Count);
        return After(thing, count, needs.ConvertAll(need => (need.Id, need.Count - (filled?.GetFillItemNumber(need.Id) ?? 0))), depth, atOnce);
    }

    static NextStep? ByHand(CSVDrawing row, int count, int depth) =>
        Player?.Level < row.iStudyRoleLevel ? new NextStep(Deed.Wait, row.iItemID)
        : Player?.Drawing?.GetDrawingInfo(row.iDrawingID) is not { IsStudy: true } ? new NextStep(Deed.Learn, row.iItemID)
        : After(row.iItemID, count, MaterialsOf(row.iItemID), depth);

    /// <summary>
    /// The first step towards what so many pieces are made of, or else the thing itself. Of a building that is left to be gathered for, the player
    /// hears the name: its card tells the rest.
    /// </summary>
    /// <param name="thing">What is made.</param>
    /// <param name="count">How many pieces.</param>
    /// <param name="needs">What goes into it.</param>
    /// <param name="depth">How far the way has been followed.</param>
    /// <param name="atOnce">How many pieces come of that.</param>
    static NextStep? After(int thing, int count, List<(int Id, int Count)> needs, int depth, int atOnce = 1)
    {
        var times = (count + atOnce - 1) / atOnce;
        var isBuilding = Tables.HomeBuildModel.ContainsKey(thing);
        var lacking = needs.FindAll(need => Held(need.Id) < need.Count * times);
        var step = lacking.Select(need => ToHave(need.Id, need.Count * times, depth + 1)).OfType<NextStep>().MinBy(static step => step.What);
        var isLeftToGather = step is null || (step.What == Deed.Find && lacking.Exists(need => need.Id == step.Item));
        return lacking.Count == 0 || (isBuilding && isLeftToGather)
            ? new NextStep(isBuilding ? Deed.Build : Deed.Make, thing, count)
            : step;
    }

    static List<(int Id, int Count)> MaterialsOf(int thing) =>
        Tables.Item2Drawing.TryGetValue(thing, out var row) ? [.. row.iListStuffIDs.Zip(row.iListStuffCounts)]
        : Tables.HomeBuildModel.TryGetValue(thing, out var model) ? HomeRules.ParseItems(model.sNeedItem)
        : [];

    /// <summary>With the player, in his crates or in his luggage.</summary>
    public static int CountPacked(int thing) => (Player?.CountAtHand(thing) ?? 0) + Stores.CountOf(thing) + Stores.CountAlong(thing);

    /// <summary>The same, and what stands at home.</summary>
    static int Held(int thing) => CountPacked(thing) + Home.Count(building => building.BuildID == thing) + (Player?.MyMountId == thing ? 1 : 0);
}
