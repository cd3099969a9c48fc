using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Offers players homes to raid, one for each place on the world map, and the home of whoever has raided them.</summary>
sealed class RaidOffers : Feature
{
    public const int RaidMap = 5;

    const long OfferTime = TimeSpan.MillisecondsPerHour;

    /// <summary>The client can't drop a place, so a spent revenge lies in ruins for a year.</summary>
    const long Spent = 365 * TimeSpan.MillisecondsPerDay;

    /// <summary>By how much the client's clock may be ahead.</summary>
    const long Tolerance = 5000;

    /// <summary>The client asks for a free offer every 3 seconds until one comes. What follows so soon is the same question.</summary>
    const long Repeat = 5000;

    long Now => Server.Clock.Now;

    IEnumerable<CSVRobHomeSetting> Places =>
        Server.Tables.CSVRobHomeSetting.Where(row => Server.Tables.Map(row.iMapID)?.sOpenCondition.Contains('1') == false);

    public bool IsOffered(Player player, int mapId) => player.Get<RaidState>().Offers.GetValueOrDefault(mapId) is { IsRaided: false };

    /// <summary>From this level on a player raids and is raided.</summary>
    public bool IsGrown(Player player) => player.Get<RoleState>().Level >= Server.Tables.Global("PlunderhomeOpenLevel", 30);

    /// <summary>Whether a home may be raided by somebody just now.</summary>
    public bool IsOpen(Player owner, Player raider) => owner != raider && IsGrown(owner) && !Server.Feature<Clans>().AreMates(owner, raider)
        && owner.Get<RaidState>().ProtectedUntil <= Now && !Server.Get<OpenRaids>().All.Exists(raid => raid.OwnerId == owner.Id);

    /// <summary>The owner of the home that the player finds at a place. One that may no longer be raided makes way for another.</summary>
    public Player? OwnerAt(Player player, int mapId)
    {
        if (PlaceAt(mapId) is not { } place || player.Get<RaidState>().Offers.GetValueOrDefault(mapId) is not { IsRaided: false } offer)
            return null;

        var owner = Server.Players.Find(offer.OwnerId) is { } found && !Server.Feature<Clans>().AreMates(found, player) ? found : null;
        if (place.iRevenge > 0)
            return Now < offer.Until ? owner : null;

        var elsewhere = player.Get<RaidState>().Offers.Where(other => other.Key != mapId).Select(other => other.Value.OwnerId);
        if (owner is null || !(owner.IsNeighbour ? Victims(player, elsewhere).Contains(owner) : IsVictim(owner, player)))
            owner = Choose(player, place);
        offer.OwnerId = owner?.Id ?? 0;
        return owner;
    }

    public bool IsRevenge(int mapId) => PlaceAt(mapId) is { iRevenge: > 0 };

    public void Ruin(Player player, int mapId)
    {
        var offer = player.Get<RaidState>().Offers[mapId];
        offer.IsRaided = true;
        offer.Until = Now + (IsRevenge(mapId) ? Spent : (PlaceAt(mapId)?.iRefreshCD ?? 0) * 1000L);
    }

    /// <summary>Puts a home on the place of revenge, whatever protects it. Null when there is no such place.</summary>
    public RobberyPlyaerInfo? OfferRevenge(Player player, Player raider, long until)
    {
        if (Places.FirstOrDefault(place => place.iRevenge > 0) is not { } place)
            return null;

        player.Get<RaidState>().Offers[place.iMapID] = new RaidOffer { OwnerId = raider.Id, Until = until };
        return Describe(player, place.iMapID);
    }

    /// <param name="likeness">What the raider is about to walk through; without it, what he would find now.</param>
    public RobberyPlyaerInfo Describe(Player player, int mapId, List<ProtoHomeBuilding>? likeness = null)
    {
        var state = player.Get<RaidState>();
        var serial = 0L;
        var offer = state.Offers[mapId];
        offer.IsTold = true;
        var owner = Server.Players.Find(offer.OwnerId);
        var left = (int)Math.Max(0, (offer.Until - Now) / 1000);
        var role = owner?.Get<RoleState>() ?? new RoleState();
        if (likeness is null && owner is not null && !offer.IsRaided && new RaidedHome(Server, owner) is var home)
            likeness = home.Likeness(home.Share(IsRevenge(mapId) ? RaidLog.Owed(player, owner) : []), () => ++serial);
        var info = new RobberyPlyaerInfo
        {
            mapId = mapId,
            otherPlayerId = offer.OwnerId,
            otherPlayerName = role.Name,
            roleId = role.Type,
            npcNation = role.Country,
            isRobbery = offer.IsRaided,
            cdTime = offer.IsRaided ? left : 0,
            cdMatchTime = left,
            refreshCount = state.Refreshes + 1,
            systemTime = Now,
            robberyPlyaerHomeBuilding = new(),
        };
        info.robberyPlyaerHomeBuilding.homeBuildings.AddRange(likeness ?? []);
        return info;
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        foreach (var offer in player.Get<RaidState>().Offers.Values)
            offer.IsTold = false;
    }

    /// <summary>Whoever becomes somebody's friend or clan mate is left in peace at once, and another home stands on the map.</summary>
    protected internal override void OnSecond()
    {
        foreach (var player in Server.Players.All.Where(static player => player is { IsPlaying: true, IsNeighbour: false }))
        {
            foreach (var (mapId, offer) in player.Get<RaidState>().Offers.Where(static place => place.Value is { IsTold: true, IsRaided: false }))
            {
                var known = offer.OwnerId;
                if (OwnerAt(player, mapId) is { } owner && owner.Id != known)
                    player.Send(new RefreshRobberyResponse { robberyPlyaer = Describe(player, mapId) });
            }
        }
    }

    protected internal override void OnNewDay(Player player)
    {
        player.Get<RaidState>().Refreshes = 0;
        player.Get<RaidState>().Declined.Clear();
    }

    protected override void Listen()
    {
        OnLogic<GetRobberyPlyaerRequest>((player, _) => List(player));
        OnLogic<RefreshRobberyRequest>((player, request) => Refresh(player, request.mapId));

        // raidOffer:MAP[:1[:ID]] puts the player's own home there, whole or in ruins, or somebody else's.
        OnWord("raidOffer", (player, words) =>
        {
            player.Get<RaidState>().Offers[words.Int(0)] =
                new() { OwnerId = words.Int(2, (int)player.Id), Until = Now + OfferTime, IsRaided = words.Int(1, 0) > 0 };
            player.Send(new RefreshRobberyResponse { robberyPlyaer = Describe(player, words.Int(0)) });
        });
    }

    CSVRobHomeSetting? PlaceAt(int mapId) => Places.FirstOrDefault(place => place.iMapID == mapId);

    void List(Player player)
    {
        var answer = new GetRobberyPlyaerResponse();
        foreach (var place in IsGrown(player) ? Places : [])
        {
            if (HasOffer(player, place) || (place.iRevenge == 0 && Renew(player, place)))
                answer.robberyPlyaers.Add(Describe(player, place.iMapID));
        }

        player.Send(answer);
    }

    /// <summary>Whether a home stands at a place, or the ruins of one that the player has raided.</summary>
    bool HasOffer(Player player, CSVRobHomeSetting place)
    {
        if (player.Get<RaidState>().Offers.GetValueOrDefault(place.iMapID) is not { } offer || Now >= offer.Until)
            return false;

        return offer.IsRaided ? place.iRevenge == 0 : place.iRevenge > 0 || OwnerAt(player, place.iMapID) is not null;
    }

    /// <summary>Another home is free once the time is up. Before that it costs more each time, and ruins stay.</summary>
    void Refresh(Player player, int mapId)
    {
        var state = player.Get<RaidState>();
        if (PlaceAt(mapId) is not { } place || !state.Offers.TryGetValue(mapId, out var offer))
        {
            player.Tell("txt_server_no_home_to_raid");
            return;
        }

        var isUp = Now + Tolerance >= offer.Until;
        var prices = Server.Tables.CSVRobHomeRefreshGold;
        var price = isUp ? 0 : prices.Find(row => row.iConfigID == Math.Min(state.Refreshes + 1, prices.Count))?.iCostMoney ?? 0;
        if (!isUp && (!offer.IsTold || Now < offer.FreeAsked + Repeat))
        {
            offer.FreeAsked = Now;
        }
        else if (place.iRevenge > 0 && isUp)
        {
            Ruin(player, mapId);
        }
        else if (!isUp && (offer.IsRaided || place.iRevenge > 0))
        {
            player.Tell("txt_robhome_cant_refresh");
        }
        else if (isUp)
        {
            if (!Renew(player, place))
                Ruin(player, mapId);
            state.Offers[mapId].FreeAsked = Now;
        }
        else if (player.Get<Purse>().Gold < price)
        {
            player.Tell("txt_server_no_gold");
        }
        else if (ChooseNew(player, place) is { } owner)
        {
            player.SpendGold(price);
            state.Refreshes++;
            state.Declined.Add(offer.OwnerId);
            Offer(player, place, owner);
        }
        else
        {
            player.Tell("txt_server_no_other_home");
        }

        player.Send(new RefreshRobberyResponse { robberyPlyaer = Describe(player, mapId) });
    }

    bool Renew(Player player, CSVRobHomeSetting place)
    {
        if (Choose(player, place) is not { } owner)
            return false;

        Offer(player, place, owner);
        return true;
    }

    void Offer(Player player, CSVRobHomeSetting place, Player owner) =>
        player.Get<RaidState>().Offers[place.iMapID] = new RaidOffer { OwnerId = owner.Id, Until = Now + OfferTime };

    /// <summary>Whether a player who is no neighbour may be offered to somebody. Friends are left in peace.</summary>
    bool IsVictim(Player owner, Player raider) => IsOpen(owner, raider) && !Friendships.AreFriends(raider, owner);

    /// <summary>
    /// The neighbours who may be offered to a player, besides those whose homes he is offered already. Friends are among them only when no
    /// stranger is left.
    /// </summary>
    List<Player> Victims(Player player, IEnumerable<long> offered)
    {
        var neighbours = Server.Feature<Neighbours>().All
            .Where(other => !Server.Feature<Clans>().AreMates(other, player) && !offered.Contains(other.Id)).ToList();
        return neighbours.FindAll(other => !Friendships.AreFriends(player, other)) is [_, ..] strangers ? strangers : neighbours;
    }

    /// <summary>A home that the player hasn't seen today, if there is one; else any.</summary>
    Player? Choose(Player player, CSVRobHomeSetting place) =>
        ChooseNew(player, place) ?? Any(Victims(player, Offered(player))) ?? Any(Victims(player, [])) ?? Any(Players(player));

    /// <summary>A home that is neither on offer nor was declined today, nor protected. One of the place's kind comes first.</summary>
    Player? ChooseNew(Player player, CSVRobHomeSetting place)
    {
        var known = Offered(player).Concat(player.Get<RaidState>().Declined).ToHashSet();
        var neighbours = Victims(player, []).FindAll(other => !known.Contains(other.Id) && other.Get<RaidState>().ProtectedUntil <= Now);
        var fitting = place.iTurePlayer > 0
            ? Players(player).FindAll(other => !known.Contains(other.Id))
            : neighbours.FindAll(other => Neighbour.Find(other.Id)!.Home.Grade == 0 == (place.iMapID == MapConfig.Hut));
        return Any(fitting) ?? Any(neighbours);
    }

    static IEnumerable<long> Offered(Player player) => player.Get<RaidState>().Offers.Values.Select(offer => offer.OwnerId);

    /// <summary>The homes of people that may be offered to a player.</summary>
    List<Player> Players(Player player) =>
        [.. Server.Players.All.Where(other => !other.IsNeighbour && IsVictim(other, player) && other.Get<HomeState>().Buildings.Count > 0)];

    Player? Any(List<Player> owners) => owners.Count > 0 ? owners[Server.Dice.Next(owners.Count)] : null;
}
