using Game.ServerCore.pb;

namespace Server;

/// <summary>A feature that hands out rewards, most of them once in a round.</summary>
abstract class Activity : Feature
{
    protected const int NotYet = 0;
    protected const int Ready = 1;
    protected const int Taken = 2;

    protected static List<ProtoBaseItem> Items(int itemId, int count) => [new() { itemId = itemId, itemCount = count }];

    protected static int StateOf(bool isReached, bool isTaken) => isTaken ? Taken : isReached ? Ready : NotYet;

    protected RoundState ThisRound(Player player)
    {
        var state = player.Get<ActivityState>();
        var number = Round.Of(Server, player).Number;
        if (state.Round is var last && last.Number != number)
            state.Round = new RoundState { Number = number, Coupons = last.HasRebate ? 0 : last.Coupons };
        return state.Round;
    }

    /// <summary>Gives all of a reward that is ready. Else it tells the player why not and answers false.</summary>
    protected bool Give(Player player, int state, List<ProtoBaseItem> items)
    {
        var bags = new Bags(Server, player);
        if (WhyNot(bags, state, items) is { } refusal)
        {
            player.Tell(refusal);
            return false;
        }

        bags.GiveAll(items);
        bags.Tell();
        return true;
    }

    /// <summary>Gives a reward that is noted in a list, unless it stands there.</summary>
    protected bool GiveOnce(Player player, bool isReached, List<int> taken, int id, List<ProtoBaseItem> items)
    {
        if (!Give(player, StateOf(isReached, taken.Contains(id)), items))
            return false;

        taken.Add(id);
        return true;
    }

    static string? WhyNot(Bags bags, int state, List<ProtoBaseItem> items) => state switch
    {
        Ready => bags.WhyPresentsWait(items),
        Taken => "txt_server_taken_already",
        _ => "txt_server_not_yet",
    };
}
