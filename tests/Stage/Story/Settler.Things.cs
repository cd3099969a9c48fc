using CSV;
using Engine;
using Rules;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;

namespace Stage.Story;

partial class Settler
{
    const int FirstWrought = 1100;
    const int FirstKept = 1200;
    const int Coal = 1045;
    const int Driftwood = 1000;
    const int Stack = 20;

    /// <summary>Seconds that his hands need for one thing, at most.</summary>
    const double LongestWork = 5;

    const int Berries = 3005;

    static readonly string[] Shelves = ["Materials", "Food", "Tools"];

    /// <summary>Fifty blows, in hundredths.</summary>
    const int Threadbare = 5000;

    /// <summary>What the things in work are made of, which isn't thrown away for room.</summary>
    readonly List<int> reserved = [];

    /// <summary>Comes by things, and first by what they are made of, until the bags hold them all.</summary>
    public void Obtain(params List<(int Id, int Count)> needs)
    {
        Provide(needs);
        Fetch(needs);
    }

    /// <summary>Does so until bags and crates together hold them: at home one makes and builds out of both.</summary>
    void Provide(List<(int Id, int Count)> needs)
    {
        var outer = reserved.Count;
        reserved.AddRange(needs.Select(need => need.Id));
        Supply(needs);
        Repeat($"There is no room for {string.Join(' ', needs)}", () =>
        {
            // What is made from the others comes first.
            var (id, count) = needs.Where(need => Stock(need.Id) < need.Count).OrderByDescending(need => need.Id).FirstOrDefault();
            if (id == 0)
                return true;

            var lacking = count - Stock(id);
            MakeRoom(2 + lacking / Stack);
            if (PartsOf(id, lacking) is null)
                Supply(needs);
            else if (BenchFor(id) is var (bench, recipe))
                Produce(bench, recipe, lacking);
            else
                Craft(BlueprintOf(id)!, lacking);
            return false;
        });
        reserved.RemoveRange(outer, reserved.Count - outer);
    }

    /// <summary>Makes and puts on what he doesn't wear or has worn out, and throws away the clothes that it replaces.</summary>
    public void Wear(int id)
    {
        var worn = Saved<Belongings>().Worn.Values;
        if (worn.Any(item => item.itemId == id && !(id >= FirstClothes && item.equipAttr?.durabilityCurrent is > 0 and < Threadbare)))
            return;

        var before = worn.ToList();
        if (!IsWeapon(id))
            outfit[PlaceOf(id)] = id;
        Obtain((id, 1));
        if (!IsWeapon(id) && PlaceOf(id) == WornAt.ExtraBag && Bags.ExtraBag.Items.Count > 0)
            ChangeBag(id);
        else
            PutOn(id);
        foreach (var old in before.ExceptBy(worn.Select(item => item.itemSrl), item => item.itemSrl))
        {
            if (!IsWeapon(old.itemId))
                Discard(old.itemId);
        }
    }

    public void Discard(int id)
    {
        Say($"throws away {id}");
        while (Bags.CountOf(id) > 0)
            InBag($"click BagWidget/@{id}", "click BtnDel", "click MsgBoxYesNo/btn_yes");
    }

    /// <summary>Lays things into the crates, or throws away what is worth least, until so many cells are free.</summary>
    public void MakeRoom(int cells)
    {
        if (Map == Home && FreeCells < cells)
            Stow();
        while (FreeCells < cells && Carried.Except(reserved).Where(IsStowed).OrderBy(WorthOf).FirstOrDefault() is > 0 and var cheapest)
            Discard(cheapest);
    }

    /// <summary>Uses one. The first blow of a fight closes the bag, and he begins again.</summary>
    public void Use(int id)
    {
        var left = Bags.CountOf(id) - 1;
        Repeat($"{id} can't be used", () =>
        {
            try
            {
                InBag($"click BagWidget/@{id}", "click BtnUse", $"until bags.CountOf({id}) = {left}");
            }
            catch (StageException) when (!Sees("BagPanel") && !IsHeldUp)
            {
                // He was struck.
            }

            return Bags.CountOf(id) <= left;
        });
    }

    /// <summary>Buys something until the bags hold so many.</summary>
    public void Buy(int id, int count)
    {
        var missing = count - Bags.CountOf(id);
        if (missing <= 0)
            return;

        Repeat("Somebody is always after him, and the shop's sign stays away", () =>
        {
            Heed();
            Game.Run(0.5);
            return !Danger.Current.IsNear;
        });
        MakeRoom(1 + missing / Tables.Item(id)!.iMaxCount);
        var goal = Bags.CountOf(id) + missing;
        var shelf = Shelves[OfferOf(id)!.iItemType - 1];
        Do("click MainMenuShop", "until StorePanel/GiftBagItem", "click StoreTabCell_3", $"click StoreSubTab/\"{shelf}\"");
        Pick($"PromotionItem/@{id}/^/clickBtn");
        Repeat($"{id} can't be bought", () =>
        {
            Do("click buyButton");
            return Bags.CountOf(id) >= goal;
        });
        Close();
    }

    bool Holds(List<(int Id, int Count)> needs) => needs.TrueForAll(need => Bags.CountOf(need.Id) >= need.Count);

    int FreeCells => Bags.Pocket.FreeSlots + Bags.ExtraBag.FreeSlots;

    float WorthOf(int id) => Tables.Item(id)!.fItemValue * Bags.CountOf(id);

    static List<(int Id, int Count)> CostOf(CSVDrawing blueprint, int count) =>
        [.. blueprint.iListStuffIDs.Zip(blueprint.iListStuffCounts, (id, each) => (id, each * count))];

    CSVDrawing? BlueprintOf(int id) => play.Host.Tables.CSVDrawing.Find(row => row.iItemID == id);

    (int Bench, CSVProductRecipe Recipe)? BenchFor(int id) => (
        from building in Saved<HomeState>().Buildings
        where building.MakingFunction is not null
        from recipe in play.Host.Tables.CSVProductRecipe
        where recipe.iProductItemID == id && ModelOf(building.buildId).sFunctionParam.Split(';').Contains($"{recipe.iRecipeID}")
        select ((int, CSVProductRecipe)?)(building.buildId, recipe)).FirstOrDefault();

    /// <summary>The game itself takes up a spare weapon when one breaks.</summary>
    void PutOn(int id) => InBag("wait 0.3", $"if BagWidget/@{id} then double BagWidget/@{id}");

    void InBag(params string[] steps)
    {
        Do(["key Tab", "until BagPanel", .. steps]);
        Close();
    }

    void Study()
    {
        if (Sees("StudyBtn"))
            Do("click StudyBtn", "until ReceiveDrawing");
    }

    void Craft(CSVDrawing blueprint, int count)
    {
        // Weapons take a cell each.
        count = Math.Min(count, blueprint.iItemID < FirstTool ? Stack : 2);
        Provide(CostOf(blueprint, count));
        if (!Holds(CostOf(blueprint, count)))
            GoHome();
        MakeRoom(blueprint.iItemID < FirstTool ? 1 : count);
        var goal = Bags.CountOf(blueprint.iItemID) + count;
        Say($"crafts {blueprint.iItemID} x{count}");
        Heed();
        Do("key N");
        Pick($"DrawingPanel/Grid/{blueprint.iDrawingID}");
        Study();
        Repeat($"{blueprint.iItemID} can't be made", () =>
        {
            Do("click CraftBtn");
            var next = Bags.CountOf(blueprint.iItemID) + 1;
            for (var end = Time.Now + LongestWork; Time.Now < end && Bags.CountOf(blueprint.iItemID) < next;)
                Game.Frame();
            return Bags.CountOf(blueprint.iItemID) >= goal;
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
        Obtain(NeedsOf(bench, recipe, pieces));
        Say($"produces {recipe.iProductItemID} x{pieces}");
        Open(bench);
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
        if (FuelFor(bench, recipe, seconds) is [var fuel] && seconds > burning)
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
}
