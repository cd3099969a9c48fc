using Game.ServerCore.pb;

namespace Server;

/// <summary>
/// Lets players raid a likeness of somebody's home. On entering, a share leaves the owner's boxes for the raid's; however the raid ends,
/// what the raider hasn't carried off goes back.
/// </summary>
sealed class Raids : Feature
{
    const int ForfeitedStacks = 3;
    const long Longest = 30 * TimeSpan.MillisecondsPerMinute;

    List<Raid> UnderWay => Server.Get<OpenRaids>().All;

    /// <summary>The raid in which a player stands; null when he is anywhere else.</summary>
    public Raid? Of(Player player) => UnderWay.Find(raid => raid.RaiderId == player.Id && raid.MapId == player.Get<LocationState>().Entered);

    /// <summary>What lies in a building, if it has no lock or the player has picked it. Things only come out of it.</summary>
    public Container? Open(Player player, long serial)
    {
        if (!player.IsUp() || Of(player) is not { } raid || raid.Find(serial) is not { } building
            || IsLocked(raid, building) || building.Loot() is not { } loot)
            return null;

        return new Container(Server.Tables, loot, loot.Count, player.Get<Belongings>().NewSerial, Tell) { Takes = _ => false };

        void Tell(IReadOnlyList<ProtoInventoryItem> items)
        {
            var answer = new NpcPlayerHomeItemUpdateResponse { buildSrl = serial };
            answer.changeItems.AddRange(items);
            player.Send(answer);
            Server.SaveSoon();
        }
    }

    /// <summary>Only boxes have locks, and not all of them.</summary>
    public bool IsLocked(Raid raid, ProtoHomeBuilding building) =>
        building.deptFunction is not null && !raid.Opened.Contains(building.buildSrl)
        && Server.Tables.Building(building.buildId) is { iUnlockerID: > 0 };

    /// <summary>
    /// A raider who dies gives the loot back, also from his vehicles, papers and purse, and leaves his least valuable stacks to the owner.
    /// Answers all that he loses; null for somebody who died elsewhere.
    /// </summary>
    public List<ProtoBaseItem>? Forfeit(Player player)
    {
        if (Of(player) is not { } raid)
            return null;

        var found = TakeBack(player, raid);
        var bags = new Bags(Server, player);
        var least = CarriedIn(bags).SelectMany(bag => bag.Items).OrderBy(Server.Worth).Take(ForfeitedStacks).ToList();
        least.ForEach(stack => bags.HolderOf(stack)!.Remove(stack));
        bags.Tell();
        Settle(raid, found, Goods.Of(least));
        return Goods.Sum(found.Concat(Goods.Of(least)).Select(item => (item.itemId, item.itemCount)));
    }

    /// <summary>A raider who is down doesn't get away by hanging up.</summary>
    protected internal override void OnLeft(Player player)
    {
        if (Of(player) is not null)
            Deaths.Die(Server, player);
        if (Of(player) is { } raid)
            BreakOff(player, raid);
    }

    /// <summary>Ends the raids that were open when the server stopped, before anybody can come back.</summary>
    protected internal override void OnStep()
    {
        if (UnderWay.Count > 0 && UnderWay.Find(raid => Server.Players.Find(raid.RaiderId) is not { IsPlaying: true }) is { } open)
            BreakOff(Server.Players.Find(open.RaiderId), open);
    }

    protected internal override void OnSecond()
    {
        foreach (var raid in UnderWay.ToArray())
        {
            if (Server.Players.Find(raid.RaiderId) is not { } raider || Of(raider) != raid)
                Settle(raid);
            else if (Server.Clock.Now >= raid.End && raider.IsUp())
                SendAway(raider, raid);
        }
    }

    protected override void Listen()
    {
        OnLogic<EnterRobberyPlyaerRequest>((player, request) => Enter(player, request.mapId));

        // We know by ourselves what a raider uses up.
        OnLogic<RobberyPlyaerHomeUploadItemRequest>((_, _) => { });
    }

    static List<ProtoBaseItem> Left(Raid raid) => Goods.Of(raid.Buildings.SelectMany(building => building.Loot() ?? []));

    static List<ProtoBaseItem> Taken(Raid raid) => Goods.Less(raid.Share, Left(raid));

    static Container[] CarriedIn(Bags bags) => [bags.Pocket, bags.ExtraBag, bags.Belt];

    /// <summary>Takes the loot from a raider, also from his vehicles, papers and purse. Answers what he still had.</summary>
    List<ProtoBaseItem> TakeBack(Player player, Raid raid)
    {
        var bags = new Bags(Server, player);
        var carried = CarriedIn(bags);
        Container?[] luggage = [Vehicle.InField(Server, player)?.Luggage(), Mounts.LuggageAlong(Server, player)];
        var found = Goods.Sum(Taken(raid).SelectMany(item => carried.Concat(luggage.OfType<Container>()).Select(bag =>
        {
            var count = Math.Min(item.itemCount, bag.CountOf(item.itemId));
            bag.Take(item.itemId, count);
            item.itemCount -= count;
            return (item.itemId, count);
        })));
        found.AddRange(Taken(raid).Where(item => Papers.Spend(player, (item.itemId, item.itemCount))
            || (bags.IsMoney(item.itemId) && bags.Take(item.itemId, item.itemCount))));
        bags.Tell();
        Array.ForEach(luggage, box => box?.Tell());
        return found;
    }

    /// <summary>Whoever leaves the game in the middle of a raid keeps what he has, unless somebody is after him: then he drops it and runs.</summary>
    void BreakOff(Player? raider, Raid raid) =>
        Settle(raid, raider?.Get<LocationState>() is { Stand: not null } ? TakeBack(raider, raid) : null);

    void Enter(Player player, int mapId)
    {
        var place = player.Get<LocationState>();
        var offers = Server.Feature<RaidOffers>();
        if (place.Map != mapId || place.Entered != 0 || place.IsWalking(Server.Clock.Now) || !player.IsUp())
        {
            player.Tell("txt_server_not_arrived");
            return;
        }

        if (!offers.IsGrown(player) || offers.OwnerAt(player, mapId) is not { } owner)
        {
            player.Tell("txt_server_no_home_to_raid");
            return;
        }

        var home = new RaidedHome(Server, owner);
        var isRevenge = offers.IsRevenge(mapId);
        var share = home.Share(isRevenge ? RaidLog.Owed(player, owner) : []);
        var raid = new Raid
        {
            RaiderId = player.Id,
            OwnerId = owner.Id,
            MapId = mapId,
            End = Server.Clock.Now + Longest,
            IsRevenge = isRevenge,
            Buildings = home.Likeness(share, player.Get<Belongings>().NewSerial),
        };
        raid.Share = Left(raid);
        home.Take(share);
        UnderWay.Add(raid);
        place.Entered = mapId;
        place.Stand = null;
        player.Get<RaidState>().ProtectedUntil = 0;
        if (isRevenge)
            RaidLog.Avenge(player, owner);

        // The client builds the home from the offer.
        player.Send(new RefreshRobberyResponse { robberyPlyaer = offers.Describe(player, mapId, raid.Buildings) });
        player.Send(new EnterRobberyPlyaerResponse { mapId = mapId });
        offers.Ruin(player, mapId);
        var isTooHurt = player.Get<VitalState>().Health <= Defences.WorstTrap(Server, player, raid.Buildings);
        Server.Feature<Remarks>().Say(
            player, isTooHurt ? "txt_server_raid_begins_hurt" : "txt_server_raid_begins", [owner.Name], isUrgent: true);
        owner.Remark("txt_server_raid_on_you", player.Name);
        Server.Raise(new Raided(player));
        Server.SaveSoon();
    }

    void SendAway(Player raider, Raid raid)
    {
        Settle(raid);
        raider.Get<LocationState>().Entered = 0;
        raider.Send(new ProtoMapMoveResponse { mapState = raider.Get<LocationState>().Describe(Server.Clock.Now) });
        raider.Tell("txt_server_raid_too_long");
    }

    /// <param name="raid">What is over.</param>
    /// <param name="found">The loot that was found on a raider who died, or that he has dropped; null for one who got away with it.</param>
    /// <param name="forfeit">What he lost of his own; null for one who lives.</param>
    void Settle(Raid raid, List<ProtoBaseItem>? found = null, List<ProtoBaseItem>? forfeit = null)
    {
        UnderWay.Remove(raid);
        Server.SaveSoon();
        if (Server.Players.Find(raid.OwnerId) is not { } owner)
            return;

        var lost = Goods.Less(Taken(raid), found ?? []);
        var record = new PbAttackHomeInfo { isVictory = found is not null || lost.Count == 0 };
        record.drops.AddRange(lost);
        record.otherPlayerdrops.AddRange(forfeit ?? []);
        var home = new RaidedHome(Server, owner);
        var homeless = Goods.Sum(home.Return(raid.Buildings).Concat(home.Store([.. found ?? [], .. forfeit ?? []]))
            .Select(item => (item.itemId, item.itemCount)));
        Server.Feature<RaidLog>().Close(
            owner, Server.Players.Find(raid.RaiderId), record, homeless, raid.IsRevenge, isCaught: forfeit is not null);
    }
}
