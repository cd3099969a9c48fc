using System.Collections.Immutable;

namespace Server;

/// <summary>The neighbours' two clans, and what neighbours do in any clan, by the rules that hold for everybody.</summary>
sealed class NeighbourClans : ClanFeature
{
    const int AcceptAfter = 5 * Second;
    const int ApplyEvery = 180;
    const int SmallClan = 5;
    const int GivenInADay = 100;
    const int FirstStock = 60;
    const long FirstStranger = 90_001;

    static readonly ImmutableArray<int> helpAfter = [120 * Second, 600 * Second];
    static readonly ImmutableArray<(string Name, int Level, int Earned, int Best)> founded =
        [("Lamps", 2, 3000, 640), ("Keels", 1, 2000, 780)];

    Clans Clans => Server.Feature<Clans>();

    Neighbours Neighbours => Server.Feature<Neighbours>();

    protected internal override void OnSecond()
    {
        if (!Neighbours.AreAwake)
            return;

        foreach (var clan in All)
        {
            var here = MembersOf(clan).Where(player => player is { IsNeighbour: true, IsOnline: true }).ToList();
            if (here.Find(clan.IsRunBy) is { } officer)
            {
                Accept(officer, clan);
                if (clan.IsLasting)
                    Improve(officer, clan);
            }

            if (clan.Members.Count < SmallClan && MembersOf(clan).Any(player => player.IsPlaying))
                Attract(clan);
            foreach (var wish in clan.Wishes.Where(wish => !wish.IsFilled && Neighbour.Find(wish.Owner) is null).ToList())
                Help(here, clan, wish);
            foreach (var neighbour in here.Where(neighbour => !DayOf(neighbour).HasWished))
                DoRounds(neighbour, clan);
        }
    }

    protected override void Listen()
    {
        On<NeighboursMovedIn>(_ =>
        {
            foreach (var (name, level, earned, best) in founded.Where(clan => !All.Exists(other => other.Name == clan.Name)))
                Found(name, level, earned, best);
        });

        // clans:NAME:COUNT makes so many numbered clans, each led by a stranger.
        OnWord("clans", (player, words) =>
        {
            for (var number = 1; number <= words.Int(1); number++)
            {
                var leader = Server.Players.Create(FirstStranger + Server.Get<ClanRegister>().LastId, "");
                var role = leader.Get<RoleState>();
                var model = player.Get<RoleState>();
                role.Name = $"{leader.Id}";
                role.Type = model.Type;
                role.Country = model.Country;
                Clans.Add(leader, $"{words[0]}{number}", words[0]);
            }
        });
    }

    void Found(string name, int level, int earned, int best)
    {
        Clan? clan = null;
        foreach (var neighbour in Neighbour.All.Where(neighbour => neighbour.Clan == name).OrderBy(neighbour => neighbour.Rank))
        {
            if (Server.Players.Find(neighbour.Id) is not { } player || Of(player) is not null)
                continue;

            if (clan is null)
                clan = Clans.Add(player, name, Server.Text($"txt_server_clan_notice_{name}"));
            else
                Clans.Admit(player, clan, neighbour.Rank);
            clan.Members[^1].Joined -= Day;
        }
        if (clan is null)
            return;

        clan.IsLasting = true;
        clan.Earned = earned;
        clan.BestSeconds = best;
        foreach (var building in clan.Buildings.Values)
            building.Level = level;
        foreach (var (itemId, _) in ClanHouses.Costs(RowOf(clan, ClanBuilding.CommandPost).sRepairItems))
            clan.Depot[itemId] = FirstStock;
    }

    void Accept(Player officer, Clan clan)
    {
        foreach (var (id, _) in clan.Applicants.Where(entry => entry.Value + AcceptAfter <= Now).ToList())
            Clans.Decide(officer, clan, id, accepts: true);
    }

    /// <summary>Raises the lowest building as soon as the depot can also mend all four afterwards, so that the weir can be held again.</summary>
    void Improve(Player officer, Clan clan)
    {
        var lowest = clan.Buildings.MinBy(static entry => entry.Value.Level).Key;
        var price = Goods.Sum(clan.Buildings.Keys.Select(function => RowOf(clan, function).sRepairItems)
            .Append(RowOf(clan, lowest).sUpgradeItems).SelectMany(ClanHouses.Costs));
        if (price.TrueForAll(cost => clan.Depot.GetValueOrDefault(cost.itemId) >= cost.itemCount))
            Server.Feature<ClanHouses>().Raise(officer, clan, lowest);
    }

    void Attract(Clan clan)
    {
        if (Neighbours.IsDue($"apply {clan.Id}", ApplyEvery)
            && Neighbours.Online.FirstOrDefault(player => Of(player) is null && !clan.AskedBy.Contains(player.Id)) is { } applicant)
        {
            clan.AskedBy.Add(applicant.Id);
            Clans.Apply(applicant, clan.Id);
        }
    }

    /// <summary>Those who have asked for the same have none to spare.</summary>
    void Help(List<Player> here, Clan clan, ClanWish wish)
    {
        if (wish.Helpers.Count == helpAfter.Length || Now < wish.Time + helpAfter[wish.Helpers.Count])
            return;

        var half = Math.Min((wish.Wanted + 1) / 2, wish.Wanted - wish.Given);
        if (here.Find(helper => !wish.Helpers.Contains(helper.Id)
            && !clan.Wishes.Exists(own => own.Owner == helper.Id && own.ItemId == wish.ItemId)
            && Server.Feature<ClanGifts>().Give(helper, clan, wish.Owner, half) is null) is { } giver)
            wish.Helpers.Add(giver.Id);
    }

    /// <summary>The day's wish, and the day's gift to the depot. A newcomer catches his breath first.</summary>
    void DoRounds(Player neighbour, Clan clan)
    {
        if (Now - clan.Member(neighbour.Id)!.Joined < Server.Tables.Global("ClanContributeTimeLimit", 60) * Second)
            return;

        var wishes = Server.Tables.CSVClanDonation;
        var houses = Server.Feature<ClanHouses>();
        Server.Feature<ClanGifts>().Wish(neighbour, clan, wishes[(int)((neighbour.Id + Server.Today) % wishes.Count)].iDonationID);
        var room = RoomOf(clan, ClanBuilding.Storehouse);
        var (itemId, lacking) = Goods.Sum(clan.Buildings.Keys.Select(function => RowOf(clan, function))
                .SelectMany(row => ClanHouses.Costs($"{row.sUpgradeItems};{row.sRepairItems}")))
            .Select(cost => (cost.itemId, Lacking: Math.Min(cost.itemCount, room) - clan.Depot.GetValueOrDefault(cost.itemId)))
            .MaxBy(cost => cost.Lacking);
        if (lacking > 0 && houses.WorthOf(itemId) is > 0 and var worth)
            houses.Contribute(neighbour, clan, itemId, Math.Min(lacking, GivenInADay / worth));
    }
}
