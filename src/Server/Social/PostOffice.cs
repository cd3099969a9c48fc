using Game.ServerCore.pb;

namespace Server;

/// <summary>Delivers mails and hands out what came along.</summary>
public sealed class PostOffice : Feature
{
    const int Done = 1;

    static readonly TimeSpan Kept = TimeSpan.FromDays(30);

    /// <summary>Puts items into a player's bags, or mails them all under a title when they don't fit. Answers whether they did.</summary>
    public static bool GiveOrDeliver(LocalServer server, Player player, string title, List<ProtoBaseItem> items)
    {
        var bags = new Bags(server, player);
        var fits = bags.GiveAll(items);
        if (fits)
            bags.Tell();
        else
            Deliver(server, player, title, server.Text("txt_server_bags_were_full"), [.. items]);
        return fits;
    }

    /// <summary>Sends a player a mail, also while he is away.</summary>
    public static void Deliver(LocalServer server, Player player, string title, string text, params ProtoBaseItem[] items)
    {
        var box = player.Get<PostBox>();
        var mail = new ProtoEmail
        {
            emailId = ++box.LastId,
            emailTitle = title,
            content = text,
            sendTime = server.Clock.Now,
            outTime = server.Clock.Now + (long)Kept.TotalMilliseconds,
        };
        mail.items.AddRange(items);
        box.Mails.Add(mail);
        player.Send(new ProtoNewEmailAddResponse { newEmail = mail });
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var mails = player.Get<PostBox>().Mails;
        mails.RemoveAll(mail => mail.outTime < Server.Clock.Now && (mail.itemState == Done || mail.items.Count == 0));

        // Goods are never thrown away.
        foreach (var mail in mails.Where(mail => mail.outTime < Server.Clock.Now))
            mail.outTime = Server.Clock.Now + (long)Kept.TotalMilliseconds;
        snapshot.emails.AddRange(mails);
    }

    protected override void Listen()
    {
        OnLogic<ProtoReadEmailRequest>((player, request) => With(player, request.emailId, Read));
        OnLogic<ProtoAchiveEmailItemRequest>((player, request) => With(player, request.emailId, HandOut));
        OnLogic<ProtoRemoveEmailRequest>((player, request) => With(player, request.emailId, Remove));

        // mail:TITLE[:ITEM[:COUNT]]
        OnWord("mail", (player, words) => Deliver(
            Server, player, words[0], words[0], words.Int(1, 0) > 0 ? [new() { itemId = words.Int(1), itemCount = words.Int(2, 1) }] : []));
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

    /// <summary>Gives everything or, when there is no room for it, nothing.</summary>
    void HandOut(Player player, ProtoEmail mail)
    {
        var bags = new Bags(Server, player);
        if (mail.itemState == Done || !bags.GiveAll(mail.items))
        {
            player.Tell(mail.itemState == Done ? "txt_server_mail_empty" : "txt_server_bags_full");
            return;
        }

        mail.readState = mail.itemState = Done;
        bags.Tell();
        var answer = new ProtoAchiveEmailItemResponse { emailId = mail.emailId, readState = Done, itemState = Done };
        answer.items.AddRange(mail.items);
        player.Send(answer);
    }
}
