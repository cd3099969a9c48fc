using Server;
using Stage.Driving;
using Stage.Scripts;

namespace Stage.Steps;

/// <summary>Tells how full a player's bags are while he plays.</summary>
static class BagSteps
{
    const int Minute = 60;

    /// <summary>"weigh 5" writes every five minutes of play what lies in the bags, and for how many of them a cell was free.</summary>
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
            play.Output.WriteLine($"Minute {minute}: {free} of {free + bags.Pocket.Items.Count + bags.ExtraBag.Items.Count} cells free, "
                + $"so far in {roomy} of {minute} minutes; {string.Join(", ", stacks)}");
        };
    }
}
