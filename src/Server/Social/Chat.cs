using Game.ServerCore.pb;

namespace Server;

/// <summary>Carries lines to the world, to a clan and to a friend, and announcements to everybody. Nothing of it is kept.</summary>
public sealed class Chat : Feature
{
    public const int Around = 1;
    public const int World = 2;
    public const int Clan = 3;
    public const int LongestLine = 70;

    readonly LinePace pace = new();

    Clans Clans => Server.Feature<Clans>();

    int FreeLines => Server.Tables.Global("ChatItemFreeNum", 3);

    public static ProtoChatMessageResponse LineOf(Player player, int channel, string text)
    {
        var role = player.Get<RoleState>();
        return new()
        {
            type = channel,
            content = text,
            senderId = player.Id,
            senderName = role.Name,
            senderLevel = role.Level,
            senderRoleId = role.Type,
        };
    }

    /// <summary>Says a line in a channel. Answers the key of a refusal, or null.</summary>
    public string? Say(Player player, int channel, string typed)
    {
        var text = Server.Clean(typed, LongestLine);
        if (channel != World && (channel != Clan || Clans.Of(player) is null))
            return "txt_chat_no_join_clan";
        if ((Refusal(player, text) ?? (channel == World ? Pay(player) : null)) is { } refusal)
            return refusal;

        pace.Count(player, Server.Clock.Now);
        var line = LineOf(player, channel, text);
        foreach (var other in Server.Players.All.Where(other => other.IsPlaying && (channel == World || Clans.AreMates(player, other))))
            other.Send(line);
        Server.Raise(new Said(player, channel, text));
        return null;
    }

    /// <summary>Says a line to a friend who is online. Answers the key of a refusal, or null.</summary>
    public string? Whisper(Player player, long friendId, string typed)
    {
        var text = Server.Clean(typed, LongestLine);
        if (Server.Players.Find(friendId) is not { } friend || !Friendships.AreFriends(player, friend))
            return "txt_server_not_friends";
        if ((friend.IsOnline ? Refusal(player, text) : "txt_friend_offline") is { } refusal)
            return refusal;

        pace.Count(player, Server.Clock.Now);
        friend.Send(new ProtoSendFriendMessageResponse { sender = player.Id, content = text });
        Server.Raise(new Whispered(player, friend, text));
        return null;
    }

    /// <summary>Tells all who talk to others by now. Whoever is new has no use for the news of strangers.</summary>
    public void Spread(string news) => Announce(news, Server.Players.All.Where(Server.Tables.HearsNews));

    /// <summary>Runs a text across some screens. Clients obey a marker between "&amp;&amp;" in it, so no text may hold one.</summary>
    public void Announce(string text, IEnumerable<Player> audience)
    {
        var announcement = new ProtoAnnouncementBoroadcastResponse { txt = text.Replace("&&", "& & ", StringComparison.Ordinal) };
        foreach (var player in audience)
            player.Send(announcement);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.freeChatTimes = FreeLines - player.Get<ChatState>().FreeLinesUsed;

    protected internal override void OnNewDay(Player player)
    {
        if (player.Get<ChatState>().FreeLinesUsed == 0)
            return;

        player.Get<ChatState>().FreeLinesUsed = 0;
        player.Send(new ProtoChatFreeTimesResponse { times = FreeLines });
    }

    protected override void Listen()
    {
        OnLogic<ProtoChatMessageRequest>((player, request) => Tell(player, Say(player, request.type, request.content)));
        OnLogic<ProtoSendFriendMessageRequest>((player, request) => Tell(player, Whisper(player, request.friendId, request.content)));
        OnWord("announce", (_, words) => Announce(words[0], Server.Players.All));

        static void Tell(Player player, string? refusal)
        {
            if (refusal is not null)
                player.Tell(refusal);
        }
    }

    /// <summary>With a free line of the day, or else with a token. What neighbours spend is made for the purpose.</summary>
    string? Pay(Player player)
    {
        var state = player.Get<ChatState>();
        var purse = player.Get<Purse>();
        if (player.IsNeighbour)
            return null;
        if (state.FreeLinesUsed < FreeLines)
            player.Send(new ProtoChatFreeTimesResponse { times = FreeLines - ++state.FreeLinesUsed });
        else if (purse.Phone > 0)
            player.Send(new S2CUpdatePhoneInfo { phone = --purse.Phone });
        else
            return "txt_server_chat_no_token";
        return null;
    }

    string? Refusal(Player player, string text)
    {
        if (!Server.Owns(player, BuildingFunction.Transmitter))
            return "txt_server_chat_no_transmitter";
        if (text.Length == 0)
            return "txt_clan_input_empty";

        return player.IsNeighbour || pace.Allows(player, Server.Clock.Now) ? null : "txt_server_chat_too_fast";
    }
}

/// <summary>A player has said a line in a channel.</summary>
public sealed record Said(Player Player, int Channel, string Text);

/// <summary>A player has said a line to a friend.</summary>
public sealed record Whispered(Player Player, Player Friend, string Text);

/// <summary>What a player has used of the day's chat.</summary>
[Saved("chat")]
public sealed class ChatState
{
    public int FreeLinesUsed { get; set; }
}
