using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>A vehicle of a player's garage, with the rows about it. It is made for one task and then dropped.</summary>
sealed class Vehicle(LocalServer server, Player player, ProtoHomeCar record, CSVCarInfo kind)
{
    const int UsualCells = 20;

    /// <summary>The kinds of maps to which the vehicle comes along.</summary>
    const int HomeType = 1, FirstFieldType = 2, LastFieldType = 5;

    public ProtoHomeCar Record => record;

    public CSVCarInfo Kind => kind;

    public string Name => record.carName is { Length: > 0 } name ? name : kind.sName;

    public int MostHp => VehicleRules.OfLevel(kind.iListHpMax, record.level);

    public int MostOil => VehicleRules.OfLevel(kind.iListOilMax, record.level);

    public float MostAmmo => VehicleRules.OfLevel(kind.fListAmmoMax, record.level);

    bool IsInUse => GarageOf(player)?.garageFunction!.defaultCarId == record.id;

    public bool IsWrecked => record.hp < 1 || record.durability < 1;

    public IEnumerable<CSVCarPart> Parts => record.parts.Select(slot => PartOf(slot.itemId)).OfType<CSVCarPart>();

    public FightValues Armour => new(0, VehicleRules.OfLevel(kind.fListDefense, record.level) + Parts.Sum(part => (int)part.fAccDef), 0, 0);

    public static ProtoHomeBuilding? GarageOf(Player player) =>
        player.Get<HomeState>().Buildings.Find(building => building.garageFunction is not null);

    /// <summary>Null unless the player has built one of that kind.</summary>
    public static Vehicle? Of(LocalServer server, Player player, int id) =>
        GarageOf(player)?.garageFunction!.cars.Find(place => place.car?.id == id)?.car is { } record
        && server.Tables.CSVCarInfo.Find(row => row.iID == id) is { } kind
            ? new Vehicle(server, player, record, kind)
            : null;

    public static Vehicle? InUse(LocalServer server, Player player) =>
        Of(server, player, GarageOf(player)?.garageFunction!.defaultCarId ?? 0);

    /// <summary>All that a player has built, the one in use last.</summary>
    public static IEnumerable<Vehicle> AllOf(LocalServer server, Player player) =>
        (GarageOf(player)?.garageFunction!.cars ?? []).Select(place => Of(server, player, place.car?.id ?? 0)).OfType<Vehicle>()
            .OrderBy(vehicle => vehicle.IsInUse);

    /// <summary>Whether one can drive there in it, or home again.</summary>
    public static bool ComesTo(CSVMapConfig map) => map.iMapType is >= HomeType and <= LastFieldType;

    /// <summary>The vehicle in use, while it stands on the player's map.</summary>
    public static Vehicle? InField(LocalServer server, Player player) =>
        player.Get<LocationState>() is { HasVan: true } place
        && server.Tables.Map(place.Entered) is { iMapType: >= FirstFieldType and <= LastFieldType }
            ? InUse(server, player)
            : null;

    /// <summary>The vehicle in use, while it stands on the player's map or in the garage of the home where he is.</summary>
    public static Vehicle? AtHand(LocalServer server, Player player) =>
        player.Get<LocationState>().IsAtHome(server.Clock.Now) ? InUse(server, player) : InField(server, player);

    /// <summary>The luggage of the vehicle in use, where the player can reach it and while he is on his feet.</summary>
    public static Container? OpenLuggage(LocalServer server, Player player) => player.IsUp() ? AtHand(server, player)?.Luggage() : null;

    /// <summary>What guests see of a garage: the vehicle in use with its parts, unless its owner is out with it.</summary>
    public static ProtoHomeGarageFunction Outside(LocalServer server, Player owner)
    {
        var garage = new ProtoHomeGarageFunction();
        if (!owner.Get<LocationState>().HasVanAtHome || InUse(server, owner) is not { Record: { } own })
            return garage;

        var seen = new ProtoHomeCar { id = own.id, level = own.level, hp = own.hp };
        seen.parts.AddRange(own.parts);
        garage.defaultCarId = own.id;
        garage.cars.Add(new() { carPositon = 1, car = seen });
        return garage;
    }

    public CSVCarPart? PartOf(int itemId) => server.Tables.CSVCarPart.Find(row => row.iID == itemId);

    public ProtoHomeCarPart? Slot(int position) => record.parts.Find(slot => slot.position == position);

    public int CellsWith(IEnumerable<CSVCarPart> parts) =>
        VehicleRules.Cells(kind, parts, server.Tables.Global("CarMaxGridNum", UsualCells));

    public Container Luggage() => new(server.Tables, record.items, CellsWith(Parts), player.Get<Belongings>().NewSerial, items =>
    {
        if (!IsInUse)
        {
            Tell();
            return;
        }

        var answer = new ProtoHomeDepotItemUpdateResponse { buildSrl = record.buildSrl };
        answer.inventory.AddRange(items);
        player.Send(answer);
    });

    public void Tell() => player.Send(new S2CUpdateCarInfo { car = record });
}
