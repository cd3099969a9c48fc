using System.Collections.Immutable;
using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets players find each other, become friends and part again.</summary>
public sealed class Friendships : Feature
{
    const int MostApplications = 20;
    const int MostFound = 10;

    /// <summary>From this level on a player has the village's signs, and among them that of his friends.</summary>
    const int VillageLevel = 4;
    const int Recommended = 4;
    const int Agreed = 1;
    const int Refused = 2;

    /// <summary>Milliseconds for which others speak to whoever comes home for the first time.</summary>
    const long Welcome = 20_000;

    /// <summary>By this number the diary asks for a look at one's friends.</summary>
    const int FriendsPanel = 99996;

    /// <summary>
    /// What two players need to visit each other, to talk, to go somewhere together, to join each other's clan, and to have what its fights bring.
    /// What finds no room in his bags comes to the first of them.
    /// </summary>
    static readonly ImmutableArray<int> forTwo =
    [
        KnownIds.HomeBuildModel.Postbox, KnownIds.HomeBuildModel.SignalMast, KnownIds.HomeBuildModel.Transmitter, KnownIds.HomeBuildModel.Radio,
        KnownIds.HomeBuildModel.CouncilTable,
    ];

    /// <summary>The driftwood for the floor that these stand on: nobody has to carry them out to look for it.</summary>
    const int Boards = 6;

    /// <summary>Those of whom their friends know that the late are calling on them.</summary>
    readonly HashSet<Player> beset = [];

    int MostFriends => Server.Tables.Global("FriendsLimit", 100);

    public static bool AreFriends(Player one, Player other) => one.Get<FriendState>().Friends.Contains(other.Id);

    /// <summary>They are friends, or one of them would like to be.</summary>
    public static bool KnowEachOther(Player one, Player other) => AreFriends(one, other) || HasAsked(one, other) || HasAsked(other, one);

    /// <summary>Answers whether the application was made. Two that cross make friends.</summary>
    public bool Apply(Player player, Player asked)
    {
        var mayApply = MayApply(player, asked);
        if (mayApply)
            Ask(player, asked);
        return mayApply;
    }

    /// <summary>Answers an application, which is over either way. False when there is none, or no room for another friend.</summary>
    public bool Deal(Player player, Player applicant, bool agrees)
    {
        if (!player.Get<FriendState>().Applicants.Remove(applicant.Id) || (agrees && (IsFull(player) || IsFull(applicant))))
            return false;

        foreach (var (one, other) in ((Player, Player)[])[(player, applicant), (applicant, player)])
        {
            if (agrees)
            {
                one.Get<FriendState>().Friends.Add(other.Id);
                one.Get<FriendState>().Applicants.RemoveAll(id => id == other.Id);
                Show(one, other);
                Server.Raise(new Opened(one, FriendsPanel));
            }

            if (agrees || one == applicant)
                one.Send(new ProtoDealFriendApplicationResponse { name = other.Name, dealType = agrees ? Agreed : Refused });
            else
                one.Tell("txt_server_friend_refused", other.Name);
            if (agrees && one is { IsNeighbour: false, IsPlaying: true } && !other.IsNeighbour)
                Equip(one);

            if (agrees && !one.IsPlaying && !one.IsNeighbour)
                one.Get<FriendState>().NewFriends.Add(other.Name);
        }
        return true;
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var known = player.Get<FriendState>();
        known.KnowsOfMast = false;
        known.Friends.RemoveAll(id => Server.Players.Find(id) is not { } friend || !AreFriends(friend, player));
        var hasPeople = HasPeople(player);
        known.Applicants.RemoveAll(id => Server.Players.Find(id) is not { } applicant || (hasPeople && applicant.IsNeighbour));
        snapshot.friends.friends.AddRange(Players(known.Friends).OrderBy(static friend => friend.IsNeighbour).Select(AsFriend));
        snapshot.friends.applications.AddRange(Players(known.Applicants).Select(AsApplicant));
        var strangers = Server.Players.All
            .Where(other => other != player && !known.Friends.Contains(other.Id) && !known.Applicants.Contains(other.Id))
            .OrderBy(other => other.IsNeighbour).ThenByDescending(other => other.IsOnline).ThenByDescending(other => other.Id);
        snapshot.friends.recommendFriends.AddRange(strangers.Take(Recommended).Select(AsFriend));

        // The list stays until the next entry. Those who part meanwhile find each other there.
        snapshot.friends.recommendFriends.AddRange(Players(known.Friends).Where(friend => !friend.IsNeighbour).Select(AsFriend));
        TellFriends(player);
        TellStrangers(player);
    }

    /// <summary>A player who had friends before the diary asked for them needn't look for them.</summary>
    protected internal override void OnEnteredScene(Player player, S2CEnterScene scene)
    {
        if (player.Get<FriendState>().Friends.Count > 0)
            Server.Raise(new Opened(player, FriendsPanel));
    }

    protected internal override void OnLeft(Player player) => TellFriends(player);

    protected internal override void OnSecond()
    {
        var waves = Server.Feature<Waves>();
        foreach (var host in Server.Players.All.Where(static player => !player.IsNeighbour))
        {
            if (waves.KeepFriendsFrom(host) ? beset.Add(host) : beset.Remove(host))
                TellFriends(host);
        }
    }

    protected override void Listen()
    {
        // The neighbours lay their hats down at home, and their faces tell them apart.
        OnLogic<C2SPlayerLooks>((player, request) => player.Send(new S2CPlayerLooks
        {
            player = Server.Players.Find(request.playerId) switch
            {
                null => null,
                { IsNeighbour: true } neighbour => Accounts.Describe(neighbour),
                var other => Cages.Likeness(other),
            },
        }));
        OnLogic<ProtoSearchFriendsRequest>(Search);
        OnLogic<ProtoAddFriendApplicationRequest>((player, request) =>
        {
            // A player who was asked first hears last that they are friends now.
            var asked = Server.Players.Find(request.playerId);
            var mayApply = asked is not null && MayApply(player, asked);
            player.Send(new ProtoAddFriendApplicationResponse { rlt = mayApply });
            if (mayApply)
                Ask(player, asked!);
        });
        OnLogic<ProtoDealFriendApplicationRequest>((player, request) =>
        {
            if (Server.Players.Find(request.playerId) is not { } applicant || !Deal(player, applicant, request.dealType == Agreed))
                player.Tell("txt_server_friend_no_deal");
        });
        OnLogic<ProtoDeleteFriendRequest>(Part);
        OnWord("friend", (player, words) =>
        {
            if (Server.Players.All.FirstOrDefault(other => other.Name == words[0]) is not { } other || other == player || AreFriends(player, other))
                throw new GmException($"{words[0]} is nobody, or a friend already");

            player.Get<FriendState>().Applicants.Add(other.Id);
            Deal(player, other, agrees: true);
        });
        On<LevelReached>(deed =>
        {
            TellFriends(deed.Player);
            TellStrangers(deed.Player);
        });
        On<LeftMap>(left => SendNeighboursOff(left.Player));
        On<Died>(deed => TakeMastBack(deed.Player));
        On<HomeShown>(shown =>
        {
            TellOfNewFriends(shown.Owner);
            foreach (var other in Server.Players.All.Where(other => other.IsPlaying && Server.Feature<Remarks>().MapOf(other) == WorldEntry.HomeMap))
                Introduce(other);
        });
    }

    ProtoFriend AsFriend(Player player)
    {
        var role = player.Get<RoleState>();
        return new()
        {
            playerId = player.Id,
            name = role.Name,
            level = role.Level,
            role = role.Type,
            contry = role.Country,
            state = player.IsOnline ? 1 : 0,
            isBeset = Server.Feature<Waves>().KeepFriendsFrom(player),
        };
    }

    static ProtoFriendApplication AsApplicant(Player player)
    {
        var role = player.Get<RoleState>();
        return new() { playerId = player.Id, name = role.Name, level = role.Level, role = role.Type, contry = role.Country };
    }

    static ProtoFriendSearch AsFound(Player player)
    {
        var role = player.Get<RoleState>();
        return new() { playerId = player.Id, name = role.Name, level = role.Level, role = role.Type, contry = role.Country };
    }

    static bool HasAsked(Player player, Player asked) => asked.Get<FriendState>().Applicants.Contains(player.Id);

    /// <summary>
    /// Among the player's friends are people. Then neighbours don't wait for his answer: while somebody does, the panel opens before his friends on
    /// those who ask.
    /// </summary>
    bool HasPeople(Player player) => Players(player.Get<FriendState>().Friends).Any(static friend => !friend.IsNeighbour);

    /// <summary>
    /// From now on the panel of whoever has found a friend opens on him. Until he leaves the map the neighbours wait: he may be about to answer them.
    /// </summary>
    void SendNeighboursOff(Player player)
    {
        if (!HasPeople(player))
            return;

        foreach (var neighbour in Players(player.Get<FriendState>().Applicants).Where(static applicant => applicant.IsNeighbour).ToList())
        {
            player.Get<FriendState>().Applicants.Remove(neighbour.Id);
            player.Send(new ProtoFriendApplicationEndResponse { playerId = neighbour.Id });
        }
    }

    bool MayApply(Player player, Player asked) =>
        asked != player && Server.Owns(player, BuildingFunction.Mast) && !AreFriends(player, asked) && !IsFull(player) && !IsFull(asked)
        && !(player.IsNeighbour && HasPeople(asked))
        && (HasAsked(asked, player) || HasAsked(player, asked) || asked.Get<FriendState>().Applicants.Count < MostApplications);

    void Ask(Player player, Player asked)
    {
        if (HasAsked(asked, player))
        {
            Deal(player, asked, agrees: true);
            return;
        }

        if (!HasAsked(player, asked))
        {
            asked.Get<FriendState>().Applicants.Add(player.Id);
            asked.Send(new ProtoFriendApplicationArriveResponse { application = AsApplicant(player) });
            var canAnswer = asked.Get<RoleState>().Level >= VillageLevel || Server.Owns(asked, BuildingFunction.Mast);
            asked.News(canAnswer ? "txt_server_friend_asks" : "txt_server_friend_asks_early", player.Name);
        }

        Server.Raise(new FriendAsked(player, asked));
    }

    bool IsFull(Player player) => player.Get<FriendState>().Friends.Count >= MostFriends;

    IEnumerable<Player> Players(List<long> ids) => ids.Select(Server.Players.Find).OfType<Player>();

    /// <summary>The village likes company: the first friend brings what is lacking for it.</summary>
    void Equip(Player player)
    {
        var known = player.Get<FriendState>();
        if (known.IsEquipped)
            return;

        known.IsEquipped = true;
        var home = player.Get<HomeState>();
        var stock = new Materials(Server, player);
        var items = forTwo.Where(id => !home.Buildings.Exists(building => building.buildId == id) && stock.CountOf(id) == 0)
            .Select(static id => new ProtoBaseItem { itemId = id, itemCount = 1 }).ToList();
        if (items.Count == 0)
            return;

        items.Add(new() { itemId = KnownIds.ItemAll.Driftwood, itemCount = Boards });
        PostOffice.Give(Server, player, Server.Text("txt_server_village_parcel"), items);
        Server.Feature<Remarks>().Say(player, "txt_server_friend_parcel", [Server.NamesOf(items)], isTimeless: true);
    }

    /// <summary>Whoever was away when somebody agreed hears it at home, and has what the village sends where he can put it up.</summary>
    void TellOfNewFriends(Player player)
    {
        var names = player.Get<FriendState>().NewFriends;
        if (names.Count == 0)
            return;

        foreach (var name in names)
            Server.Feature<Remarks>().Say(player, "txt_friend_deal_agree", [name]);
        names.Clear();
        if (HasPeople(player))
            Equip(player);
    }

    /// <summary>Whoever has been here longer finds the player as he is now.</summary>
    void TellStrangers(Player player)
    {
        foreach (var other in Server.Players.All.Where(other => other != player && other is { IsPlaying: true, IsNeighbour: false }))
            other.Send(new S2CStranger { stranger = AsFriend(player) });
    }

    /// <summary>
    /// Whoever isn't alone in the valley gets a mast long before he could make one, so that he finds the others. It never comes by post: he couldn't
    /// build a postbox yet. As long as he carries it about he hears of it again when he comes back to the game.
    /// </summary>
    void Introduce(Player player)
    {
        var known = player.Get<FriendState>();
        if (known.KnowsOfMast || Server.Owns(player, BuildingFunction.Mast) || HasPeople(player))
            return;

        var other = Server.Players.All.Where(other => other != player && !other.IsNeighbour)
            .OrderByDescending(static other => other.IsOnline).ThenByDescending(static other => other.Id).FirstOrDefault();
        var mast = new ProtoBaseItem { itemId = KnownIds.HomeBuildModel.SignalMast, itemCount = 1 };
        var bags = new Bags(Server, player);
        if (other is null || Server.Tables.Item(mast.itemId) is null || !(known.HasMast ? bags.CountOf(mast.itemId) > 0 : bags.HasRoomFor([mast])))
            return;

        if (!known.HasMast)
            PostOffice.Give(Server, player, Server.Text("txt_server_village_parcel"), [mast]);
        known.HasMast = true;
        known.KnowsOfMast = true;
        Server.Feature<Remarks>().Say(player, "txt_server_friend_mast", [other.Name], Welcome, () => !HasPeople(player), isTimeless: true);
    }

    /// <summary>The mast is only lent. A player who dies before he has put it up and found a friend has it again at home.</summary>
    void TakeMastBack(Player player)
    {
        var known = player.Get<FriendState>();
        if (known.HasMast && !Server.Owns(player, BuildingFunction.Mast) && !HasPeople(player)
            && player.Get<DeathState>().Lost.RemoveAll(static thing => thing.itemId == KnownIds.HomeBuildModel.SignalMast) > 0)
        {
            known.HasMast = false;
            known.KnowsOfMast = false;
        }
    }

    void TellFriends(Player player)
    {
        foreach (var friend in Players(player.Get<FriendState>().Friends))
            Show(friend, player);
    }

    /// <summary>Tells a player of a friend, who goes to the end of the list by that. His neighbours follow, so that people stay before them.</summary>
    void Show(Player player, Player friend)
    {
        player.Send(new ProtoUpdateFriendResponse { friend = AsFriend(friend) });
        var followers = friend.IsNeighbour ? [] : Players(player.Get<FriendState>().Friends).Where(static other => other.IsNeighbour);
        foreach (var neighbour in followers)
            player.Send(new ProtoUpdateFriendResponse { friend = AsFriend(neighbour) });
    }

    void Search(Player player, ProtoSearchFriendsRequest request)
    {
        var answer = new ProtoSearchFriendsResponse();
        if (request.name.Trim() is { Length: > 0 } part && Server.Owns(player, BuildingFunction.Mast))
        {
            answer.searchInfos.AddRange(Server.Players.All.Where(other => other.Name.Contains(part, StringComparison.OrdinalIgnoreCase))
                .OrderBy(other => other.Name.Length).ThenBy(other => other.Id).Take(MostFound).Select(AsFound));
        }
        player.Send(answer);
    }

    void Part(Player player, ProtoDeleteFriendRequest request)
    {
        var wasFriend = player.Get<FriendState>().Friends.Remove(request.fId);
        var answer = new ProtoDeleteFriendResponse { suc = wasFriend, playerId = player.Id, fId = request.fId };
        player.Send(answer);
        if (wasFriend && Server.Players.Find(request.fId) is { } friend && friend.Get<FriendState>().Friends.Remove(player.Id))
            friend.Send(answer);
    }
}

/// <summary>A player has asked another to be friends.</summary>
public sealed record FriendAsked(Player Player, Player Asked);
