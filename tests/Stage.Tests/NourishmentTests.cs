/*
 * Estimates how much of a day's food and drink a player could live on from the drops of night
 * monsters. For every night row within the given warmth it multiplies the monster counts by the
 * average nourishment each kind carries, turns the sum into a share of the day, and fails if any
 * night exceeds Most. The averages come from random draws made for the player at the given level.
 */
using Server;
using Stage.Driving;

namespace Stage.Tests;

public class NourishmentTests
{
    const int Draws = 300;

    /// <summary>The row with the minutes from one night to the next.</summary>
    const int DayOfSun = 9;

    /// <summary>Whoever gets more of what he needs from those who come by night never fishes or cooks.</summary>
    const float Most = 0.6f;

    [GameTheory]
    [InlineData(1, 119)]
    [InlineData(10, 99999)]
    public void Those_who_come_by_night_feed_their_host_only_in_part(int level, int warmestHome)
    {
        using var game = new GameDriver();
        game.Enter();
        var server = game.Server;
        var player = game.Player;
        player.Get<RoleState>().Level = level;
        var role = server.Tables.CSVCharacter.First(row => row.iRoleType == player.Get<RoleState>().Type);
        var day = 60f * int.Parse(server.Tables.CSVZombieWaveParam.First(row => row.iZombieWaveParamID == DayOfSun).sParamVal);
        var known = new Dictionary<int, (float Food, float Drink)>();
        // Points times seconds per point, divided by the day's seconds, give the share: 100 points
        // at 6 seconds in a day of 1200 seconds are 0.5, which passes.
        var plentiful = server.Tables.CSVZombieWaveConfig.Where(night => night.iLuxuryMax <= warmestHome).Select(night =>
        {
            // Each part is a kind and its count, so "12#3;15#1" means three of kind 12 and one of
            // kind 15.
            var guests = night.sMonsters.Split(';').Select(static part => part.Split('#').Select(int.Parse).ToArray()).ToList();
            var food = guests.Sum(kind => kind[1] * CarriedBy(kind[0]).Food);
            var drink = guests.Sum(kind => kind[1] * CarriedBy(kind[0]).Drink);
            return (night.iConfigID, Food: food * role.iReduceHungerSec / day, Drink: drink * role.iReduceThirstySec / day);
        }).Where(static night => night.Food > Most || night.Drink > Most).ToList();
        Assert.Empty(plentiful);

        (float Food, float Drink) CarriedBy(int kind)
        {
            // A kind is drawn for once and its average reused, so all nights are judged by the
            // same figures.
            if (known.TryGetValue(kind, out var carried))
                return carried;

            var pockets = server.Tables.Monster(kind)!.iListDropId;
            var found = Enumerable.Range(0, Draws).SelectMany(_ => server.Draw(pockets, player))
                .Select(item => (item.itemCount, Gives: server.Tables.Supply(item.itemId))).Where(static item => item.Gives is not null).ToList();
            // Draws without any supply still count in the divisor, so this is the mean per monster
            // and not per find.
            return known[kind] = (found.Sum(static item => item.itemCount * item.Gives!.iAddHunger) / (float)Draws,
                found.Sum(static item => item.itemCount * item.Gives!.iAddThirsty) / (float)Draws);
        }
    }
}
