using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Delivers mails and hands out what came along.</summary>
public sealed class PostOffice : Feature
{
    const int Done = 1;
    const int Postbox = KnownIds.HomeBuildModel.Postbox;

    static readonly TimeSpan Kept = TimeSpan.FromDays(30);

    /// <summary>What a player has been given to keep stays as long as his game.</summary>
    static readonly TimeSpan ForGood = TimeSpan.FromDays(36_525);

    /// <summary>
    /// Puts items into a player's bags. What finds no room comes by post, under a title. Answers whether everything fitted.
    /// </summary>
    public static bool Give(LocalServer server, Player player, string title, List<ProtoBaseItem> items) =>
        GiveOrPost(server, player, title, items).Count == 0;

    /// <summary>The same, but answers what comes by post.</summary>
    public static List<ProtoBaseItem> GiveOrPost(LocalServer server, Player player, string title, List<ProtoBaseItem> items)
    {
        var bags = new Bags(server, player);
        var left = Goods.Sum(items.Select(item => (item.itemId, bags.Give(item.itemId, item.itemCount))));
        bags.Tell();
        if (left.Count == 0)
            return left;

        var overflow = new ProtoBagOverflowResponse();
        overflow.throwItems.AddRange(left);
        player.Send(overflow);
        var text = server.Text("txt_server_bags_were_full");
        Deliver(server, player, title, text, [.. left, .. TakeUnread(player, title, text)]);
        return left;
    }

    /// <summary>Why things that somebody wants to have now wouldn't reach him; null when they would.</summary>
    public static string? Refusal(LocalServer server, Player player, List<ProtoBaseItem> items)
    {
        if (server.Owns(player, BuildingFunction.Postbox))
            return null;

        var bags = new Bags(server, player);
        return bags.HasRoomFor(items) ? bags.WhyPresentsWait(items) : "txt_server_post_needed";
    }

    /// <summary>Sends a player a mail, also while he is away, and tells him where it lies.</summary>
    public static void Deliver(LocalServer server, Player player, string title, string text, params ProtoBaseItem[] items)
    {
        var mail = Post(server, player, title, text, items);
        if (server.Owns(player, BuildingFunction.Postbox))
            player.News("txt_server_post_came", title);
        else
            TellWhereItWaits(server, player, mail);
    }

    /// <summary>
    /// Lays something to read into a player's postbox, in place of what lay there under that title; answers whether nothing did. No lamp tells of it.
    /// </summary>
    public static bool Keep(LocalServer server, Player player, string title, string text)
    {
        if (player.Get<PostBox>().Mails.Find(mail => mail.emailTitle == title) is not { } mail)
        {
            Post(server, player, title, text, [], Done, ForGood);
            return true;
        }

        mail.content = text;
        mail.sendTime = server.Clock.Now;
        mail.outTime = server.Clock.Now + (long)ForGood.TotalMilliseconds;
        player.Send(new ProtoRemoveEmailResponse { emailId = mail.emailId });
        player.Send(new ProtoNewEmailAddResponse { newEmail = mail });
        return false;
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var box = player.Get<PostBox>();
        var mails = box.Mails;

        // Nobody remembers the next day what he has been told once.
        box.Known = PostKnowledge.None;
        box.Reminded = 0;
        mails.RemoveAll(mail => mail.outTime < Server.Clock.Now && (mail.itemState == Done || mail.items.Count == 0));

        // Goods are never thrown away.
        foreach (var mail in mails.Where(mail => mail.outTime < Server.Clock.Now))
            mail.outTime = Server.Clock.Now + (long)Kept.TotalMilliseconds;
        snapshot.emails.AddRange(mails);
    }

    protected internal override void OnSecond()
    {
        foreach (var player in Server.Players.All.Where(player => HoldsPostbox(player) && Server.Feature<HomeCompany>().IsAtHome(player)))
            HandOverPostbox(player);
    }

    protected override void Listen()
    {
        On<HomeShown>(shown => Remind(shown.Owner));
        OnLogic<ProtoReadEmailRequest>((player, request) => With(player, request.emailId, Read));
        OnLogic<ProtoAchiveEmailItemRequest>((player, request) => With(player, request.emailId, HandOut));
        OnLogic<ProtoRemoveEmailRequest>((player, request) => With(player, request.emailId, Remove));

        // mail:TITLE[:ITEM[:COUNT]]
        OnWord("mail", (player, words) => Deliver(
            Server, player, words[0], words[0], words.Int(1, 0) > 0 ? [new() { itemId = words.Int(1), itemCount = words.Int(2, 1) }] : []));
    }

    static ProtoEmail Post(
        LocalServer server, Player player, string title, string text, IEnumerable<ProtoBaseItem> items, int readState = 0, TimeSpan? kept = null)
    {
        var box = player.Get<PostBox>();
        var mail = new ProtoEmail
        {
            emailId = ++box.LastId,
            emailTitle = title,
            content = text,
            readState = readState,
            sendTime = server.Clock.Now,
            outTime = server.Clock.Now + (long)(kept ?? Kept).TotalMilliseconds,
        };
        mail.items.AddRange(Goods.Sum(items.Select(item => (item.itemId, item.itemCount))));
        box.Mails.Add(mail);
        player.Send(new ProtoNewEmailAddResponse { newEmail = mail });
        return mail;
    }

    static bool HoldsPostbox(Player player) => player.IsPlaying && player.Get<PostBox>().Mails.Exists(HoldsPostbox);

    static bool HoldsPostbox(ProtoEmail mail) => mail.itemState != Done && mail.items.Exists(static item => item.itemId == Postbox);

    /// <summary>Tells a player without a postbox of a mail, and how he comes by it, if he hasn't heard that yet.</summary>
    static void TellWhereItWaits(LocalServer server, Player player, ProtoEmail mail)
    {
        var box = player.Get<PostBox>();
        var level = LevelForPostbox(server);
        var news = player.Get<RoleState>().Level < level ? PostKnowledge.Level : PostKnowledge.Postbox;
        var key = HoldsPostbox(mail) ? "txt_server_post_holds_postbox"
            : news <= box.Known ? "txt_server_post_more"
            : news == PostKnowledge.Level ? "txt_server_post_too_early"
            : "txt_server_post_waits";
        box.Known = news;
        player.News(key, mail.emailTitle, level);
    }

    static int LevelForPostbox(LocalServer server) => server.Tables.CSVDrawing
        .Find(row => server.Tables.Building(row.iItemID)?.iFunctionType == (int)BuildingFunction.Postbox)?.iStudyRoleLevel ?? 0;

    /// <summary>
    /// Takes the letter of the same words that nobody has read yet out of the box, so that whoever pulls down a house gets one letter and
    /// not thirty. Answers what came along.
    /// </summary>
    static List<ProtoBaseItem> TakeUnread(Player player, string title, string text)
    {
        if (player.Get<PostBox>().Mails.Find(mail => mail.readState != Done && mail.emailTitle == title && mail.content == text) is not { } mail)
            return [];

        Remove(player, mail);
        return mail.items;
    }

    static void With(Player player, long id, Action<Player, ProtoEmail> act)
    {
        if (player.Get<PostBox>().Mails.Find(mail => mail.emailId == id) is { } mail)
            act(player, mail);
        else
            player.Tell("txt_server_no_mail");
    }

    static void Read(Player player, ProtoEmail mail)
    {
        mail.readState = Done;
        player.Send(new ProtoReadEmailResponse { emailId = mail.emailId, readState = mail.readState, itemState = mail.itemState });
    }

    static void Remove(Player player, ProtoEmail mail)
    {
        player.Get<PostBox>().Mails.Remove(mail);
        player.Send(new ProtoRemoveEmailResponse { emailId = mail.emailId });
    }

    /// <summary>
    /// A postbox has a lamp for letters. A player who could build one hears of new ones when he comes home, whatever he was told in the middle of
    /// a fight.
    /// </summary>
    void Remind(Player player)
    {
        var box = player.Get<PostBox>();
        if (box.Mails.Count == 0 || box.Reminded == box.LastId || player.Get<RoleState>().Level < LevelForPostbox(Server)
            || Server.Owns(player, BuildingFunction.Postbox))
            return;

        box.Known = PostKnowledge.Postbox;
        box.Reminded = box.LastId;
        Server.Feature<Remarks>().Say(
            player, HoldsPostbox(player) ? "txt_server_postbox_kept" : "txt_server_post_kept", [],
            isTrue: () => !Server.Owns(player, BuildingFunction.Postbox));
    }

    /// <summary>Nobody gets his first postbox out of a postbox: he has it as soon as there is room. The rest of the letter waits on.</summary>
    void HandOverPostbox(Player player)
    {
        var bags = new Bags(Server, player);
        if (Server.Owns(player, BuildingFunction.Postbox) || bags.CountOf(Postbox) > 0 || bags.Give(Postbox, 1) > 0)
            return;

        bags.Tell();
        player.News("txt_server_postbox_comes");
        var mail = player.Get<PostBox>().Mails.Find(HoldsPostbox)!;
        Remove(player, mail);
        var rest = Goods.Less(mail.items, [new() { itemId = Postbox, itemCount = 1 }]);
        if (rest.Count > 0)
            Post(Server, player, mail.emailTitle, mail.content, rest);
        Server.SaveSoon();
    }

    /// <summary>Gives what there is room for. The rest stays in the letter.</summary>
    void HandOut(Player player, ProtoEmail mail)
    {
        if (mail.itemState == Done)
        {
            player.Tell("txt_server_mail_empty");
            return;
        }

        var bags = new Bags(Server, player);
        var left = Goods.Sum(mail.items.Select(item => (item.itemId, bags.Give(item.itemId, item.itemCount))));
        bags.Tell();
        mail.readState = Done;
        if (left.Count == 0)
        {
            mail.itemState = Done;
        }
        else
        {
            mail.items.Clear();
            mail.items.AddRange(left);
        }

        var answer = new ProtoAchiveEmailItemResponse { emailId = mail.emailId, readState = mail.readState, itemState = mail.itemState };
        answer.items.AddRange(mail.items);
        player.Send(answer);
        Server.SaveSoon();
    }
}
