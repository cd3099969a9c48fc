using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>What the record of each kind of building holds when it is new, and when it holds more than that.</summary>
public static class BuildingRecords
{
    const int HuntSkill = 1;

    public static CSVHomeBuildModel? Building(this TableSet tables, int id) => tables.CSVHomeBuildModel.Find(row => row.iBuildID == id);

    /// <summary>Whether a building of that function stands in the player's home.</summary>
    public static bool Owns(this LocalServer server, Player player, BuildingFunction function) =>
        server.Tables.CSVHomeBuildModel.Exists(row =>
            row.iFunctionType == (int)function && player.Get<HomeState>().Buildings.Exists(building => building.buildId == row.iBuildID));

    /// <summary>The recipe that a part of a model's parameter names.</summary>
    public static CSVProductRecipe? Recipe(this TableSet tables, string id) =>
        Numbers.TryInt(id, out var number) ? tables.CSVProductRecipe.Find(row => row.iRecipeID == number) : null;

    /// <summary>A building that a player can use now: he is at home, and on his feet.</summary>
    public static ProtoHomeBuilding? BuildingAtHand(this Player player, LocalServer server, long serial) =>
        player.IsUp() && player.Get<LocationState>().IsAtHome(server.Clock.Now) ? player.Get<HomeState>().Find(serial) : null;

    /// <summary>The things in a building that a raider could carry off; null for one that holds none.</summary>
    public static List<ProtoInventoryItem>? Loot(this ProtoHomeBuilding building) =>
        building.deptFunction?.inventory
        ?? building.MakingFunction?.itemProduction
        ?? building.dogHouseFucntion?.skillHunting?.produceItems
        ?? building.bikeFunction?.items
        ?? building.transportationFucntion?.items;

    /// <summary>A copy of a building as it looks, with nothing in it but the parts of a vehicle that is being built.</summary>
    public static ProtoHomeBuilding Bare(TableSet tables, ProtoHomeBuilding building)
    {
        var copy = new ProtoHomeBuilding
        {
            buildSrl = building.buildSrl,
            buildId = building.buildId,
            buildPos = building.buildPos,
            buildDir = building.buildDir,
            color = building.color,
        };
        if (tables.Building(building.buildId) is { } model)
            Begin(tables, copy, model);
        copy.transportationProduceFucntion?.items.AddRange(building.transportationProduceFucntion?.items ?? []);
        return copy;
    }

    /// <summary>Gives a new record the empty state of its function.</summary>
    public static void Begin(TableSet tables, ProtoHomeBuilding record, CSVHomeBuildModel model)
    {
        switch ((BuildingFunction)model.iFunctionType)
        {
            case BuildingFunction.Box:
                record.deptFunction = new() { name = "" };
                break;
            case BuildingFunction.Bench:
                record.MakingFunction = new();
                break;
            case BuildingFunction.Pieces:
                record.transportationProduceFucntion = new();
                break;
            case BuildingFunction.Car:
                record.transportationFucntion = new();
                break;
            case BuildingFunction.Bed:
                record.bedFunction = new();
                break;
            case BuildingFunction.Kennel when tables.CSVDogHouse.Find(row => row.iBuildID == model.iBuildID) is { } dog:
                var hunts = dog.iExtraSkillId == HuntSkill;
                record.dogHouseFucntion =
                    new() { hp = dog.iMaxLife, skillHunting = hunts ? new() : null, skilBackItem = hunts ? null : new() };
                break;
            case BuildingFunction.Bike:
                record.bikeFunction = new() { durability = FirstParam(model) };
                break;
            case BuildingFunction.Couch:
                record.restRoomFunction = new();
                break;
            case BuildingFunction.Board:
                record.messageBoardFunction = new();
                break;
            case BuildingFunction.Cage:
                record.cageFunction = new();
                break;
            case BuildingFunction.Trap:
                record.trapperFunction = new();
                break;
            case BuildingFunction.RaidLog:
                record.recorderFunction = new();
                break;
            case BuildingFunction.Fence:
                record.trapFunction = new() { hp = model.iMaxHP };
                break;
            case BuildingFunction.Garage:
                record.garageFunction = new();
                record.garageFunction.cars.AddRange(
                    tables.CSVGarage.Where(row => row.iIsInitUnlock != 0).Select(row => new ProtoHomeCarPosition { carPositon = row.iID }));
                break;
        }
    }

    /// <summary>
    /// The key of the text that says why a building can't go back into a bag; null when it can. Nothing in it may be lost that way, and
    /// nothing worn may come out new.
    /// </summary>
    public static string? WhyItStays(TableSet tables, ProtoHomeBuilding record, CSVHomeBuildModel model) => record switch
    {
        _ when model.iRecycling != 0 => "txt_build_not_recyclable",
        { deptFunction.inventory.Count: > 0 } or { bikeFunction.items.Count: > 0 } or { transportationProduceFucntion.items.Count: > 0 }
            or { transportationFucntion: { items.Count: > 0 } or { fuel: not null } or { fuelValue: > 0 } }
            or { dogHouseFucntion: { foodItem: not null } or { skillHunting.produceItems.Count: > 0 } } => "txt_build_box_full",
        { MakingFunction: { itemProduction.Count: > 0 } or { itemFuel: not null } } => "txt_build_production_use",
        { MakingFunction.itemSource.Count: > 0, buildId: not KnownIds.HomeBuildModel.RainBarrel } => "txt_build_production_use",
        { trapperFunction.state: > 0 } => "txt_build_trap_is_broken",
        { trapFunction.hp: < 1 } => "txt_build_trap_is_broken",
        { trapFunction: { } fence } when fence.hp < model.iMaxHP => "txt_build_fence_is_worn",
        { bikeFunction: { } bike } when bike.durability < FirstParam(model) => "txt_build_trap_is_broken",
        { bedFunction.restRole: not null } or { restRoomFunction: { restRoles.Count: > 0 } or { unlockedRoles.Count: > 0 } }
            or { cageFunction.otherPlayerInfo: not null }
            or { dogHouseFucntion: { skillHunting.isHunting: true } or { skilBackItem.skillRecoverTime: > 0 } }
                => "txt_server_building_in_use",
        { garageFunction: { cars: [{ car: not null }] or { Count: > 1 } } or { unlockIds.Count: > 0 } } => "txt_server_garage_in_use",
        { messageBoardFunction.messages.Count: > 0 } => "txt_server_board_has_notes",
        { dogHouseFucntion: { } dog } when dog.hp < tables.CSVDogHouse.Find(row => row.iBuildID == model.iBuildID)?.iMaxLife
            => "txt_server_dog_is_hurt",
        _ => null,
    };

    /// <summary>The empty bottles in a rain barrel. They come along, so that one just built can be taken back.</summary>
    public static IEnumerable<ProtoBaseItem> BottlesIn(ProtoHomeBuilding building) => building.buildId == KnownIds.HomeBuildModel.RainBarrel
        ? building.MakingFunction!.itemSource.Select(static bottle => new ProtoBaseItem { itemId = bottle.itemId, itemCount = bottle.itemCount })
        : [];

    static int FirstParam(CSVHomeBuildModel model) => Numbers.IntOrZero(model.sFunctionParam.Split(';')[0]);
}
