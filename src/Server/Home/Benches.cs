using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>Lets the benches of a home work, also while nobody plays, and sells the time that they take.</summary>
sealed class Benches : Feature
{
    const int UsualSecondsPerGold = 60;

    /// <summary>For how many pieces materials can be laid in at once.</summary>
    const int MostPieces = 100;

    /// <summary>What burns for fewer seconds only flares up.</summary>
    const int StrawFire = 20;

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => CatchUp(player);

    /// <summary>The client asks when a piece is due, but not when the last of the fire goes out.</summary>
    protected internal override void OnSecond(Player player)
    {
        foreach (var record in player.Get<HomeState>().Buildings)
        {
            if (record.MakingFunction is { lastBurningTime: > 0 } fire && Bench.Of(Server, player, record) is { } bench
                && fire.lastBurningTime == 0)
                bench.Tell();
        }
    }

    protected override void Listen()
    {
        OnLogic<ProtoHomeMakingFucntionInfoRequest>((player, request) => Find(player, request.buildSrl)?.Tell());
        OnLogic<ProtoHomeBuidingProduceFastFinishRequest>(FinishForGold);
        OnLogic<C2SBenchMaterials>(Supply);
        On<AdvertForMachine>(advert => advert.IsUsed = Hurry(advert.Player, advert.BuildSrl, advert.Seconds));
        On<HomeShown>(shown => CatchUp(shown.Owner));
        On<HomeSleptThrough>(night => night.Owner.Get<HomeState>().Buildings.ForEach(record => Bench.Of(Server, night.Owner, record)?.Tell()));
    }

    /// <summary>
    /// Another hero, or none, goes to a bench, or who is there has learnt something. What has been done is done at the old pace, and the rest goes
    /// at the new one.
    /// </summary>
    public void ChangePace(Player player, long serial, Action change)
    {
        var before = HeroWork.AbilityAt(Server, player, serial);
        Find(player, serial);
        change();
        Find(player, serial)?.GoOnAfter(before);
    }

    Bench? Find(Player player, long serial) => Bench.Of(Server, player, player.Get<HomeState>().Find(serial));

    void CatchUp(Player player) => player.Get<HomeState>().Buildings.ForEach(record => Bench.Of(Server, player, record));

    /// <summary>Lets some seconds of work pass at once; false when the bench can't be hurried.</summary>
    bool Hurry(Player player, long serial, int seconds)
    {
        if (Find(player, serial) is not { CanBeHurried: true } bench)
            return false;

        bench.Run(Math.Min(seconds, bench.WorkLeft));
        bench.Tell();
        Server.SaveSoon();
        return true;
    }

    /// <summary>Lays a fire under what a player has put in by hand.</summary>
    public void LayFire(Player player, long serial)
    {
        if (Find(player, serial) is not { } bench)
            return;

        var materials = new Materials(Server, player);
        LayFire(bench, materials);
        materials.Tell();
    }

    /// <summary>
    /// Lays in what so many more pieces take, out of the player's bags and boxes, with what has to burn for them. Or hands back what so many take.
    /// </summary>
    void Supply(Player player, C2SBenchMaterials request)
    {
        var bench = Bench.Of(Server, player, player.BuildingAtHand(Server, request.buildSrl));
        if (request.fuelId != 0)
        {
            ChangeFuel(player, bench, request.fuelId);
            return;
        }

        if (bench?.NeedsFor(request.recipeId, Math.Clamp(request.pieces, -MostPieces, MostPieces)) is not { } needs)
        {
            player.Tell("txt_server_bench_no_use");
            return;
        }

        var materials = new Materials(Server, player);
        var cells = bench!.Open(ProductionItemTypes.NeedItem)!;
        if (request.pieces < 0)
            HandBack(cells, materials.Bags, needs.ConvertAll(static need => new ProtoBaseItem { itemId = need.Id, itemCount = -need.Count }));
        else if (request.pieces > 0 && MakeRoom(player, bench, materials.Bags, needs) && materials.Take(needs))
            needs.ForEach(need => cells.Add(need.Id, need.Count));
        cells.Tell();
        if (request.pieces >= 0)
            LayFire(bench, materials);
        materials.Tell();
        bench.Tell();
    }

    /// <summary>Lays the fuel that a player has chosen, as much as if he had put it in by hand.</summary>
    void ChangeFuel(Player player, Bench? bench, int fuelId)
    {
        if (bench?.Open(ProductionItemTypes.FuelItem)?.Takes(new() { itemId = fuelId }) != true)
        {
            player.Tell("txt_server_bench_no_use");
            return;
        }

        var materials = new Materials(Server, player);
        if (materials.CountOf(fuelId) > 0 && !LayFuel(bench, materials, fuelId, bench.FuelFor))
            player.Tell("txt_server_bags_full");
        materials.Tell();
    }

    /// <summary>Lays what the work needs to burn, if the player has it. A piece of one kind may burn while another kind lies there.</summary>
    void LayFire(Bench bench, Materials stock)
    {
        if (LayBest(bench, stock) && bench.FuelId == 0)
            LayBest(bench, stock);
    }

    /// <summary>Answers whether anything was laid.</summary>
    bool LayBest(Bench bench, Materials stock) => ChooseFuel(bench, stock) is { } fuel
        && LayFuel(bench, stock, fuel.iItemID, _ => PiecesFor(bench, fuel));

    /// <summary>Answers whether anything was laid. Another fuel that lies there goes back to the player.</summary>
    static bool LayFuel(Bench bench, Materials stock, int fuelId, Func<int, int> countLacking)
    {
        if (bench.Open(ProductionItemTypes.FuelItem) is not { } grate)
            return false;

        if (grate.Items.FirstOrDefault(item => item.itemId != fuelId) is { } other)
        {
            if (!stock.Bags.GiveAll([new() { itemId = other.itemId, itemCount = other.itemCount }]))
                return false;

            grate.Remove(other);
            grate.Tell();
        }

        var count = Math.Clamp(countLacking(fuelId), 0, stock.CountOf(fuelId));
        stock.Take([(fuelId, count - grate.Add(fuelId, count))]);
        grate.Tell();
        return true;
    }

    /// <summary>
    /// What lasts until all is made, or else longest: more of what lies there, or the fuel of which the player loses the smallest share, the
    /// cheapest of several. He has other uses for what only flares up. Null when nothing makes the fire last longer.
    /// </summary>
    CSVItemAll? ChooseFuel(Bench bench, Materials stock) =>
        Server.Tables.CSVItemAll.Where(static row => row.iParamType == Bench.Burns && row.iParamValue > 0)
            .Where(row => bench.ColdTime(row.iItemID, stock.CountOf(row.iItemID)) < bench.ColdTime(bench.FuelId, 0))
            .OrderBy(row => bench.ColdTime(row.iItemID, stock.CountOf(row.iItemID)))
            .ThenBy(row => row.iItemID != bench.FuelId)
            .ThenBy(static row => row.iParamValue < StrawFire)
            .ThenBy(row => (float)PiecesFor(bench, row) / stock.CountOf(row.iItemID))
            .ThenBy(static row => row.fItemValue / row.iParamValue)
            .FirstOrDefault();

    /// <summary>How many pieces of a fuel the work still needs.</summary>
    static int PiecesFor(Bench bench, CSVItemAll fuel) => (bench.ColdTime(fuel.iItemID, 0) + fuel.iParamValue - 1) / fuel.iParamValue;

    /// <summary>What other work has left over goes back to the player. False when he reads why that can't be.</summary>
    static bool MakeRoom(Player player, Bench bench, Bags bags, List<(int Id, int Count)> needs)
    {
        var cells = bench.Open(ProductionItemTypes.NeedItem)!;
        var others = cells.Items.Where(stack => !needs.Exists(need => need.Id == stack.itemId))
            .Select(static stack => new ProtoBaseItem { itemId = stack.itemId, itemCount = stack.itemCount }).ToList();
        var isInWork = bench.HasWork && others.Count > 0;
        if (!isInWork && !HandBack(cells, bags, others))
            return false;
        if (!isInWork && cells.HasRoomFor(needs))
            return true;

        player.Tell(others.Count > 0 ? "txt_bench_occupied" : "txt_box_full");
        return false;
    }

    static bool HandBack(Container cells, Bags bags, List<ProtoBaseItem> items)
    {
        if (!items.TrueForAll(item => cells.CountOf(item.itemId) >= item.itemCount))
            return false;

        if (!bags.GiveAll(items))
        {
            bags.TellRoomFor(items);
            return false;
        }

        items.ForEach(item => cells.Take(item.itemId, item.itemCount));
        return true;
    }

    void FinishForGold(Player player, ProtoHomeBuidingProduceFastFinishRequest request)
    {
        if (Bench.Of(Server, player, player.BuildingAtHand(Server, request.buildSrl)) is not { CanBeHurried: true } bench)
            player.Tell("txt_server_bench_idle");
        else if (!player.SpendGold(BenchRules.PriceOf(bench.WorkLeft, Server.Tables.Global("GoldReduceProductTime", UsualSecondsPerGold))))
            player.Tell("txt_server_no_gold");
        else
            Hurry(player, request.buildSrl, bench.WorkLeft);
    }
}
