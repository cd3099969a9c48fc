using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets friends visit each other's homes, and leave notes on the boards there.</summary>
public sealed class NoticeBoards : Feature
{
    const int LongestNote = 35;
    const int MostNotes = 30;

    /// <summary>A game that has its link back asks within this time for the home in which it had stood.</summary>
    const int Return = 10 * Second;

    /// <summary>When those came back whose links had broken.</summary>
    readonly Dictionary<Player, long> returns = [];

    /// <summary>Null when the home has no board.</summary>
    public static ProtoHomeBuilding? BoardOf(Player owner) =>
        owner.Get<HomeState>().Buildings.Find(building => building.messageBoardFunction is not null);

    /// <summary>Shows a friend's home to who stands on the world map: its buildings, and nothing of what is kept in them.</summary>
    public void Visit(Player player, long friendId)
    {
        var place = player.Get<LocationState>();
        if (Server.Players.Find(friendId) is not { } friend || !Friendships.AreFriends(player, friend))
        {
            player.Tell("txt_server_not_friends");
            return;
        }
        if (place.Entered != 0 || place.IsWalking(Server.Clock.Now))
        {
            player.Tell(place.Entered != 0 ? "txt_friend_can_not_visit" : "txt_server_visit_on_the_way");
            return;
        }

        // A guest who had lost his link still stands in the home. So does his host, perhaps, who has yet to get his own link back.
        var waves = Server.Feature<Waves>();
        var hasBeenThere = returns.Remove(player, out var time) && Server.Clock.Now < time + Return;
        if (!hasBeenThere && waves.KeepFriendsFrom(friend))
        {
            waves.TurnAway(player, friend);
            return;
        }

        var company = Server.Feature<HomeCompany>();
        ShowHome(player, friend);
        company.Expect(player, friend, hasBeenThere);
        if (hasBeenThere)
            return;

        if (friend.IsPlaying && !company.IsAtHome(friend))
            friend.Remark("txt_server_visitor_alone", player.Name);
        else if (!friend.IsPlaying && !friend.IsNeighbour)
            friend.Get<FriendState>().Callers.Add(player.Name);
    }

    /// <summary>The first time it leads a player there; later it shows him what has changed.</summary>
    public void ShowHome(Player player, Player friend)
    {
        var answer = new ProtoPlayerHomeLandResponse
        {
            playerId = friend.Id,
            mapRes = Field.On(Server, friend, WorldEntry.HomeMap)!.Show(),
            blackmarketeer = Server.Feature<BlackMarket>().SeenAt(friend),
            sunAhead = Waves.SunOf(friend),
        };
        answer.homeBuildings.AddRange(friend.Get<HomeState>().Buildings
            .Where(building => !Mounts.Rides(Server, friend, building)).Select(building => Outside(friend, building)));
        player.Send(answer);
        Construction.TellCleared(player, friend);
    }

    /// <summary>Pins a note to one's own board or a friend's. Answers the key of a refusal, or null.</summary>
    public string? Pin(Player player, Player owner, string typed)
    {
        if (owner != player && !Friendships.AreFriends(player, owner))
            return "txt_server_not_friends";
        if (BoardOf(owner) is not { messageBoardFunction.messages: var notes } board)
            return "txt_server_no_board";
        if (Server.Clean(typed, LongestNote) is not { Length: > 0 } text)
            return "txt_clan_input_empty";

        var role = player.Get<RoleState>();
        notes.Add(new ProtoLeaveMessage
        {
            id = ++owner.Get<FriendState>().LastNote,
            playerId = player.Id,
            name = role.Name,
            role = role.Type,
            level = role.Level,
            content = text,
            createTime = Server.Clock.Now,
        });
        if (owner == player)
            board.messageBoardFunction.readTime = Server.Clock.Now;

        foreach (var reader in Server.Feature<HomeCompany>().PartyOf(owner).Union([player]))
        {
            reader.Send(new ProtoAddMessageOnBoardResponse { srl = board.buildSrl, message = notes[^1], targetId = owner.Id });
            if (notes.Count > MostNotes && (reader != owner || owner.Get<LocationState>().Entered == WorldEntry.HomeMap))
                reader.Send(new ProtoDeleteMessageOnBoardResponse { srl = board.buildSrl, messageId = notes[0].id });
        }
        if (notes.Count > MostNotes)
            notes.RemoveAt(0);
        Server.Raise(new NotePinned(player, owner, text));
        return null;
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        returns.Remove(player);
        if (snapshot.reconnect)
            returns[player] = Server.Clock.Now;
        var callers = player.Get<FriendState>().Callers;
        if (callers.Count > 0)
            Server.Feature<Remarks>().Say(player, "txt_server_callers", [string.Join(", ", callers)]);
        callers.Clear();
    }

    protected override void Listen()
    {
        OnLogic<ProtoAddMessageOnBoardRequest>((player, request) =>
        {
            var owner = Server.Players.Find(request.targetId);
            var isThere = owner is not null && BoardOf(owner)?.buildSrl == request.srl;
            if ((isThere ? Pin(player, owner!, request.content) : "txt_server_no_board") is { } refusal)
                player.Tell(refusal);
        });
        OnLogic<ProtoDeleteMessageOnBoardRequest>((player, request) =>
        {
            if (!(OwnBoard(player, request.srl)?.messages.RemoveAll(note => note.id == request.messageId) > 0))
            {
                player.Tell("txt_server_no_note");
                return;
            }

            foreach (var reader in Server.Feature<HomeCompany>().PartyOf(player))
                reader.Send(new ProtoDeleteMessageOnBoardResponse { srl = request.srl, messageId = request.messageId });
        });
        OnLogic<ProtoOpenMessageBoardRequest>((player, request) => OwnBoard(player, request.srl)?.readTime = Server.Clock.Now);
    }

    /// <summary>A friend's board can have the serial of one's own, so it counts only at home.</summary>
    static ProtoLeaveMessageBoardFunction? OwnBoard(Player player, long serial) =>
        player.Get<LocationState>().Entered == WorldEntry.HomeMap ? player.Get<HomeState>().Find(serial)?.messageBoardFunction : null;

    ProtoHomeBuilding Outside(Player owner, ProtoHomeBuilding building)
    {
        var seen = BuildingRecords.Bare(Server.Tables, building);
        if (building.messageBoardFunction is { } board)
        {
            seen.messageBoardFunction = new() { readTime = Server.Clock.Now };
            seen.messageBoardFunction.messages.AddRange(board.messages);
        }

        if (building.dogHouseFucntion is { } kennel)
            seen.dogHouseFucntion = Kennel.Outside(kennel);
        if (Bench.Of(Server, owner, building) is { } bench)
            seen.MakingFunction = bench.Outside;
        if (building.trapFunction is { hp: var left })
            seen.trapFunction?.hp = left;
        if (building.garageFunction is not null)
            seen.garageFunction = Vehicle.Outside(Server, owner);
        return seen;
    }
}

/// <summary>A player has left a note on a board.</summary>
public sealed record NotePinned(Player Player, Player Owner, string Text);
