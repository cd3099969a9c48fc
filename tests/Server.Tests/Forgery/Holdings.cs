using Game.ServerCore.pb;
using Zell.GameData;

namespace Server.Tests.Forgery;

/// <summary>Finds all that a player has, and checks what no request may ever do to it.</summary>
static class Holdings
{
    const long Plenty = 100_000_000;

    /// <summary>Every container of a player, as requests name it, wherever he is.</summary>
    public static IEnumerable<Cells> Of(LocalServer server, Player player)
    {
        var own = player.Get<Belongings>();
        Cells[] carried =
        [
            new(InventoryTypes.CharacterPocket, own.Pocket),
            new(InventoryTypes.CharacterExtraBag, own.ExtraBag),
            new(InventoryTypes.EquipSupplyBag, own.Belt),
            new(InventoryTypes.CharacterEquip, [.. own.Worn.Values, .. player.Get<DeathState>().Lost]),
        ];
        var onMaps = player.Get<FieldState>().Maps.Values.SelectMany(map => map.Units)
            .Select(unit => new Cells(InventoryTypes.MapBox, unit.Resource.items, unit.Resource.resId));
        var raided = from raid in server.Get<OpenRaids>().All
                     where raid.RaiderId == player.Id
                     from box in raid.Buildings
                     where box.deptFunction is not null
                     select new Cells(InventoryTypes.RobBuildBox, box.deptFunction!.inventory, box.buildSrl);
        return [.. carried, .. player.Get<HomeState>().Buildings.SelectMany(In), .. onMaps, .. raided];
    }

    /// <summary>What is wrong; nothing when all is well.</summary>
    public static IEnumerable<string> Faults(LocalServer server, Player player)
    {
        var purse = player.Get<Purse>();
        var vitals = player.Get<VitalState>();
        var roster = player.Get<Roster>();
        var all = Of(server, player).ToList();
        long[] amounts =
        [
            purse.Gold, purse.Silver, purse.Copper, purse.Phone, purse.Points, player.Get<RoleState>().Experience,
            vitals.Health, vitals.Hunger, vitals.Thirst, vitals.Mind, vitals.Stamina, vitals.Infection, vitals.Pollution,
            player.Get<ShopState>().Coupons, .. player.Get<Papers>().Counts.Values, .. roster.Letters.Values,
            .. roster.Heroes.Select(hero => hero.Energy),
            .. server.Get<ClanRegister>().All.SelectMany(clan => clan.Depot.Values),
            .. server.Get<ClanRegister>().All.SelectMany(clan => clan.Members).Select(member => member.Contribution),
            .. all.SelectMany(cells => cells.Stacks).Select(stack => stack.itemCount - 1),
        ];
        if (Array.FindIndex(amounts, amount => amount is < 0 or > Plenty) is >= 0 and var index)
            yield return $"amount {index} is {amounts[index]}";
        foreach (var twins in all.SelectMany(cells => cells.Stacks).GroupBy(stack => stack.itemSrl).Where(same => same.Count() > 1))
            yield return $"items {string.Join(" and ", twins.Select(stack => stack.itemId))} share the serial {twins.Key}";
        foreach (var cells in all.Where(cells => cells.Kind is not (InventoryTypes.CharacterEquip or InventoryTypes.HomeProduct)))
        {
            if (cells.Stacks.DistinctBy(stack => stack.equipLoc).Count() < cells.Stacks.Count)
                yield return $"two stacks share a slot of {cells.Kind}";
        }

        var bags = new Bags(server, player);
        foreach (var stack in bags.Pocket.Items.Concat(bags.ExtraBag.Items).Where(stack => bags.IsMoney(stack.itemId)))
            yield return $"{stack.itemId} lies in a bag, where it counts for nothing";
    }

    static IEnumerable<Cells> In(ProtoHomeBuilding building)
    {
        var bench = building.MakingFunction;
        var dog = building.dogHouseFucntion;
        var car = building.transportationFucntion;
        var luggage = building.garageFunction?.cars.Select(place => place.car?.items) ?? [];
        (InventoryTypes Kind, ProductionItemTypes Part, List<ProtoInventoryItem>? Stacks)[] parts =
        [
            (InventoryTypes.BuildBox, 0, building.deptFunction?.inventory),
            (InventoryTypes.HomeProduct, ProductionItemTypes.NeedItem, bench?.itemSource),
            (InventoryTypes.HomeProduct, ProductionItemTypes.FuelItem, bench is null ? null : Cell(bench.itemFuel)),
            (InventoryTypes.HomeProduct, ProductionItemTypes.ProductItem, bench?.itemProduction),
            (InventoryTypes.DogHouse, ProductionItemTypes.DogFood, dog is null ? null : Cell(dog.foodItem)),
            (InventoryTypes.DogHouse, ProductionItemTypes.DogProductItem, dog?.skillHunting?.produceItems),
            (InventoryTypes.Bike, ProductionItemTypes.LuggageItem, building.bikeFunction?.items),
            (InventoryTypes.Car, ProductionItemTypes.LuggageItem, car?.items),
            (InventoryTypes.Car, ProductionItemTypes.GasItem, car is null ? null : Cell(car.fuel)),
            .. luggage.Select(stacks => (InventoryTypes.ChariotBag, ProductionItemTypes.None, stacks)),
        ];
        return parts.Where(part => part.Stacks is not null)
            .Select(part => new Cells(part.Kind, part.Stacks!, building.buildSrl, part.Part));

        static List<ProtoInventoryItem> Cell(ProtoInventoryItem? stack) => stack is null ? [] : [stack];
    }

    public sealed record Cells(InventoryTypes Kind, List<ProtoInventoryItem> Stacks, long Box = 0, ProductionItemTypes Part = 0);
}
