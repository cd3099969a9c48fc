using CSV;
using Rules;
using Server;
using Stage.Driving;
using Zell.Character;

namespace Stage.Story;

partial class Settler
{
    const int FirstWrought = 1100;
    const int FirstKept = 1200;
    const int Coal = 1045;
    const int CoalSeconds = 240;
    const int Stack = 20;
    const int Berries = 3005;
    const int Potato = 3035;

    /// <summary>Fifty blows, in hundredths.</summary>
    const int Threadbare = 5000;

    /// <summary>What the things in work are made of, which isn't thrown away for room.</summary>
    readonly List<int> reserved = [];

    /// <summary>Makes things, and first what they are made of, until the bags hold them all.</summary>
    public void Obtain(params List<(int Id, int Count)> needs)
    {
        var outer = reserved.Count;
        reserved.AddRange(needs.Select(need => need.Id));
        Repeat($"The bags can't hold {string.Join(' ', needs)}", () =>
        {
            // What is made from the others comes first.
            var (id, count) = needs.Where(need => Bags.CountOf(need.Id) < need.Count).OrderByDescending(need => need.Id).FirstOrDefault();
            var lacking = count - Bags.CountOf(id);
            MakeRoom(2 + lacking / Stack);
            if (id == 0)
                return true;

            if (id is < FirstWrought or Berries or Potato)
                Do($"gm addItem:{id}:{lacking}");
            else if (BenchFor(id) is var (bench, recipe))
                Produce(bench, recipe, lacking);
            else
                Craft(BlueprintOf(id) ?? throw new StageException($"Nothing at home makes {id}"), lacking);
            return false;
        });
        reserved.RemoveRange(outer, reserved.Count - outer);
    }

    /// <summary>Makes and puts on what he doesn't wear or has worn out, and throws away what it replaces.</summary>
    public void Wear(int id)
    {
        var worn = Saved<Belongings>().Worn.Values;
        if (worn.Any(item => item.itemId == id && !(id >= FirstClothes && item.equipAttr?.durabilityCurrent is > 0 and < Threadbare)))
            return;

        var before = worn.ToList();
        Obtain((id, 1));
        PutOn(id);
        foreach (var old in before.ExceptBy(worn.Select(item => item.itemSrl), item => item.itemSrl))
            Discard(old.itemId);
    }

    public void Discard(int id)
    {
        while (Bags.CountOf(id) > 0)
            InBag($"click BagWidget/@{id}", "click BtnDel", "click MsgBoxYesNo/btn_yes");
    }

    /// <summary>Throws materials away until so many cells are free.</summary>
    public void MakeRoom(int cells)
    {
        while (Bags.Pocket.FreeSlots + Bags.ExtraBag.FreeSlots < cells
            && Carried.Except(reserved).DefaultIfEmpty().Min() is > 0 and < FirstKept and var cheapest)
            Discard(cheapest);
    }

    public void Use(int id, int count = 1)
    {
        var left = Bags.CountOf(id) - count;
        Repeat($"{id} can't be used", () =>
        {
            try
            {
                InBag($"click BagWidget/@{id}", $"repeat click BtnUse until bags.CountOf({id}) = {left}");
            }
            catch (StageException) when (!Sees("BagPanel"))
            {
                // The first blow of a fight has closed the bag.
            }

            return Bags.CountOf(id) <= left;
        });
    }

    /// <summary>Buys food or medicine until the bags hold so many.</summary>
    public void Buy(int id, int count)
    {
        if (Bags.CountOf(id) >= count)
            return;

        Repeat("Somebody is always after him, and the shop's sign stays away", () =>
        {
            Heed();
            Game.Run(0.5);
            return !Danger.Current.IsNear;
        });
        MakeRoom(1 + (count - Bags.CountOf(id)) / 3);
        Do("click MainMenuShop", "until StorePanel/GiftBagItem", "click StoreTabCell_3", "click StoreSubTab/\"Food\"");
        Pick($"PromotionItem/@{id}/^/clickBtn");
        Repeat($"{id} can't be bought", () =>
        {
            Do("click buyButton");
            return Bags.CountOf(id) >= count;
        });
        Close();
    }

    static List<(int Id, int Count)> CostOf(CSVDrawing blueprint, int count) =>
        [.. blueprint.iListStuffIDs.Zip(blueprint.iListStuffCounts, (id, each) => (id, each * count))];

    CSVDrawing? BlueprintOf(int id) => play.Host.Tables.CSVDrawing.Find(row => row.iItemID == id);

    (int Bench, CSVProductRecipe Recipe)? BenchFor(int id) => (
        from building in Saved<HomeState>().Buildings
        where building.MakingFunction is not null
        from recipe in play.Host.Tables.CSVProductRecipe
        where recipe.iProductItemID == id && ModelOf(building.buildId).sFunctionParam.Split(';').Contains($"{recipe.iRecipeID}")
        select ((int, CSVProductRecipe)?)(building.buildId, recipe)).FirstOrDefault();

    void PutOn(int id) => InBag($"double BagWidget/@{id}");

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
        count = Math.Min(count, blueprint.iItemID < FirstWeapon ? Stack : 2);
        Obtain(CostOf(blueprint, count));
        var goal = Bags.CountOf(blueprint.iItemID) + count;
        Heed();
        Do("key N");
        Pick($"DrawingPanel/Grid/{blueprint.iDrawingID}");
        Study();
        for (var held = goal - count + 1; held <= goal; held++)
            Do("click CraftBtn", $"until bags.CountOf({blueprint.iItemID}) = {held}");
        Close();
    }

    /// <summary>One filling of a bench: a stack of each material at most, and no less of what is raw.</summary>
    void Produce(int bench, CSVProductRecipe recipe, int count)
    {
        var needs = HomeRules.ParseItems(recipe.sNeedItemID);
        var yield = HomeRules.ParseProducts(recipe.sProductItem)[0].Count;
        var wanted = needs.TrueForAll(need => need.Id < FirstWrought) ? Stack : (count - 1) / yield + 1;
        var pieces = Math.Min(wanted, needs.Min(need => Stack / need.Count));
        Obtain(needs.ConvertAll(need => (need.Id, need.Count * pieces)));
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

        var seconds = pieces * recipe.iProductTime;
        if (ModelOf(bench).iNeedFuel > 0 && seconds > work.lastBurningTime + (work.itemFuel?.itemCount ?? 0) * CoalSeconds)
            Do($"gm addItem:{Coal}:{seconds / CoalSeconds + 1}", $"drag BagWidget/@{Coal} FuelItem");

        Close();
        Do($"skip {seconds}", "key E", "until ProductionWidget");
        Game.Until(() => work.itemProduction.Count > 0, "the product", recipe.iProductTime + MostTries);
        foreach (var stack in work.itemSource.ToArray())
            Do($"double ProductionNeedItem{needs.FindIndex(need => need.Id == stack.itemId) + 1}");
        foreach (var pile in work.itemProduction.ToArray())
            Do($"double ProductItem/@{pile.itemId}");
        Close();
    }
}
