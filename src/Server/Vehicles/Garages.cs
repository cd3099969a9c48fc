using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;
using Zell.Network;

namespace Server;

/// <summary>Lets players buy places in their garage, and unlock, build, choose and fit its vehicles. A refusal costs nothing.</summary>
sealed class Garages : Feature
{
    const string Refused = "txt_server_garage_refused";
    const string NoPapers = "txt_server_no_papers";

    /// <summary>By this number the diary asks for a vehicle.</summary>
    const int VehiclePanel = 99994;

    /// <summary>One that was there before the diary asked for it counts, too.</summary>
    protected internal override void OnEnteredScene(Player player, S2CEnterScene scene)
    {
        if (Vehicle.InUse(Server, player) is not null)
            Server.Raise(new Opened(player, VehiclePanel));
    }

    protected override void Listen()
    {
        InGarage<C2SUnlockCarPosition>(BuyPlace);
        InGarage<C2SUnlockCar>(Unlock);
        InGarage<C2SMakeCar>(Build);
        InGarage<C2SUseCar>(Use);
        InGarage<C2SUnlockPartPosition>(OpenSlot);
        InGarage<C2SCarWearPart>(Fit);
        InGarage<C2SOffPart>(TakeOff);

        // car:ID, with all slots open and the parts that follow, for nothing
        OnWord("car", (player, words) => Grant(player, words.Int(0), [.. Enumerable.Range(1, words.Count - 1).Select(i => words.Int(i))]));
    }

    /// <summary>Where a request's handler answers the key of a text, the request is refused with it.</summary>
    void InGarage<T>(Func<Player, ProtoHomeBuilding, T, string?> handler) where T : ProtoMessage, IToNode, new() =>
        OnLogic<T>((player, request) =>
        {
            var refusal = player.BuildingAtHand(Server, Vehicle.GarageOf(player)?.buildSrl ?? 0) is { } garage
                ? handler(player, garage, request)
                : "txt_server_not_at_home";
            if (refusal is null)
                Server.SaveSoon();
            else
                player.Tell(refusal);
        });

    CSVCarInfo? KindOf(int id) => Server.Tables.CSVCarInfo.Find(row => row.iID == id);

    /// <summary>The price goes by how many places there are, whichever one is bought.</summary>
    string? BuyPlace(Player player, ProtoHomeBuilding garage, C2SUnlockCarPosition request)
    {
        var places = garage.garageFunction!.cars;
        var position = request.carPositon;
        if (position < 1 || position > Server.Tables.CSVCarInfo.Count || places.Exists(place => place.carPositon == position)
            || Server.Tables.CSVGarage.Find(row => row.iID == places.Count + 1) is not { } price)
            return Refused;
        if (!player.SpendGold(price.iUnlockGold))
            return "txt_server_no_gold";

        places.Add(new() { carPositon = position });
        player.Send(new S2CUnlockCarPosition { buildSrl = garage.buildSrl, carPositon = position });
        return null;
    }

    string? Unlock(Player player, ProtoHomeBuilding garage, C2SUnlockCar request)
    {
        var unlocked = garage.garageFunction!.unlockIds;
        if (KindOf(request.id) is not { } kind || unlocked.Contains(kind.iID))
            return Refused;
        if (!Papers.Spend(player, VehicleRules.ParseItems(kind.sUnlockBlueprint).FirstOrDefault()))
            return NoPapers;

        unlocked.Add(kind.iID);
        player.Send(new S2CUnlockCar { buildSrl = garage.buildSrl, id = kind.iID });
        return null;
    }

    /// <summary>The materials come from wherever they lie at home, as for any building.</summary>
    string? Build(Player player, ProtoHomeBuilding garage, C2SMakeCar request)
    {
        if (KindOf(request.id) is not { } kind || !garage.garageFunction!.unlockIds.Contains(kind.iID)
            || Vehicle.Of(Server, player, kind.iID) is not null
            || garage.garageFunction.cars.Find(place => place.carPositon == request.carPositon) is not { car: null } free)
            return Refused;

        var stock = new Materials(Server, player);
        if (!stock.Take(VehicleRules.ParseItems(kind.sBodyMat)))
            return "txt_server_garage_materials";

        stock.Tell();
        Park(player, garage, free, New(garage, kind));
        Server.Raise(new Opened(player, VehiclePanel));
        return null;
    }

    /// <summary>It comes with a full tank, its usual parts and no rounds.</summary>
    static ProtoHomeCar New(ProtoHomeBuilding garage, CSVCarInfo kind)
    {
        var car = new ProtoHomeCar
        {
            buildSrl = garage.buildSrl,
            id = kind.iID,
            level = 1,
            hp = VehicleRules.OfLevel(kind.iListHpMax, 1),
            oil = VehicleRules.OfLevel(kind.iListOilMax, 1),
            durability = kind.iDurability,
            ammo = 0,
        };
        car.parts.AddRange(kind.mSoltDic.Keys.Order().Select(position => new ProtoHomeCarPart
        {
            position = position,
            isLock = !kind.mUnlockSolt.ContainsKey(position),
            itemId = kind.GetDefaultPart().Find(part => part.Item1 == position).Item2,
        }));
        return car;
    }

    /// <summary>The first vehicle is in use at once.</summary>
    void Park(Player player, ProtoHomeBuilding garage, ProtoHomeCarPosition place, ProtoHomeCar car)
    {
        place.car = car;
        if (garage.garageFunction!.defaultCarId == 0)
            garage.garageFunction.defaultCarId = car.id;
        player.Send(new S2CMakeCar { car = place });
        player.Send(new S2CUseCar { car = Vehicle.InUse(Server, player)!.Record });
    }

    string? Use(Player player, ProtoHomeBuilding garage, C2SUseCar request)
    {
        if (Vehicle.Of(Server, player, request.id) is not { } vehicle)
            return Refused;

        garage.garageFunction!.defaultCarId = request.id;
        player.Send(new S2CUseCar { car = vehicle.Record });
        return null;
    }

    string? OpenSlot(Player player, ProtoHomeBuilding garage, C2SUnlockPartPosition request)
    {
        if (Vehicle.Of(Server, player, request.id) is not { } vehicle || vehicle.Slot(request.position) is not { isLock: false } slot)
            return Refused;
        if (!Papers.Spend(player, vehicle.Kind.GetSoltUnLockBlueprint(slot.position)))
            return NoPapers;

        slot.isLock = true;
        player.Send(new S2CUnlockPartPosition { buildSrl = garage.buildSrl, id = request.id, carPart = slot });
        return null;
    }

    /// <summary>The part that was there takes the new one's place.</summary>
    string? Fit(Player player, ProtoHomeBuilding garage, C2SCarWearPart request)
    {
        var bags = new Bags(Server, player);
        if (Vehicle.Of(Server, player, request.id) is not { } vehicle || vehicle.Slot(request.position) is not { isLock: true } slot
            || bags.Find(request.scrInventoryType, request.srcResId) is not { } source || source.Find(request.itemSrl) is not { } stack
            || !Fits(vehicle, slot, stack.itemId))
            return Refused;
        if (!HoldsLuggageWith(vehicle, slot, stack.itemId))
            return "txt_server_garage_unload";

        source.Grow(stack, -1);
        if (slot.itemId != 0)
            source.Add(slot.itemId, 1);
        bags.Tell();
        Mount(vehicle, slot, stack.itemId);
        player.Send(new S2CCarWearPart { buildSrl = garage.buildSrl, id = request.id, carPart = slot });
        return null;
    }

    string? TakeOff(Player player, ProtoHomeBuilding garage, C2SOffPart request)
    {
        var bags = new Bags(Server, player);
        if (Vehicle.Of(Server, player, request.id) is not { } vehicle || vehicle.Slot(request.position) is not { itemId: not 0 } slot)
            return "txt_server_garage_no_part";
        if (!HoldsLuggageWith(vehicle, slot, 0))
            return "txt_server_garage_unload";
        if (bags.Give(slot.itemId, 1) > 0)
            return "txt_server_bags_full";

        bags.Tell();
        Mount(vehicle, slot, 0);
        player.Send(new S2COffPart { buildSrl = garage.buildSrl, id = request.id, carPart = slot });
        return null;
    }

    bool Fits(Vehicle vehicle, ProtoHomeCarPart slot, int itemId) => vehicle.PartOf(itemId) is { } part
        && part.iAccType == Server.Tables.CSVCarSolt.Find(row => row.iID == vehicle.Kind.GetSolt(slot.position))?.iAccType;

    static bool HoldsLuggageWith(Vehicle vehicle, ProtoHomeCarPart slot, int itemId) => vehicle.Record.items.Count <= vehicle.CellsWith(
        vehicle.Record.parts.Select(other => vehicle.PartOf(other == slot ? itemId : other.itemId)).OfType<CSVCarPart>());

    /// <summary>What lay on a rack that comes off moves inside.</summary>
    static void Mount(Vehicle vehicle, ProtoHomeCarPart slot, int itemId)
    {
        slot.itemId = itemId;
        if (!vehicle.Record.items.Exists(item => item.equipLoc >= vehicle.CellsWith(vehicle.Parts)))
            return;

        vehicle.Luggage().Arrange();
        vehicle.Tell();
    }

    void Grant(Player player, int id, int[] parts)
    {
        if (Vehicle.GarageOf(player) is not { } garage || KindOf(id) is not { } kind || Vehicle.Of(Server, player, id) is not null
            || garage.garageFunction!.cars.Find(place => place.car is null) is not { } free)
            throw new GmException($"no garage has a place for vehicle {id}");

        var vehicle = new Vehicle(Server, player, New(garage, kind), kind);
        foreach (var slot in vehicle.Record.parts)
        {
            slot.isLock = true;
            slot.itemId = parts.FirstOrDefault(part => Fits(vehicle, slot, part), slot.itemId);
        }
        Park(player, garage, free, vehicle.Record);
    }
}
