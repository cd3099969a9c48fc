using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;

namespace Stage.Tests;

public class SpoilsTests
{
    const int Visits = 60;
    const int FirstAidKit = 3110;
    const int StrandedFerry = 201;

    /// <summary>So many cells are left on average to somebody who takes all that lies in the boxes and pockets of a place.</summary>
    const double Free = 0.5;

    /// <summary>
    /// What he has with him: a second weapon, tools, bandages, a kit, a drink and a meal, and the materials of which everybody always has some.
    /// </summary>
    static readonly int[] outfit =
        [2025, 2000, 2005, 3045, FirstAidKit, 3025, 3015, 1000, 1005, 1010, 1020, 1035, 1045, 1115, 1120, 1125];

    [GameTheory]
    [InlineData(105, 5, 2805)]
    [InlineData(StrandedFerry, 5, 2805)]
    [InlineData(104, 8, 2810)]
    [InlineData(301, 8, 2810)]
    [InlineData(106, 9, 2810)]
    [InlineData(108, 13, 2815)]
    public void Whoever_takes_all_that_a_long_place_gives_still_has_room_at_its_end(int map, int level, int bag) =>
        Assert.InRange(TakeAll(map, level, bag).Average(static bags => bags.Pocket.FreeSlots + bags.ExtraBag.FreeSlots), Free, 99);

    [GameTheory]
    [InlineData(StrandedFerry, 5, 2805, 3)]
    [InlineData(StrandedFerry, 8, 2805, 3)]
    [InlineData(104, 8, 2810, 5.5)]
    [InlineData(108, 13, 2815, 14)]
    public void No_place_gives_so_many_first_aid_kits_that_nobody_makes_any(int map, int level, int bag, double most) =>
        Assert.InRange(TakeAll(map, level, bag).Average(static bags => bags.CountOf(FirstAidKit) - 1), 1, most);

    /// <summary>The bags of somebody after each of some visits to a place.</summary>
    static IEnumerable<Bags> TakeAll(int map, int level, int bag)
    {
        using var game = new GameDriver();
        game.Enter();
        var server = game.Server;
        var player = game.Player;
        var own = player.Get<Belongings>();
        own.Worn[WornAt.ExtraBag] = new() { itemId = bag, itemCount = 1 };
        for (var visit = 0; visit < Visits; visit++)
        {
            own.Pocket.Clear();
            own.ExtraBag.Clear();
            player.Get<RoleState>().Level = level;
            player.Get<FieldState>().Maps.Clear();
            player.Get<FieldState>().LastVisited = 0;
            var bags = new Bags(server, player);
            Array.ForEach(outfit, id => bags.Give(id, 1));
            foreach (var unit in Field.On(server, player, map)!.Enter(false).mapRes.Where(static unit => !unit.isDone).ToList())
            {
                var field = Field.On(server, player, map)!;
                if (unit.resType == UnitKind.Monster)
                {
                    var blow = new UnitDamage(server, player, field);
                    blow.Strike(field.Find(unit.resId)!, int.MaxValue, []);
                    blow.Tell();
                }

                if (unit.resType is UnitKind.Monster or UnitKind.Chest)
                    field.Find(unit.resId)!.items.ForEach(item => bags.Give(item.itemId, item.itemCount));
            }

            yield return bags;
        }
    }
}
