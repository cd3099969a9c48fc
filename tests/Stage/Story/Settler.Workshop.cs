using CSV;
using Engine;
using Rules;
using Server;
using Stage.Driving;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>How he makes things, by hand and at his benches.</summary>
partial class Settler
{
    /// <summary>Seconds that his hands need for one thing, at most.</summary>
    const double LongestWork = 5;

    void Craft(CSVDrawing blueprint, int count)
    {
        // Weapons take a cell each.
        count = Math.Min(count, blueprint.iItemID < FirstTool ? Stack : 2);
        Provide(CostOf(blueprint, count));
        if (!Holds(CostOf(blueprint, count)))
            GoHome();
        MakeRoom(blueprint.iItemID < FirstTool ? 1 : count);
        Say($"crafts {blueprint.iItemID} x{count}");
        Heed();

        // A wave has come, and he has armed himself with what this was to be made of.
        if (CostOf(blueprint, count).Exists(need => Stock(need.Id) < need.Count))
        {
            Craft(blueprint, count);
            return;
        }

        // What he fought with may have broken.
        var goal = InHand(blueprint.iItemID) + count;
        Do("key N");
        Pick($"DrawingPanel/Grid/{blueprint.iDrawingID}");
        Study();
        Repeat($"{blueprint.iItemID} can't be made", () =>
        {
            Do("click CraftBtn");
            var next = InHand(blueprint.iItemID) + 1;
            for (var end = Time.Now + LongestWork; Time.Now < end && InHand(blueprint.iItemID) < next;)
                Game.Frame();
            return InHand(blueprint.iItemID) >= goal;
        });
        Close();
    }

    /// <summary>One filling of a bench: a stack of each material at most.</summary>
    void Produce(int bench, CSVProductRecipe recipe, int count)
    {
        var needs = HomeRules.ParseItems(recipe.sNeedItemID);
        var yield = HomeRules.ParseProducts(recipe.sProductItem)[0].Count;
        var wanted = (count - 1) / yield + 1;
        var pieces = Math.Min(wanted, needs.Min(need => Stack / need.Count));
        var seconds = pieces * recipe.iProductTime;
        var materials = NeedsOf(bench, recipe, pieces);
        Repeat($"What goes into {recipe.iProductItemID} is gone again", () =>
        {
            Obtain(materials);
            Open(bench);
            if (materials.TrueForAll(need => OnHim(need.Id) >= need.Count))
                return true;

            // The late came on the way to the bench, and he has armed himself with it.
            Close();
            return false;
        });
        Say($"produces {recipe.iProductItemID} x{pieces}");
        var work = Saved<HomeState>().Buildings.Find(building => building.buildId == bench)!.MakingFunction!;
        foreach (var (index, need) in needs.Index())
        {
            Repeat($"The bench doesn't take {need.Id}", () =>
            {
                Do($"drag BagWidget/@{need.Id} ProductionNeedItem{index + 1}");
                return work.itemSource.Exists(stack => stack.itemId == need.Id && stack.itemCount >= need.Count * pieces);
            });
        }

        var burning = work.lastBurningTime + (work.itemFuel is { } rest ? rest.itemCount * Tables.Item(rest.itemId)!.iParamValue : 0);
        if (FuelFor(bench, recipe, seconds) is [var fuel] && seconds > burning && OnHim(fuel.Id) > 0)
            Do($"drag BagWidget/@{fuel.Id} FuelItem");

        Close();
        Do($"skip {seconds}", "key E", "until ProductionWidget");
        Game.Until(() => work.itemProduction.Count > 0, "the product", recipe.iProductTime + MostTries);
        foreach (var stack in work.itemSource.ToArray())
            Do($"double ProductionNeedItem{needs.FindIndex(need => need.Id == stack.itemId) + 1}");
        foreach (var pile in work.itemProduction.ToArray())
            Do($"double ProductItem/@{pile.itemId}");
        Close();
    }

    /// <summary>What goes into a bench for so many pieces, and under it.</summary>
    List<(int Id, int Count)> NeedsOf(int bench, CSVProductRecipe recipe, int pieces) => [
        .. HomeRules.ParseItems(recipe.sNeedItemID).Select(need => (need.Id, need.Count * pieces)),
        .. FuelFor(bench, recipe, pieces * recipe.iProductTime)];

    /// <summary>What a bench burns meanwhile: coal, or wood where coal goes into the work.</summary>
    List<(int Id, int Count)> FuelFor(int bench, CSVProductRecipe recipe, int seconds)
    {
        if (ModelOf(bench).iNeedFuel == 0)
            return [];

        var fuel = HomeRules.ParseItems(recipe.sNeedItemID).Exists(need => need.Id == Coal) ? Driftwood : Coal;
        return [(fuel, seconds / Tables.Item(fuel)!.iParamValue + 1)];
    }

    /// <summary>What is made goes straight on where its place is free.</summary>
    int OnHim(int id) => Bags.CountOf(id) + Saved<Belongings>().Worn.Values.Count(item => item.itemId == id);

    /// <summary>New bandages join those on the belt.</summary>
    int InHand(int id) => OnHim(id) + OnBelt(id);

    void Study()
    {
        if (Sees("StudyBtn"))
            Do("click StudyBtn", "until ReceiveDrawing");
    }

    static List<(int Id, int Count)> CostOf(CSVDrawing blueprint, int count) =>
        [.. blueprint.iListStuffIDs.Zip(blueprint.iListStuffCounts, (id, each) => (id, each * count))];

    CSVDrawing? BlueprintOf(int id) => Tables.CSVDrawing.Find(row => row.iItemID == id);

    (int Bench, CSVProductRecipe Recipe)? BenchFor(int id) => (
        from building in Saved<HomeState>().Buildings
        where building.MakingFunction is not null
        from recipe in Tables.CSVProductRecipe
        where recipe.iProductItemID == id && ModelOf(building.buildId).sFunctionParam.Split(';').Contains($"{recipe.iRecipeID}")
        select ((int, CSVProductRecipe)?)(building.buildId, recipe)).FirstOrDefault();
}
