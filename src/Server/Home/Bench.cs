using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>
/// A building that makes things, brought up to the present. Materials stay in it until their piece is done, products pile up, and a
/// piece of fuel that has been lit burns down whether there is work or not. It is made for one task and then dropped.
/// </summary>
sealed class Bench
{
    /// <summary>The parameter of an item that burns.</summary>
    public const int Burns = 1;

    const int MostPiles = 2;

    /// <summary>Seconds for which a fire may be laid that has less to do.</summary>
    const int SpareFire = 600;

    /// <summary>The client takes a second off the time of a cold bench, and asks again and again when none is left.</summary>
    const int LeastColdTime = 2;

    readonly LocalServer server;
    readonly Player player;
    readonly long serial;
    readonly ProtoHomeMakingFunction work;
    readonly bool needsFuel;
    readonly List<CSVProductRecipe> recipes;
    readonly float ability;
    CSVProductRecipe? recipe;

    Bench(LocalServer server, Player player, ProtoHomeBuilding record, CSVHomeBuildModel model)
    {
        this.server = server;
        this.player = player;
        serial = record.buildSrl;
        work = record.MakingFunction!;
        needsFuel = model.iNeedFuel > 0;
        recipes = [.. model.sFunctionParam.Split(';').Select(server.Tables.Recipe).OfType<CSVProductRecipe>()];
        ability = HeroWork.AbilityAt(server, player, record.buildSrl);
        Run(player.Get<HomeClock>().Pass(serial, server.Clock.Now));
    }

    /// <summary>Materials for a piece lie there, though perhaps no fuel.</summary>
    public bool HasWork => recipe is not null;

    public bool IsWorking => recipe is not null && (!needsFuel || work.lastBurningTime > 0);

    public bool CanBeHurried => IsWorking && recipe!.iSpeedUP == 0;

    /// <summary>What lies there to burn; 0 for nothing.</summary>
    public int FuelId => work.itemFuel?.itemId ?? 0;

    /// <summary>Seconds until the materials or the fuel are used up.</summary>
    public int WorkLeft
    {
        get
        {
            if (recipe is null)
                return 0;

            var seconds = TimeForAll(recipe);
            var fire = work.lastBurningTime + (work.itemFuel is { } fuel ? fuel.itemCount * BurningTime(fuel) : 0);
            return needsFuel ? Math.Min(seconds, fire) : seconds;
        }
    }

    /// <summary>What a guest sees of it: its fire, and whether it works.</summary>
    public ProtoHomeMakingFunction Outside => new()
    {
        itemFuel = work.itemFuel is { itemId: var id } ? new() { itemId = id, itemCount = 1 } : null,
        productionCD = work.productionCD,
        burningCD = work.burningCD,
        lastBurningTime = work.lastBurningTime,
        makingID = work.makingID,
    };

    /// <summary>Null when the building is no bench.</summary>
    public static Bench? Of(LocalServer server, Player player, ProtoHomeBuilding? record) =>
        record is { MakingFunction: not null } && server.Tables.Building(record.buildId) is { } model
            ? new Bench(server, player, record, model)
            : null;

    /// <summary>Lets some seconds of work pass.</summary>
    public void Run(int seconds)
    {
        Plan();
        while (seconds > 0 && IsWorking)
        {
            var step = Math.Min(seconds, needsFuel ? Math.Min(work.productionCD, work.lastBurningTime) : work.productionCD);
            seconds -= step;
            work.productionCD -= step;
            work.lastBurningTime = Math.Max(0, work.lastBurningTime - step);
            if (work.productionCD == 0)
                Finish(recipe!);
            Plan();
        }

        work.lastBurningTime = Math.Max(0, work.lastBurningTime - seconds);
    }

    public void Tell() => player.Send(new ProtoHomeBuidingFucntionUpdateResponse { buildSrl = serial, MakingFunction = work });

    /// <summary>The cells for materials, fuel or products.</summary>
    public Container? Open(ProductionItemTypes part) => part switch
    {
        ProductionItemTypes.NeedItem => OpenMaterials(),
        ProductionItemTypes.FuelItem when needsFuel => OpenFuel(),
        ProductionItemTypes.ProductItem => OpenProducts(),
        _ => null,
    };

    /// <summary>What so many pieces take; null for what isn't made here.</summary>
    public List<(int Id, int Count)>? NeedsFor(int recipeId, int pieces) =>
        recipes.Find(row => row.iRecipeID == recipeId) is { } row ? NeedsOf(row).ConvertAll(need => (need.Id, need.Count * pieces)) : null;

    /// <summary>What lies ready, for somebody who hasn't made it.</summary>
    public Container OpenToOthers() => new(server.Tables, work.itemProduction, MostPiles, NewSerial, _ => OnChanged()) { Takes = _ => false };

    static List<(int Id, int Count)> NeedsOf(CSVProductRecipe row) => HomeRules.ParseItems(row.sNeedItemID);

    Container OpenMaterials() =>
        new(server.Tables, work.itemSource, recipes.Select(row => NeedsOf(row).Count).DefaultIfEmpty().Max(), NewSerial, _ => OnChanged())
        {
            Takes = stack => recipes.Exists(row => NeedsOf(row).Exists(need => need.Id == stack.itemId)),
            Refusal = "txt_server_bench_no_use",
        };

    Container OpenFuel()
    {
        List<ProtoInventoryItem> cell = work.itemFuel is { } fuel ? [fuel] : [];
        return new(server.Tables, cell, 1, NewSerial, _ =>
        {
            work.itemFuel = cell.FirstOrDefault();
            OnChanged();
        })
        { Takes = stack => BurningTime(stack) > 0, Wants = FuelFor, Refusal = "txt_server_fire_laid" };
    }

    /// <summary>How much more of a fuel the work needs: wood is for building, too. Another fuel changes places with what lies there.</summary>
    public int FuelFor(int itemId)
    {
        var each = server.Tables.Item(itemId)?.iParamValue ?? 0;
        if (each < 1 || (work.itemFuel is { } lying && lying.itemId != itemId))
            return int.MaxValue;

        var seconds = Math.Max(SpareFire, recipe is null ? 0 : TimeForAll(recipe)) - work.lastBurningTime;
        return (seconds + each - 1) / each - (work.itemFuel?.itemCount ?? 0);
    }

    /// <summary>For how many seconds the work would lack a fire if so many more pieces of a fuel lay there, and no other.</summary>
    public int ColdTime(int fuelId, int more)
    {
        if (!needsFuel || recipe is null)
            return 0;

        var pieces = more + (FuelId == fuelId ? work.itemFuel?.itemCount ?? 0 : 0);
        var burning = server.Tables.Item(fuelId) is { } row ? Math.Min(pieces, StackRule.Most(row)) * row.iParamValue : 0;
        return Math.Max(0, TimeForAll(recipe) - work.lastBurningTime - burning);
    }

    int TimeForAll(CSVProductRecipe row) => work.productionCD + BenchRules.TimeFor(PiecesIn(row) - 1, row.iProductTime, ability);

    Container OpenProducts()
    {
        var before = work.itemProduction.ConvertAll(pile => (pile.itemId, pile.itemCount));
        return new(server.Tables, work.itemProduction, MostPiles, NewSerial, _ =>
        {
            foreach (var (id, count) in before)
            {
                if (count - (PileOf(id)?.itemCount ?? 0) is > 0 and var taken)
                    server.Raise(new Produced(player, id, taken));
            }
            OnChanged();
        })
        { Takes = _ => false };
    }

    void OnChanged()
    {
        Plan();
        Tell();
        server.SaveSoon();
    }

    long NewSerial() => player.Get<Belongings>().NewSerial();

    int BurningTime(ProtoInventoryItem stack) => server.Tables.Item(stack.itemId) is { iParamType: Burns } row ? row.iParamValue : 0;

    ProtoInventoryItem? PileOf(int itemId) => work.itemProduction.Find(pile => pile.itemId == itemId);

    int PiecesIn(CSVProductRecipe row) => NeedsOf(row)
        .Select(need => work.itemSource.Where(stack => stack.itemId == need.Id).Sum(stack => stack.itemCount) / Math.Max(1, need.Count))
        .DefaultIfEmpty()
        .Min();

    bool HasRoomFor(CSVProductRecipe row) =>
        work.itemProduction.Count + HomeRules.ParseProducts(row.sProductItem).Count(product => PileOf(product.Id) is null) <= MostPiles;

    /// <summary>The piece in work is done sooner or later than with the helper of so far.</summary>
    public void GoOnAfter(float abilityBefore)
    {
        if (recipe is null)
            return;

        // To the millisecond: else whoever sends somebody there and away, again and again, would gain a second each time.
        var clock = player.Get<HomeClock>().ReckonedUntil;
        var begun = IsWorking ? server.Clock.Now - clock[serial] : 0;
        var share = (100 - BenchRules.Saving(ability)) / (100 - BenchRules.Saving(abilityBefore));
        var left = (long)Math.Ceiling((work.productionCD * Second - begun) * share);
        work.productionCD = (int)((left + Second - 1) / Second);
        if (IsWorking)
            clock[serial] = server.Clock.Now - (work.productionCD * Second - left);
        Tell();
    }

    /// <summary>Begins the piece that the materials allow, unless it is in work already, and lights the fire for it.</summary>
    void Plan()
    {
        recipe = recipes.Find(row => PiecesIn(row) > 0 && HasRoomFor(row));
        if (recipe is null)
        {
            work.makingID = 0;
            work.productionCD = 0;
            return;
        }

        if (work.makingID != recipe.iRecipeID || work.productionCD < 1)
        {
            work.makingID = recipe.iRecipeID;
            work.productionCD = Math.Max(1, BenchRules.TimeFor(1, recipe.iProductTime, ability));
        }
        if (needsFuel && work is { lastBurningTime: < 1, itemFuel: { } fuel })
        {
            work.burningCD = work.lastBurningTime = BurningTime(fuel);
            work.itemFuel = --fuel.itemCount > 0 ? fuel : null;
        }
        if (!IsWorking)
            work.productionCD = Math.Max(work.productionCD, LeastColdTime);
    }

    void Finish(CSVProductRecipe row)
    {
        var materials = OpenMaterials();
        NeedsOf(row).ForEach(need => materials.Take(need.Id, need.Count));
        foreach (var (id, count) in HomeRules.ParseProducts(row.sProductItem))
        {
            if (PileOf(id) is { } pile)
                pile.itemCount += count;
            else
                work.itemProduction.Add(new() { itemSrl = NewSerial(), itemId = id, itemCount = count });
        }
    }
}
