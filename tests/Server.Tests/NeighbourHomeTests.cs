using System.Globalization;
using Game.ServerCore.pb;
using Zell.GameData;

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

    [Theory]
    [InlineData(true, "_given")]
    [InlineData(false, "_present")]
    public void A_neighbour_says_thanks_once_for_what_he_sees_laid_down_or_finds_later(bool isIn, string words)
    {
        var edda = new TestPlayer(world, "Edda");
        var host = Owners.First(owner => owner.IsOnline == isIn);
        edda.Player.Get<FriendState>().Friends.Add(host.Id);
        host.Get<FriendState>().Friends.Add(edda.Id);
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = host.Id });
        edda.Do.C2SUdpCheckMove(new() { curpos = new Pos() });
        world.Step(5);
        for (var present = 0; present < 2; present++)
            edda.Do.ProtoDelItemRequest(new() { itemSrl = edda.Give(Shotgun, 1), inventoryType = (int)InventoryTypes.CharacterPocket });

        Assert.Equal(isIn ? 1 : 0, CountThanks(3));
        Assert.Equal(isIn ? 0 : 1, CountThanks(90));

        int CountThanks(int seconds)
        {
            edda.Map.Forget();
            world.Step(seconds);
            var heard = edda.Map.TakeAll().ToList();
            return heard.OfType<S2CChatAroundMessage>().Select(static line => line.content!.content)
                .Concat(heard.OfType<ProtoSendFriendMessageResponse>().Select(static line => line.content))
                .Count(line => line == world.Server.Text($"txt_neighbour_{host.Id}{words}"));
        }
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    float Worth(ProtoInventoryItem item) => world.Server.Tables.CSVItemAll.Find(row => row.iItemID == item.itemId)!.fItemValue;
}
