using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>The bicycle, the car and the plane at home: they are put together from pieces, loaded, mended and filled up.</summary>
sealed class Mounts : Feature
{
    // What the numbers of a model's parameter mean.
    const int Capacity = 0, Cells = 1, Supply = 2;

    const string NoCan = "txt_server_no_can";

    /// <summary>Half of the ground that a vehicle takes for each square of its size, with an elbow's room.</summary>
    static readonly Vector2 half = new(0.6f, 1.15f);

    /// <summary>The luggage or the place for cans; null unless the vehicle is where its owner is.</summary>
    public static Container? Open(LocalServer server, Player player, long serial, ProductionItemTypes part) =>
        Find(server, player, serial) is not { } mount ? null
        : part == ProductionItemTypes.GasItem ? Cans(server, player, mount)
        : Luggage(server, player, mount);

    /// <summary>The luggage of what the player came with, whether he can reach it or not.</summary>
    public static Container? LuggageAlong(LocalServer server, Player player) =>
        player.Get<HomeState>().Buildings.Find(mount => CameWith(server, player, mount)) is { } mount
            ? Luggage(server, player, mount)
            : null;

    /// <summary>The luggage of what stands at home; null while its owner is out with it.</summary>
    public static Container? LuggageAtHome(LocalServer server, Player owner, ProtoHomeBuilding mount) =>
        owner.Get<LocationState>().IsAtHome(server.Clock.Now) || !Rides(server, owner, mount) ? Luggage(server, owner, mount) : null;

    public static void Tell(Player player, ProtoHomeBuilding mount) => player.Send(new ProtoHomeBuidingFucntionUpdateResponse
    {
        buildSrl = mount.buildSrl,
        bikeFunction = mount.bikeFunction,
        transportationFucntion = mount.transportationFucntion,
        transportationProduceFucntion = mount.transportationProduceFucntion,
    });

    /// <summary>Lays in half of what something in pieces takes, if nobody has begun.</summary>
    public void Begin(ProtoHomeBuilding pieces)
    {
        if (pieces.transportationProduceFucntion is not null && WorkOn(pieces) is var (recipe, filled) && filled.Count == 0)
            filled.AddRange(HomeRules.ParseItems(recipe.sNeedItemID)
                .Select(static need => new ProtoBaseItem { itemId = need.Id, itemCount = need.Count / 2 }));
    }

    /// <summary>A bicycle helps itself to the patches in its luggage, when nothing of one is wasted.</summary>
    protected internal override void OnSecond(Player player)
    {
        foreach (var mount in player.Get<HomeState>().Buildings)
        {
            if (mount.bikeFunction is not { items.Count: > 0 } bike)
                continue;

            var worn = Param(Server, mount, Capacity) - bike.durability;
            if (bike.items.Select(stack => Server.Tables.Item(stack.itemId))
                .FirstOrDefault(row => row?.iItemType == (int)ItemTypes.MountItem && row.iParamValue <= worn) is not { } patch)
                continue;

            var luggage = Luggage(Server, player, mount)!;
            luggage.Take(patch.iItemID, 1);
            bike.durability += patch.iParamValue;
            luggage.Tell();
            Tell(player, mount);
        }
    }

    /// <summary>
    /// On a team's map everybody goes round the vehicle that one of them has come with. Games know only their own player's, so it is shown
    /// to the others as a box that stands open.
    /// </summary>
    protected internal override void OnEnteredScene(Player player, S2CEnterScene scene)
    {
        if (Server.Feature<SharedMaps>().Of(player) is not { Config: { iMapType: SharedMap.OfTeam } config } map)
            return;

        var own = VehicleOf(player);
        var team = Server.Feature<Teams>().Of(player)?.Members ?? [];
        if ((own ?? team.Select(VehicleOf).FirstOrDefault(static mount => mount is not null)) is not { } vehicle)
            return;

        map.Ground.Close(config.VehiclePos, half * (Server.Tables.Building(vehicle.buildId)?.iSize ?? 1), config.VehicleAngle);
        if (own is null)
        {
            scene.collectResList.Add(new()
            {
                resSrl = SharedMap.VehicleSerial,
                resId = vehicle.buildId,
                pos = config.VehiclePos,
                dir = SharedMap.Facing(config.VehicleAngle),
                done = true,
            });
        }
    }

    protected override void Listen()
    {
        OnLogic<ProtoAddComponentToPrTransportationProduceRequest>((player, request) => Add(player, request.buildSrl, request.itemSrl));
        OnLogic<ProtoAddBikeRepairComponentRequest>((player, request) => Add(player, request.buildSrl, request.itemSrl));
        OnLogic<ProtoFinishPrTransportationProduceRequest>(Finish);
        OnLogic<ProtoRepairHomeBikeRequest>(Mend);
        OnLogic<ProtoAddFuelToTransportationRequest>(FillUp);
    }

    /// <summary>Away from home only what the player came with is at hand.</summary>
    static ProtoHomeBuilding? Find(LocalServer server, Player player, long serial)
    {
        var isAtHome = player.Get<LocationState>().IsAtHome(server.Clock.Now);
        return player.IsUp() && player.Get<HomeState>().Find(serial) is { } mount && (isAtHome || CameWith(server, player, mount))
            ? mount
            : null;
    }

    /// <summary>It stands with its owner on maps of his own and where teams go.</summary>
    static bool CameWith(LocalServer server, Player player, ProtoHomeBuilding mount)
    {
        var place = player.Get<LocationState>();
        return (place.Entered != 0 || server.Tables.Map(place.Shared) is { iMapType: SharedMap.OfTeam }) && Rides(server, player, mount);
    }

    /// <summary>What the player's last journey was made with; null for a walk.</summary>
    ProtoHomeBuilding? VehicleOf(Player player) => player.Get<HomeState>().Buildings.Find(mount => Rides(Server, player, mount));

    /// <summary>Whether it is what the player's last journey was made with.</summary>
    internal static bool Rides(LocalServer server, Player player, ProtoHomeBuilding mount) =>
        server.Tables.CSVMount.Exists(row => row.iID == player.Get<LocationState>().WalkType && row.iBuildID == mount.buildId);

    static Container? Luggage(LocalServer server, Player player, ProtoHomeBuilding mount)
    {
        if ((mount.bikeFunction?.items ?? mount.transportationFucntion?.items) is not { } luggage)
            return null;

        return new Container(server.Tables, luggage, Param(server, mount, Cells), player.Get<Belongings>().NewSerial, items =>
        {
            var answer = new ProtoHomeDepotItemUpdateResponse { buildSrl = mount.buildSrl };
            answer.inventory.AddRange(items);
            player.Send(answer);
        });
    }

    static int Param(LocalServer server, ProtoHomeBuilding mount, int index) =>
        Numbers.TryInt(server.Tables.Building(mount.buildId)?.sFunctionParam.Split(';').ElementAtOrDefault(index) ?? "", out var number)
            ? number
            : 0;

    static Container? Cans(LocalServer server, Player player, ProtoHomeBuilding mount)
    {
        if (mount.transportationFucntion is not { } car)
            return null;

        List<ProtoInventoryItem> cans = car.fuel is null ? [] : [car.fuel];
        return new Container(server.Tables, cans, 1, player.Get<Belongings>().NewSerial, _ =>
        {
            car.fuel = cans.FirstOrDefault();
            Tell(player, mount);
        })
        {
            Takes = item => item.itemId == Param(server, mount, Supply),
        };
    }

    /// <summary>The recipe that builds or mends it, and what has gone in so far; null for a building that takes no parts.</summary>
    (CSVProductRecipe Recipe, List<ProtoBaseItem> Filled)? WorkOn(ProtoHomeBuilding mount) =>
        (mount.transportationProduceFucntion?.items ?? mount.bikeFunction?.component) is { } filled
        && Param(Server, mount, mount.bikeFunction is null ? 0 : Supply) is var id
        && Server.Tables.CSVProductRecipe.Find(row => row.iRecipeID == id) is { } recipe
            ? (recipe, filled)
            : null;

    static int Lacking(CSVProductRecipe recipe, List<ProtoBaseItem> filled, int itemId) =>
        HomeRules.ParseItems(recipe.sNeedItemID).Find(need => need.Id == itemId).Count
        - (filled.Find(item => item.itemId == itemId)?.itemCount ?? 0);

    /// <summary>Takes as much of a stack as is still needed.</summary>
    void Add(Player player, long serial, long itemSrl)
    {
        var bags = new Bags(Server, player);
        if (Find(Server, player, serial) is not { } mount || WorkOn(mount) is not var (recipe, filled)
            || (bags.Pocket.Find(itemSrl) ?? bags.ExtraBag.Find(itemSrl)) is not { } stack
            || Math.Min(stack.itemCount, Lacking(recipe, filled, stack.itemId)) is not (> 0 and var count))
        {
            bags.Refuse();
            return;
        }

        if (filled.Find(item => item.itemId == stack.itemId) is not { } part)
            filled.Add(part = new() { itemId = stack.itemId });
        part.itemCount += count;
        bags.HolderOf(stack)!.Grow(stack, -count);
        bags.Tell();
        Tell(player, mount);
        Server.SaveSoon();
    }

    /// <summary>The whole takes the place of its pieces.</summary>
    void Finish(Player player, ProtoFinishPrTransportationProduceRequest request)
    {
        if (Find(Server, player, request.buildSrl) is not { transportationProduceFucntion: not null } pieces
            || WorkOn(pieces) is not var (recipe, filled)
            || !Numbers.TryInt(recipe.sProductItem.Split(':')[0], out var id) || Server.Tables.Building(id) is not { } model
            || !TakeRest(player, pieces, recipe, filled))
        {
            player.Tell("txt_server_parts_lacking");
            return;
        }

        var home = player.Get<HomeState>();
        home.Buildings.Remove(pieces);
        player.Send(new ProtoHomeEditBuildResponse { buildSrl = pieces.buildSrl });
        Construction.Show(player, [new HomePlot(Server.Tables, home).Add(model, Spot.Of(pieces))]);
        Server.Raise(new Built(player, id));
        Server.SaveSoon();
    }

    /// <summary>What hasn't been laid in comes from the vehicle's own luggage, or from wherever things are made of.</summary>
    bool TakeRest(Player player, ProtoHomeBuilding mount, CSVProductRecipe recipe, List<ProtoBaseItem> filled)
    {
        var stock = new Materials(Server, player, luggage: Luggage(Server, player, mount));
        var isTaken = stock.Take(HomeRules.ParseItems(recipe.sNeedItemID)
            .ConvertAll(need => (need.Id, Math.Max(0, Lacking(recipe, filled, need.Id)))));
        if (isTaken)
            stock.Tell();
        return isTaken;
    }

    /// <summary>The parts of a bicycle that is as new stay in it for later.</summary>
    void Mend(Player player, ProtoRepairHomeBikeRequest request)
    {
        if (Find(Server, player, request.buildSrl) is not { bikeFunction: { } bike } mount || WorkOn(mount) is not var (recipe, filled))
        {
            player.Tell("txt_server_parts_lacking");
        }
        else if (bike.durability >= Param(Server, mount, Capacity))
        {
            player.Tell("txt_server_nothing_to_mend");
        }
        else if (!TakeRest(player, mount, recipe, filled))
        {
            player.Tell("txt_server_parts_lacking");
        }
        else
        {
            filled.Clear();
            bike.durability = Param(Server, mount, Capacity);
            Tell(player, mount);
            Server.SaveSoon();
        }
    }

    /// <summary>
    /// Pours in as many cans as the tank takes whole: first those that stand beside it, then those in the luggage, in the bags, in the crates and in
    /// what else is parked at home.
    /// </summary>
    void FillUp(Player player, ProtoAddFuelToTransportationRequest request)
    {
        if (Find(Server, player, request.buildSrl) is not { transportationFucntion: { } car } mount
            || Server.Tables.Item(Param(Server, mount, Supply)) is not { iItemID: var can, iParamValue: > 0 and var litres })
        {
            player.Tell(NoCan);
            return;
        }

        Container[] places = [.. CansAtHand(player, mount).Concat(new Materials(Server, player).All).DistinctBy(static place => place.Items)];
        var held = places.Sum(place => place.CountOf(can));
        var count = Math.Min(held, (Param(Server, mount, Capacity) - car.fuelValue) / litres);
        if (count < 1)
            player.Tell(held < 1 ? NoCan : "txt_server_tank_too_full");
        else
            Pour(player, mount, places, can, count, litres);
    }

    /// <summary>
    /// Whoever sets out with cans, but with too little in the tank, fills it up first. Pours nothing and answers false when that isn't enough.
    /// </summary>
    public bool FillUpFor(Player player, ProtoHomeBuilding mount, int petrol)
    {
        if (mount.transportationFucntion is not { } car
            || Server.Tables.Item(Param(Server, mount, Supply)) is not { iItemID: var can, iParamValue: > 0 and var litres })
            return false;

        var count = (petrol - car.fuelValue + litres - 1) / litres;
        var places = CansAtHand(player, mount);
        if (car.fuelValue + count * litres > Param(Server, mount, Capacity) || places.Sum(place => place.CountOf(can)) < count)
            return false;

        Pour(player, mount, places, can, count, litres);
        return true;
    }

    Container[] CansAtHand(Player player, ProtoHomeBuilding mount)
    {
        var bags = new Bags(Server, player);
        return [Cans(Server, player, mount)!, Luggage(Server, player, mount)!, bags.Pocket, bags.ExtraBag];
    }

    void Pour(Player player, ProtoHomeBuilding mount, Container[] places, int can, int count, int litres)
    {
        mount.transportationFucntion!.fuelValue += count * litres;
        Container.TakeFromAll(places, can, count);
        Array.ForEach(places, place => place.Tell());
        Tell(player, mount);
        Server.SaveSoon();
    }
}
