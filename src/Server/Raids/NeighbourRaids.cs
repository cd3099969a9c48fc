using Game.ServerCore.pb;

namespace Server;

/// <summary>Now and then a neighbour tries the home of a person who is out. That is reckoned, not played.</summary>
sealed class NeighbourRaids : Feature
{
    const int Pause = 3 * 3600;
    const long LeastAbsence = 10 * TimeSpan.MillisecondsPerMinute;
    const int MostLuck = 10;

    // What each guard is worth.
    const int ForTrap = 3;
    const int ForFence = 1;
    const int ForDog = 5;

    /// <summary>For each grade of the weakest wall above boards.</summary>
    const int ForWalls = 5;

    static readonly long[] Thieves = [Neighbour.Reg, Neighbour.Bea];

    /// <summary>When each person was last seen at home, in the server's milliseconds.</summary>
    readonly Dictionary<Player, long> lastAtHome = [];

    protected internal override void OnLeft(Player player) => lastAtHome.Remove(player);

    protected internal override void OnSecond(Player player)
    {
        if (player.Get<LocationState>().Entered == WorldEntry.HomeMap || !lastAtHome.ContainsKey(player))
            lastAtHome[player] = Server.Clock.Now;
        if (Server.Clock.Now - lastAtHome[player] < LeastAbsence
            || player.Get<PlayTime>().Seconds - player.Get<RaidState>().NeighbourCame < Pause
            || !Server.Owns(player, BuildingFunction.RaidLog))
            return;

        if (Server.Feature<Neighbours>().Any(
            other => Thieves.Contains(other.Id) && Server.Feature<RaidOffers>().IsOpen(player, other)) is { } thief)
            Reckon(player, thief);
    }

    /// <summary>"played:3h" lets so much time of play have passed.</summary>
    protected override void Listen() => OnWord("played", (player, words) => player.Get<PlayTime>().Seconds += (long)words.Seconds(0));

    void Reckon(Player owner, Player thief)
    {
        owner.Get<RaidState>().NeighbourCame = owner.Get<PlayTime>().Seconds;
        var record = new PbAttackHomeInfo { isVictory = Defence(owner) >= thief.Get<RoleState>().Level + Server.Dice.Next(MostLuck + 1) };
        var home = new RaidedHome(Server, owner);
        var isCaught = record.isVictory;
        List<ProtoBaseItem> homeless = [];
        if (!isCaught)
        {
            var share = home.Share([]).ConvertAll(stake => stake with { Count = (stake.Count + 1) / 2 });
            var loot = Goods.Sum(share.Select(stake => (stake.Stack.itemId, stake.Count)));
            home.Take(share);

            // What his own boxes don't hold he leaves where it was.
            var left = new RaidedHome(Server, thief).Store(loot);
            homeless = home.Store(left);
            record.drops.AddRange(Goods.Less(loot, left));
            record.isVictory = record.drops.Count == 0;
        }

        Server.Feature<RaidLog>().Close(owner, thief, record, homeless, isRevenge: false, isCaught);
        Server.SaveSoon();
    }

    int Defence(Player owner)
    {
        var buildings = owner.Get<HomeState>().Buildings;
        return ForWalls * new HomePlot(Server.Tables, owner.Get<HomeState>()).WallGrade() + buildings.Sum(building => building switch
        {
            { trapperFunction.state: 0 } => ForTrap,
            { trapFunction.hp: > 0 } => ForFence,
            { dogHouseFucntion.hp: > Kennel.Beaten } => ForDog,
            _ => Server.Tables.Building(building.buildId)?.iFunctionType == (int)BuildingFunction.Mine ? ForTrap : 0,
        });
    }
}
