using System.Collections.Immutable;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets the neighbours make friends, write, and answer what people say.</summary>
sealed class NeighbourTalk : Feature
{
    const int AcceptsAfter = 5;
    const int WhispersAfter = 3;
    const int AnswersAfter = 5;
    const int TalksEvery = 8 * 60;
    const long ShortestAnswerPause = 60_000;
    const long NoteAnswerTime = 24 * 3_600_000;
    const long PresentFoundAfter = 60_000;
    const int InSight = 12;
    const string Asking = "ask", Other = "other";

    /// <summary>What a note or a line can be about; the first that fits counts.</summary>
    static readonly ImmutableArray<string> kinds = ["rude", "thanks", Asking, "need", "hello", "praise"];

    /// <summary>What each neighbour has last answered to which person, so that he doesn't repeat himself.</summary>
    readonly Dictionary<(Player Neighbour, Player Person), string> lastKinds = [];

    /// <summary>Which of his lines each neighbour has last said to all.</summary>
    readonly Dictionary<Player, int> lastLines = [];

    /// <summary>What neighbours have last said to all: two people who have done the same don't hear the same of it.</summary>
    readonly Queue<string> lately = [];

    long lastAnswer;

    Neighbours Neighbours => Server.Feature<Neighbours>();

    Chat Chat => Server.Feature<Chat>();

    ValleyNews News => Server.Feature<ValleyNews>();

    /// <summary>
    /// What a neighbour says to a guest: to what that one has just said, of the newest he has done, or else the next of his lines.
    /// </summary>
    public string NextLine(Player neighbour, Player guest, string said = "")
    {
        if ((Respond(neighbour, guest, said) ?? News.Comment(neighbour, guest)) is { } comment)
            return comment;

        var heard = guest.Get<Acquaintance>().LinesHeard;
        var number = heard.GetValueOrDefault(neighbour.Id);
        heard[neighbour.Id] = number + 1;
        return Neighbours.Line(neighbour, number);
    }

    protected internal override void OnSecond()
    {
        if (!Neighbours.AreAwake || !Neighbours.IsDue("talk", TalksEvery))
            return;

        var person = Server.Players.All.First(player => player.IsPlaying);
        if (Server.Dice.Next(2) == 0 || !Talk(person, Chat.Clan))
            Talk(person, Chat.World);
    }

    protected internal override void OnSecond(Player player)
    {
        if (!Neighbours.AreAwake)
            return;

        var known = player.Get<Acquaintance>();
        foreach (var neighbour in TakeDue(known.NotesLeft, NoteAnswerTime))
            Server.Feature<NoticeBoards>().Pin(neighbour, player, Answer(neighbour, player));
        foreach (var neighbour in TakeDue(known.PresentsLeft, PresentFoundAfter))
            Chat.Whisper(neighbour, player.Id, Server.Text($"txt_neighbour_{neighbour.Id}_present"));
    }

    /// <summary>Applications that a restart has interrupted are answered now.</summary>
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        foreach (var neighbour in Neighbours.Online.Where(neighbour => neighbour.Get<FriendState>().Applicants.Contains(player.Id)))
            Accept(new FriendAsked(player, neighbour));
    }

    protected override void Listen()
    {
        On<FriendAsked>(Accept);
        On<Built>(Welcome);
        On<Whispered>(line =>
        {
            if (line.Friend.IsNeighbour)
                Neighbours.Later(WhispersAfter, () => Reply(line.Friend, line.Player, line.Text));
        });
        On<Said>(line =>
        {
            if (line.Player.IsNeighbour || Server.Clock.Now < lastAnswer + ShortestAnswerPause)
                return;

            lastAnswer = Server.Clock.Now;
            Neighbours.Later(AnswersAfter, () => Talk(line.Player, line.Channel, line.Text));
        });
        On<NotePinned>(note =>
        {
            if (note.Owner is not { IsNeighbour: true, IsOnline: true })
                return;

            var known = note.Player.Get<Acquaintance>();
            known.NotesLeft.TryAdd(note.Owner.Id, Server.Clock.Now);
            known.NoteKinds[note.Owner.Id] = KindOf(note.Text);
        });
        On<PresentLeft>(present =>
        {
            if (present.Host.IsNeighbour && !Server.Feature<HomeCompany>().Thank(present.Host))
                present.Giver.Get<Acquaintance>().PresentsLeft[present.Host.Id] = Server.Clock.Now;
        });
    }

    /// <summary>Forgets the neighbours with whom it is time for something, and answers who they are.</summary>
    /// <param name="since">When it began, by their ids.</param>
    /// <param name="delay">How long after that it is time, in milliseconds.</param>
    List<Player> TakeDue(Dictionary<long, long> since, long delay)
    {
        if (since.Count == 0)
            return [];

        var due = since.Keys.Where(id => Server.Clock.Now >= since[id] + delay).ToList();
        due.ForEach(id => since.Remove(id));
        return [.. due.Select(Server.Players.Find).OfType<Player>()];
    }

    /// <summary>What a note or a line is about: "ask", "hello" and so on, as the neighbours' answers are called.</summary>
    string KindOf(string note)
    {
        var words = note.Split([.. note.Where(letter => !char.IsLetter(letter))], StringSplitOptions.RemoveEmptyEntries);
        return kinds.FirstOrDefault(kind => kind == Asking
            ? note.Contains('?', StringComparison.Ordinal)
            : Server.Text($"txt_neighbour_words_{kind}").Split(' ').Intersect(words, StringComparer.OrdinalIgnoreCase).Any()) ?? Other;
    }

    /// <summary>To what somebody has said, in the neighbour's own words; null where he has none, or has just used them.</summary>
    string? Respond(Player neighbour, Player person, string text)
    {
        var kind = KindOf(text);
        if (kind == Other || lastKinds.GetValueOrDefault((neighbour, person)) == kind)
            return null;

        lastKinds[(neighbour, person)] = kind;
        return Server.Text($"txt_neighbour_{neighbour.Id}_note_{kind}");
    }

    /// <summary>To the newest note, by what it says and in the neighbour's own words.</summary>
    string Answer(Player neighbour, Player person)
    {
        person.Get<Acquaintance>().NoteKinds.Remove(neighbour.Id, out var kind);
        return Server.Text($"txt_neighbour_{neighbour.Id}_note_{kind ?? Other}");
    }

    void Accept(FriendAsked asking)
    {
        if (asking.Asked is { IsNeighbour: true, IsOnline: true })
            Neighbours.Later(AcceptsAfter, () => Server.Feature<Friendships>().Deal(asking.Asked, asking.Player, agrees: true));
    }

    /// <summary>The first postbox brings a letter, the first mast two friends to whoever has none among people.</summary>
    void Welcome(Built deed)
    {
        var function = (BuildingFunction?)Server.Tables.Building(deed.BuildId)?.iFunctionType;
        var known = deed.Player.Get<Acquaintance>();
        if (!Neighbours.AreAwake)
            return;

        if (function == BuildingFunction.Postbox && !known.GotLetter)
        {
            known.GotLetter = true;
            var title = Server.Text("txt_neighbour_letter_title");
            var text = Server.Text("txt_neighbour_letter");
            PostOffice.Deliver(Server, deed.Player, title, text, new ProtoBaseItem { itemId = ItemAll.TinOfBeans, itemCount = 3 });
        }
        else if (function == BuildingFunction.Mast && !known.WasAsked)
        {
            known.WasAsked = true;
            foreach (var neighbour in Neighbours.All.Where(neighbour => neighbour.Id is Neighbour.Maud or Neighbour.Gil))
                Server.Feature<Friendships>().Apply(neighbour, deed.Player);
        }
    }

    /// <summary>
    /// Answers what the player has said, speaks of what he has done, or says the next line, and before the very first what a neighbour is.
    /// </summary>
    void Reply(Player neighbour, Player person, string text)
    {
        var heard = person.Get<Acquaintance>().LinesHeard;
        var number = heard.GetValueOrDefault(neighbour.Id);
        if (heard.Count == 0)
            Chat.Whisper(neighbour, person.Id, Server.Text("txt_neighbour_surname"));
        var answer = Respond(neighbour, person, text) ?? (number > 0 ? News.Comment(neighbour, person) : null);
        if (Chat.Whisper(neighbour, person.Id, answer ?? Neighbours.Line(neighbour, number)) is null && (number == 0 || answer is null))
            heard[neighbour.Id] = number + 1;
    }

    /// <summary>Answers whether there was somebody to say something.</summary>
    bool Talk(Player person, int channel, string text = "")
    {
        if (Neighbours.Any(neighbour => channel == Chat.World || Server.Feature<Clans>().AreMates(person, neighbour)) is not { } talker)
            return false;

        var line = Unsaid(Respond(talker, person, text)) ?? Unsaid(News.Comment(talker, person)) ?? NextPublicLine(talker);
        lately.Enqueue(line);
        if (lately.Count > InSight)
            lately.Dequeue();
        return Chat.Say(talker, channel, line) is null;
    }

    string? Unsaid(string? line) => line is null || lately.Contains(line) ? null : line;

    /// <summary>He begins anywhere, and says the others before he repeats one.</summary>
    string NextPublicLine(Player neighbour)
    {
        var number = lastLines.TryGetValue(neighbour, out var last) ? last + 1 : Server.Dice.Next(Neighbours.Lines);
        lastLines[neighbour] = number;
        return Neighbours.Line(neighbour, number);
    }
}

/// <summary>What has passed between a person and the neighbours.</summary>
[Saved("acquaintance")]
public sealed class Acquaintance
{
    public bool GotLetter { get; set; }

    public bool WasAsked { get; set; }

    /// <summary>How many private lines each neighbour has said.</summary>
    public Dictionary<long, int> LinesHeard { get; set; } = [];

    /// <summary>When a note that is still unanswered was left on a neighbour's board.</summary>
    public Dictionary<long, long> NotesLeft { get; set; } = [];

    /// <summary>When the newest present for a neighbour who hasn't said thanks yet was left at his home.</summary>
    public Dictionary<long, long> PresentsLeft { get; set; } = [];

    /// <summary>What the newest note on a neighbour's board is about.</summary>
    public Dictionary<long, string> NoteKinds { get; set; } = [];

    /// <summary>What the person has last done that is talked about, and when.</summary>
    public string Deed { get; set; } = "";

    public long DeedTime { get; set; }

    /// <summary>The neighbours who have spoken of it.</summary>
    public List<long> DeedHeard { get; set; } = [];
}
