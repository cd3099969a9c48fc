using System.Globalization;
using Game.ServerCore.pb;

namespace Server.Tests;

public sealed class NeighbourHomeTests : IDisposable
{
    const int Place = 411, Shotgun = 2110;

    readonly ServerWorld world = ServerWorld.WithContent();

    public NeighbourHomeTests() => world.Server.Feature<Neighbours>().MoveIn();

    IEnumerable<Player> Owners => world.Server.Feature<Neighbours>().All;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Every_guard_finds_room_and_the_best_thing_waits_for_raiders_behind_a_lock()
    {
        var raider = new TestPlayer(world, "Edda");
        raider.Player.Get<RoleState>().Level = 13;
        foreach (var owner in Owners)
        {
            raider.Player.Get<RaidState>().Offers = new() { [Place] = new() { OwnerId = owner.Id, Until = long.MaxValue } };
            raider.Do.GetRobberyPlyaerRequest(new());
            var offer = raider.Map.Take<GetRobberyPlyaerResponse>().robberyPlyaers.Single(info => info.mapId == Place);
            var buildings = offer.robberyPlyaerHomeBuilding!.homeBuildings;
            Assert.Equal(owner.Id, offer.otherPlayerId);

            var home = Neighbour.Find(owner.Id)!.Home;
            Assert.All($"{home.Guards}:{home.Boxes}".Split(':').Select(pair => pair.Split(';')), pair =>
                Assert.Equal($"{pair[1]} of {pair[0]}", $"{buildings.Count(building => Text(building.buildId) == pair[0])} of {pair[0]}"));

            var dearest = buildings.MaxBy(building => building.deptFunction?.inventory.Select(Worth).DefaultIfEmpty().Max() ?? 0)!;
            Assert.True(world.Server.Tables.CSVHomeBuildModel.Find(row => row.iBuildID == dearest.buildId)!.iUnlockerID > 0, owner.Name);
        }
    }

    [Fact]
    public void A_home_that_was_built_otherwise_is_altered_and_keeps_what_lies_in_it()
    {
        var home = Owners.First().Get<HomeState>();
        var places = Places();
        home.Buildings.RemoveAll(building => building.dogHouseFucntion is not null);
        home.Buildings.ForEach(building => building.buildPos++);
        home.Buildings.Add(new()
        {
            buildSrl = 1,
            buildId = home.Buildings.Find(building => building.deptFunction is not null)!.buildId,
            deptFunction = new() { inventory = { new ProtoInventoryItem { itemSrl = 1, itemId = Shotgun, itemCount = 1 } } },
        });

        world.Server.Feature<Neighbours>().MoveIn();
        Assert.Equal(places, Places());
        Assert.Single(home.Buildings.SelectMany(building => building.deptFunction?.inventory ?? []), item => item.itemId == Shotgun);

        List<(int, int)> Places() => home.Buildings.ConvertAll(building => (building.buildId, building.buildPos));
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    float Worth(ProtoInventoryItem item) => world.Server.Tables.CSVItemAll.Find(row => row.iItemID == item.itemId)!.fItemValue;
}
