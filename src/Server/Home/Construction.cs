using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>Lets players put up, move, improve and take down the buildings of their homes. A refusal costs and changes nothing.</summary>
sealed class Construction : Feature
{
    const int Demolish = 1;
    const int Recycle = 2;

    /// <summary>Shows the player buildings that the server has put up.</summary>
    public static void Show(Player player, IEnumerable<ProtoHomeBuilding> added)
    {
        foreach (var building in added)
            player.Send(new ProtoHomeAddBuildResponse { succ = true, builds = { building } });
    }

    /// <summary>Tells somebody at a home what was cleared away there.</summary>
    public static void TellCleared(Player visitor, Player owner)
    {
        var answer = new S2CClearedGround();
        answer.cells.AddRange(owner.Get<HomeState>().ClearedCells);
        visitor.Send(answer);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.homeBuildings.AddRange(player.Get<HomeState>().Buildings);

    protected override void Listen()
    {
        OnLogic<ProtoHomeAddBuildRequest>(Add);
        OnLogic<ProtoHomeMoveBuildRequest>(Move);
        OnLogic<ProtoHomeBuildLevelUpRequest>(Upgrade);
        OnLogic<ProtoHomeEditBuildRequest>(TakeDown);
    }

    bool IsAtHome(Player player) => player.Get<LocationState>().IsAtHome(Server.Clock.Now);

    HomePlot PlotOf(Player player) => new(Server.Tables, player.Get<HomeState>());

    /// <summary>Null unless the player is at home and has a building of that serial.</summary>
    (ProtoHomeBuilding Record, CSVHomeBuildModel Model)? Find(Player player, long serial) =>
        IsAtHome(player) && player.Get<HomeState>().Find(serial) is { } record && Server.Tables.Building(record.buildId) is { } model
            ? (record, model)
            : null;

    void Add(Player player, ProtoHomeAddBuildRequest request)
    {
        var plot = PlotOf(player);
        var stock = new Materials(Server, player);
        var spot = Spot.Of(request.buildPos, request.buildDir);
        var ready = request.itemSrl == 0 ? null : stock.Find(request.itemSrl);
        if (!IsAtHome(player) || plot.Model(request.itemSrl == 0 ? request.buildId : ready?.Item.itemId ?? 0) is not { } model
            || !plot.Fits(model, spot) || plot.IsAtLimit(model, plot.FindReplaced(model, spot))
            || (ready is null ? CostAt(player, model, request) : []) is not { } cost || !stock.Has(cost))
        {
            player.Send(new ProtoHomeAddBuildResponse { succ = false });
            return;
        }

        stock.Take(cost);
        var home = player.Get<HomeState>();
        var wasReplaced = home.ReplacedLately.Remove((model.iBuildID, request.buildPos, request.buildDir));
        var replaced = plot.FindReplaced(model, spot);
        var building = plot.Add(model, spot);
        var isBack = home.ComesBack(model.iBuildID, Server.Clock.Now) || wasReplaced;
        home.NoteWork(building.buildSrl, cost, Server.Clock.Now);
        if (ready is var (holder, item))
        {
            holder.Grow(item, -1);
            Unpack(player, item, building);
        }

        // What is left first: it may make room for what the wall gives back, and with the answer the client decides whether to offer
        // another piece.
        stock.Tell();
        if (replaced is not null)
        {
            var yield = YieldOf(player, replaced, plot.Model(replaced.buildId)!);
            home.ReplacedLately[(replaced.buildId, replaced.buildPos, replaced.buildDir)] =
                (Server.Clock.Now, yield.ConvertAll(static part => (part.itemId, part.itemCount)));
            Remove(player, replaced, yield);
        }

        Show(player, [building]);
        if (model.iBuildID == KnownIds.HomeBuildModel.RainBarrel && (ready is null || !home.HasHadBottle))
            LayFirstBottle(player, building);
        if (replaced is not null)
            Server.Feature<Waves>().PassOnDamage(player, replaced, building);
        Server.Raise(isBack ? new Rearranged(player) : new Built(player, model.iBuildID));
        Server.SaveSoon();
    }

    /// <summary>
    /// A thirsty player who makes a rain barrel has no bottle yet, as only those who have one keep theirs. Whoever puts it up again has had it.
    /// </summary>
    void LayFirstBottle(Player player, ProtoHomeBuilding barrel)
    {
        player.Get<HomeState>().HasHadBottle = true;
        var bottles = Bench.Of(Server, player, barrel)?.Open(ProductionItemTypes.NeedItem);
        bottles?.Add(KnownIds.ItemAll.EmptyBottle, 1);
        bottles?.Tell();
    }

    /// <summary>What comes back to the place that it has just left takes no more than it gave.</summary>
    List<(int Id, int Count)>? CostAt(Player player, CSVHomeBuildModel model, ProtoHomeAddBuildRequest request) =>
        player.Get<HomeState>().ReplacedLately.TryGetValue((model.iBuildID, request.buildPos, request.buildDir), out var left)
        && Server.Clock.Now - left.Time < HomeRules.Regret * 1000 ? left.Yield : CostOf(player, model);

    /// <summary>Floors and walls need no blueprint. Null for what the player hasn't learnt.</summary>
    List<(int Id, int Count)>? CostOf(Player player, CSVHomeBuildModel model)
    {
        if (model.iType == HomeRules.Structure)
            return HomeRules.ParseItems(model.sNeedItem);

        var known = player.Get<BlueprintState>();
        var blueprint = Server.Tables.CSVDrawing.Find(row => row.iItemID == model.iBuildID && known.Knows(row));
        return blueprint is null ? null : Blueprints.CostOf(blueprint);
    }

    /// <summary>A building can always be turned where it stands.</summary>
    void Move(Player player, ProtoHomeMoveBuildRequest request)
    {
        var spot = Spot.Of(request.buildPos, request.buildDir);
        if (Find(player, request.buildSrl) is not var (building, model) || model.iType == HomeRules.Structure
            || !((building.buildPos == request.buildPos && spot.Side is >= 0 and <= 3) || PlotOf(player).Fits(model, spot, building)))
        {
            player.Send(new ProtoHomeMoveBuildResponse { succ = false });
            return;
        }
        if (Server.Feature<Waves>().HaveHandsOn(player, building, model))
        {
            player.Send(new ProtoHomeMoveBuildResponse { succ = false });
            player.Tell("txt_server_build_among_late");
            return;
        }

        ClearFor(player, building, model);
        building.buildPos = spot.CellId;
        building.buildDir = spot.Side;
        player.Send(new ProtoHomeMoveBuildResponse { succ = true, builds = { building } });
        Server.Raise(new Rearranged(player));
        Server.SaveSoon();
    }

    /// <summary>
    /// The building keeps its serial and what is in it, but not the blows that it has taken, unless those who struck them are still there.
    /// </summary>
    void Upgrade(Player player, ProtoHomeBuildLevelUpRequest request)
    {
        var plot = PlotOf(player);
        var stock = new Materials(Server, player);
        if (Find(player, request.buildSrl) is not var (building, model) || plot.Model(model.iNextLevel) is not { } next
            || plot.IsAtLimit(next, building) || !stock.Has(HomeRules.ParseItems(next.sNeedItem)))
        {
            player.Send(new ProtoHomeBuildLevelUpResponse { succ = false });
            return;
        }

        stock.Take(HomeRules.ParseItems(next.sNeedItem));
        building.buildId = next.iBuildID;
        player.Get<HomeState>().NoteWork(building.buildSrl, HomeRules.ParseItems(next.sNeedItem), Server.Clock.Now);
        stock.Tell();
        player.Send(new ProtoHomeBuildLevelUpResponse { succ = true, builds = { building } });
        Server.Feature<Waves>().Renew(player, building, model, next);
        Server.Raise(new Built(player, next.iBuildID) { IsImproved = true });
        Server.SaveSoon();
    }

    /// <summary>Floors and walls turn into materials; what the bags don't hold comes by post. Everything else comes back whole.</summary>
    void TakeDown(Player player, ProtoHomeEditBuildRequest request)
    {
        if (Find(player, request.buildSrl) is not var (building, model)
            || request.code != (model.iType == HomeRules.Structure ? Demolish : Recycle))
        {
            player.Tell("txt_build_not_recyclable");
            return;
        }

        if (Server.Feature<Waves>().HaveHandsOn(player, building, model))
        {
            player.Tell("txt_server_build_among_late");
            return;
        }

        var bags = new Bags(Server, player);
        List<ProtoBaseItem> yield = request.code == Recycle
            ? [new() { itemId = model.iBuildID, itemCount = 1 }, .. BuildingRecords.BottlesIn(building)]
            : YieldOf(player, building, model);
        var hasRoom = bags.HasRoomFor(yield);
        var refusal = request.code == Recycle
            ? (Waves.IsBeaten(player, building) ? "txt_build_is_beaten" : BuildingRecords.WhyItStays(Server.Tables, building, model))
                ?? (hasRoom ? null : "txt_server_bags_full")
            : WhyItStands(player, building, model, hasRoom);
        if (refusal is not null)
        {
            player.Tell(refusal);
            return;
        }

        ClearFor(player, building, model);
        Remove(player, building, yield);
        if (request.code == Recycle)
            Pack(player, building, bags);
        Server.Raise(new Rearranged(player));
        Server.SaveSoon();
    }

    /// <summary>What had made way for a building is there again when that leaves soon.</summary>
    void ClearFor(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model)
    {
        if (!player.Get<HomeState>().WasPutUpLately(building.buildSrl, Server.Clock.Now))
            Clear(player, building, model);
    }

    /// <summary>What had made way for a building stays away when that leaves.</summary>
    public void Clear(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model)
    {
        if (HomeRules.IsWall(model))
            return;

        player.Get<HomeState>().ClearedCells.UnionWith(Spot.Of(building).Square(model.iSize).Select(static cell => new Spot(cell.X, cell.Z).CellId));
        if (IsAtHome(player))
            TellCleared(player, player);
    }

    /// <summary>
    /// Floors and walls give back half of their materials, and all of what is less than an hour old, unless the late have been at it.
    /// </summary>
    List<ProtoBaseItem> YieldOf(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model)
    {
        var paid = Waves.IsBeaten(player, building) ? [] : player.Get<HomeState>().TakenLately(building.buildSrl, Server.Clock.Now);
        return paid.Count > 0 ? paid : Goods.Sum(HomeRules.ParseItems(model.sNeedItem).Select(static need => (need.Id, need.Count / 2)));
    }

    /// <summary>In the bag a box keeps its name and colour, a dog his meal, and what can be mended the parts that lie in it.</summary>
    static void Pack(Player player, ProtoHomeBuilding building, Bags bags)
    {
        if (building is not ({ color: > 0 } or { deptFunction.name.Length: > 0 } or { dogHouseFucntion.dogPower: > 0 }
            or { bikeFunction.component.Count: > 0 } or { trapperFunction.component.Count: > 0 } or { trapFunction.component.Count: > 0 }))
            return;

        var item = bags.Pocket.Items.Concat(bags.ExtraBag.Items).Where(stack => stack.itemId == building.buildId).MaxBy(stack => stack.itemSrl);
        player.Get<HomeState>().TakenUp[item!.itemSrl] = building;
    }

    static void Unpack(Player player, ProtoInventoryItem item, ProtoHomeBuilding building)
    {
        if (!player.Get<HomeState>().TakenUp.Remove(item.itemSrl, out var before))
            return;

        building.color = before.color;
        building.deptFunction = before.deptFunction;
        building.dogHouseFucntion = before.dogHouseFucntion;
        building.bikeFunction = before.bikeFunction;
        building.trapperFunction = before.trapperFunction;
        building.trapFunction = before.trapFunction;
    }

    /// <summary>Takes a building out of the home, and gives the player what it turns into.</summary>
    void Remove(Player player, ProtoHomeBuilding building, List<ProtoBaseItem> yield)
    {
        player.Get<HomeState>().Remove(building, Server.Clock.Now);
        PostOffice.Give(Server, player, Server.Text("txt_server_left_behind"), yield);
        var answer = new ProtoHomeEditBuildResponse { buildSrl = building.buildSrl };
        answer.items.AddRange(yield);
        player.Send(answer);
    }

    /// <summary>The key of the text that says why a floor or a wall can't be pulled down; null when it can.</summary>
    string? WhyItStands(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model, bool hasRoom)
    {
        if (HomeRules.IsFloor(model) && PlotOf(player).CarriesSomething(building))
            return "txt_home_floor_full";
        return hasRoom || Server.Owns(player, BuildingFunction.Postbox) ? null : "txt_server_post_needed";
    }
}
