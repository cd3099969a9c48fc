using System.Collections.Immutable;
using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>What a clan does at the weir, each on a copy of its own: keeping watch, and the defence of its buildings.</summary>
public sealed class ClanActivities : ClanFeature
{
    const int Watch = 1;
    const int Defence = 2;
    const int EarnedByAKill = 2;
    const int MostOfAWatch = 40;
    const int Companions = 2;

    /// <summary>From the end of a defence until its copy closes.</summary>
    const int Farewell = 30 * Second;

    static readonly ImmutableArray<(int Id, int Count)> reward =
        [(ItemAll.TinOfRings, 1), (ItemAll.TruckPapers, 10), (ItemAll.SteelPlate, 3)];

    /// <summary>Those who know that the others defend the weir, and aren't with them.</summary>
    readonly HashSet<Player> called = [];

    public List<WeirDefence> Defences { get; } = [];

    SharedMaps Maps => Server.Feature<SharedMaps>();

    protected internal override void OnSecond()
    {
        for (var index = Defences.Count - 1; index >= 0; index--)
        {
            var defence = Defences[index];
            if (defence.EndTime == 0 && defence.Step())
            {
                Settle(defence);
            }
            else if (defence.EndTime != 0 && Now >= defence.EndTime + Farewell)
            {
                Defences.RemoveAt(index);
                if (defence.IsWon)
                    SendOn(defence);
                Maps.Close(defence.Map, UdpKickoutMsgCode.GuildEvtDone);
            }
        }

        CallMembers();

        // A defence doesn't outlast a restart, but its harm does.
        foreach (var clan in All.Where(clan => !Defences.Exists(defence => defence.Clan == clan)))
            KeepHarm(clan);
    }

    protected internal override void OnLeft(Player player) => called.Remove(player);

    protected override void Listen()
    {
        OnQuestion<ProtoGentesActivityRequest>((player, clan, _) =>
        {
            var answer = new ProtoGentesActivityResponse();
            answer.states.AddRange(Server.Tables.CSVClanActivity.Select(row => new ProtoGentesActivityState
            {
                activityId = row.iActivityID,
                joinMemberNum = Maps.Find(row.iMapId, clan.Id)?.People.Count() ?? 0,
                isRewarded = row.iActivityID == Defence && DayOf(player).WasRewarded,
            }));
            player.Lobby?.Send(answer);
        });
        On<AskingEntry>(Judge);
        On<SharedMapOpened>(opened =>
        {
            if (ActivityOn(opened.Map.Config) == Defence && Find(opened.Map.Owner) is { } clan)
                Defences.Add(new WeirDefence(Server, clan, opened.Map, clan.Buildings.Keys.Select(function => RowOf(clan, function))));
        });
        On<SharedMapEntered>(entry =>
        {
            Welcome(entry.Map);
            if (DefenceOn(entry.Map) is not null && DayOf(entry.Player).WasRewarded)
                Server.Feature<Remarks>().Say(entry.Player, "txt_server_clan_rewarded", []);
        });
        On<SharedMonsterHurt>(Count);
        On<LeftClan>(ShowOut);

        // rout fells the wave that is there.
        OnWord("rout", (player, _) =>
        {
            var map = (DefenceOn(Maps.Of(player)) ?? throw new GmException("defend the weir first")).Map;
            foreach (var monster in map.Monsters.All.Where(static monster => monster.IsUp))
                monster.Fire = new MonsterFire(map.Find(player)!, monster.Health, Now, Now + Second);
        });
    }

    /// <summary>Who plays hears at once that the others defend the weir; who comes into the game or wakes up at home meanwhile, then.</summary>
    void CallMembers()
    {
        foreach (var player in called.Where(player => FindCall(player) is null).ToList())
        {
            called.Remove(player);
            player.Lobby?.Send(new ProtoGentesCallResponse { isOn = false });
        }

        foreach (var player in Defences.SelectMany(defence => MembersOf(defence.Clan)).Where(player => player.IsPlaying).ToList())
        {
            if (FindCall(player) is not { } defence || !called.Add(player))
                continue;

            player.Lobby?.Send(new ProtoGentesCallResponse { isOn = true });
            var key = Maps.Of(player) is null ? "txt_server_clan_called" : "txt_server_clan_called_away";
            Server.Feature<Remarks>().Say(
                player, key, [defence.Map.People.First().Player.Name, defence.MinutesLeft], isTrue: () => FindCall(player) == defence, isUrgent: true);
        }
    }

    /// <summary>The defence at which a member is missing. It calls nobody before the first has arrived, nor once all have gone.</summary>
    WeirDefence? FindCall(Player player) => Defences.Find(defence => defence.EndTime == 0 && defence.Map.People.Any()
        && defence.Map != Maps.Of(player) && defence.Clan.Member(player.Id) is not null);

    static void KeepHarm(Clan clan)
    {
        foreach (var building in clan.Buildings.Values)
        {
            building.Intact = building.IntactInDefence ?? building.Intact;
            building.IntactInDefence = null;
        }
    }

    CSVClanActivity? RowOn(CSVMapConfig map) => Server.Tables.CSVClanActivity.Find(row => row.iMapId == map.iMapID);

    int ActivityOn(CSVMapConfig map) => RowOn(map)?.iActivityID ?? 0;

    bool IsOpen(CSVMapConfig map) => RowOn(map) is not { } row || Server.IsOpen(row);

    WeirDefence? DefenceOn(SharedMap? map) => Defences.Find(defence => defence.Map == map);

    void Judge(AskingEntry asking)
    {
        if (asking.Map.iMapType != SharedMap.OfClan)
            return;

        var clan = Of(asking.Player);
        asking.Owner = clan?.Id ?? 0;
        asking.Refusal = WhyNoEntry(asking.Player, clan, asking.Map);
    }

    string? WhyNoEntry(Player player, Clan? clan, CSVMapConfig map)
    {
        if (clan is null)
            return "txt_server_clan_none";
        if (Maps.Of(player) is not null)
            return "txt_server_clan_leave_first";
        if (!IsOpen(map))
            return "txt_server_map_closed";

        return ActivityOn(map) == Defence ? WhyNoDefence(clan, DefenceOn(Maps.Find(map.iMapID, clan.Id))) : null;
    }

    static string? WhyNoDefence(Clan clan, WeirDefence? running)
    {
        if (running is { EndTime: not 0 })
            return "txt_server_clan_defence_over";
        if (clan.Buildings.Values.Any(building => building.Level == 0))
            return "txt_ClansActivity_BuildNeedLv1";

        var isWhole = clan.Buildings.Values.All(building => building.Intact >= ClanBuilding.Whole);
        return isWhole ? null : "txt_ClansActivity_BuildNeedRepair";
    }

    void Welcome(SharedMap map)
    {
        if (map.Config.iMapType != SharedMap.OfClan || Find(map.Owner) is not { } clan)
            return;

        // A watch has no next copy, on which the fallen would come back: it begins anew with the first who returns.
        if (ActivityOn(map.Config) == Watch && map.People.Count() == 1)
            map.Visitors.RemoveWhere(player => player.IsNeighbour && map.Find(player) is null);
        foreach (var neighbour in MembersOf(clan).Where(player => player is { IsNeighbour: true, IsOnline: true }).Take(Companions))
            map.Bring(neighbour);
        DefenceOn(map)?.Report();
    }

    void ShowOut(LeftClan left)
    {
        foreach (var map in Maps.All.Where(map => map.Config.iMapType == SharedMap.OfClan && map.Owner == left.Clan.Id).ToList())
            map.PutOut(left.Player);
    }

    void Count(SharedMonsterHurt blow)
    {
        if (DefenceOn(blow.Map) is { } defence)
            defence.Damage[blow.Player] = defence.Damage.GetValueOrDefault(blow.Player) + blow.Damage;
        else if (!blow.Monster.IsUp && ActivityOn(blow.Map.Config) == Watch && Find(blow.Map.Owner) is { } clan)
        {
            PayWatch(clan, blow.Monster.Strikers);
            ThankForPeace(blow.Map);
        }
    }

    /// <summary>Tells those who have fought there that the bank is clear, unless the next come so soon that nobody would call it so.</summary>
    void ThankForPeace(SharedMap map)
    {
        const int Minute = 60 * Second, LeastPeace = 5 * Minute;
        var peace = map.Monsters.NextReturn - Now;
        if (map.Monsters.All.Any(static monster => monster.IsUp) || peace < LeastPeace)
            return;

        var fighters = map.Monsters.Fallen.SelectMany(static monster => monster.Strikers).ToHashSet();
        foreach (var person in map.People.Where(person => fighters.Contains(person.Player)))
            Server.Feature<Remarks>().Say(person.Player, "txt_server_clan_bank_clear", [(peace + Minute - 1) / Minute]);
    }

    /// <summary>A monster has fallen, and each member who has struck it earns the same.</summary>
    void PayWatch(Clan clan, IEnumerable<Player> strikers)
    {
        foreach (var player in strikers.Where(player => clan.Member(player.Id) is not null))
        {
            if (Pay(player, clan, Watch, EarnedByAKill, MostOfAWatch) is not (> 0 and var earned))
                continue;

            // Not all of the late who come for an old hand carry one.
            player.AddSilver(1);
            player.Remark("txt_server_clan_watch", earned);
        }
    }

    /// <summary>Answers how much of it the day's limit has left to pay.</summary>
    int Pay(Player player, Clan clan, int activity, int amount, int mostOfADay)
    {
        var fought = DayOf(player).Fought;
        var earned = Math.Clamp(mostOfADay - fought.GetValueOrDefault(activity), 0, amount);
        fought[activity] = fought.GetValueOrDefault(activity) + earned;
        if (earned > 0)
            Earn(player, clan, earned);
        return earned;
    }

    static IEnumerable<Player> DefendersOf(WeirDefence defence) =>
        defence.Map.Visitors.Where(player => defence.Clan.Member(player.Id) is not null);

    /// <summary>Won or lost, the harm stays and the blows are paid for.</summary>
    void Settle(WeirDefence defence)
    {
        var clan = defence.Clan;
        var map = defence.Map;
        var post = RowOf(clan, ClanBuilding.CommandPost);
        KeepHarm(clan);
        var seconds = (int)((Now - map.OpenTime) / Second);
        if (defence.IsWon && (clan.BestSeconds == 0 || seconds < clan.BestSeconds))
            clan.BestSeconds = seconds;
        if (defence.IsWon)
            Server.Feature<Chat>().Spread(Server.Text("txt_server_news_weir", clan.Name, seconds / 60, seconds % 60));
        var shares = defence.DescribeShares();
        var mending = Server.NamesOf(PriceOfMending(clan));
        foreach (var player in DefendersOf(defence))
        {
            var worth = (int)(defence.Damage.GetValueOrDefault(player) * post.fClanMonsterDam2Con);
            var earned = Pay(player, clan, Defence, worth, post.iActicityConMax);
            var wage = Server.Text(
                earned < worth ? "txt_server_clan_earned_all" : "txt_ClanActivity_GetContribution", earned, post.iActicityConMax);

            // A victory has the screen for a moment before anybody reckons.
            if (defence.IsWon)
                Server.Feature<Remarks>().Say(player, "txt_server_clan_held", [wage, shares], isUrgent: true);
            else
                player.Remark("txt_server_clan_overrun", wage);
            if (mending != "")
                Server.Feature<Remarks>().Say(player, "txt_server_clan_mending", [mending], isTimeless: true);
            if (defence.IsWon && !player.IsNeighbour && !DayOf(player).WasRewarded)
                Reward(player);
        }

        defence.Report(Now + Farewell);
        Server.SaveSoon();
    }

    /// <summary>What the depot will have given once all buildings are whole.</summary>
    List<ProtoBaseItem> PriceOfMending(Clan clan) => Goods.Sum(
        from entry in clan.Buildings
        from cost in ClanHouses.Costs(RowOf(clan, entry.Key).sRepairItems)
        select (cost.ItemId, cost.Count * ClanHouses.StepsLeft(entry.Value)));

    /// <summary>Nobody can pick up what five waves have left in the time that remains, so the rest is shared out by post.</summary>
    void SendOn(WeirDefence defence)
    {
        var players = DefendersOf(defence).Where(player => !player.IsNeighbour).ToList();
        var finds = defence.Map.Loot.Finds;
        var title = Server.Text("txt_server_clan_left_title");
        var text = Server.Text("txt_server_clan_left_letter");
        for (var index = 0; index < players.Count; index++)
        {
            // What can't be divided goes to each in turn.
            var share = Goods.Sum(
                finds.Select((item, kind) => (item.itemId, (item.itemCount + (index + kind) % players.Count) / players.Count)));
            if (share.Count > 0)
                PostOffice.Deliver(Server, players[index], title, text, [.. share]);
        }
    }

    void Reward(Player player)
    {
        DayOf(player).WasRewarded = true;
        PostOffice.Deliver(
            Server, player, Server.Text("txt_server_clan_held_title"), Server.Text("txt_server_clan_held_letter"),
            [.. reward.Select(item => new ProtoBaseItem { itemId = item.Id, itemCount = item.Count })]);
    }
}
