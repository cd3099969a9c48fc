using Server;
using Stage.Driving;
using Stage.Scripts;

namespace Stage.Steps;

/// <summary>Tells how full a player's bags are while he plays.</summary>
static class BagSteps
{
    const int Minute = 60;

    /// <summary>
    /// "weigh 5" writes every five minutes of play what lies in the bags, for how many of them a cell was free, and how much food and drink has come
    /// in for each point that was burned.
    /// </summary>
    [Step("weigh")]
    static void Weigh(Play play, Line line)
    {
        var game = play.Game;
        var every = (int)line.Number(0, 5);
        var minute = 0L;
        var roomy = 0;
        game.Stepped += _ =>
        {
            if (!game.IsInGame || game.Player.Get<PlayTime>().Seconds / Minute is var now && now <= minute)
                return;

            minute = now;
            var bags = new Bags(game.Server, game.Player);
            var free = bags.Pocket.FreeSlots + bags.ExtraBag.FreeSlots;
            roomy += free > 0 ? 1 : 0;
            if (minute % every > 0)
                return;

            var stacks = bags.Pocket.Items.Concat(bags.ExtraBag.Items).GroupBy(item => item.itemId)
                .Select(kind => $"{game.Server.Tables.Item(kind.Key)?.sItemName} {string.Join('+', kind.Select(stack => stack.itemCount))}");
            play.Output.WriteLine(TellNourishment(game));
            play.Output.WriteLine($"Minute {minute}: {free} of {free + bags.Pocket.Items.Count + bags.ExtraBag.Items.Count} cells free, "
                + $"so far in {roomy} of {minute} minutes; {string.Join(", ", stacks)}");
        };
    }
    /// <summary>What a player has come by is what he has in stock, and what he has eaten: his needs burn it evenly.</summary>
    static string TellNourishment(GameDriver game)
    {
        var server = game.Server;
        var player = game.Player;
        var role = server.Tables.CSVCharacter.First(row => row.iRoleType == player.Get<RoleState>().Type);
        var own = player.Get<Belongings>();
        var stock = own.Pocket.Concat(own.ExtraBag).Concat(own.Belt)
            .Concat(player.Get<HomeState>().Buildings.SelectMany(static building => building.deptFunction?.inventory ?? []))
            .Select(stack => (stack.itemCount, Gives: server.Tables.Supply(stack.itemId))).Where(static stack => stack.Gives is not null).ToList();
        var seconds = player.Get<PlayTime>().Seconds;
        var vitals = player.Get<VitalState>();
        var food = stock.Sum(static stack => stack.itemCount * stack.Gives!.iAddHunger) + vitals.Hunger - role.iMaxHunger;
        var drink = stock.Sum(static stack => stack.itemCount * stack.Gives!.iAddThirsty) + vitals.Thirst - role.iMaxThirsty;
        var hunger = seconds / role.iReduceHungerSec;
        var thirst = seconds / role.iReduceThirstySec;
        return $"Level {player.Get<RoleState>().Level}, minute {seconds / Minute}: food {food + hunger} for {hunger}, drink {drink + thirst} for {thirst}";
    }
}
