using Game.ServerCore.pb;

namespace Server;

/// <summary>Delivers mails and hands out what came along.</summary>
public sealed class PostOffice : Feature
{
    const int Done = 1;

    static readonly TimeSpan Kept = TimeSpan.FromDays(30);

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
        mails.RemoveAll(mail => mail.outTime < Server.Clock.Now);
        snapshot.emails.AddRange(mails);
    }

    protected override void Listen()
    {
        OnLogic<ProtoReadEmailRequest>((player, request) => Read(player, Find(player, request.emailId)));
        OnLogic<ProtoAchiveEmailItemRequest>((player, request) => HandOut(player, Find(player, request.emailId)));
        OnLogic<ProtoRemoveEmailRequest>((player, request) => Remove(player, Find(player, request.emailId)));
    }

    static ProtoEmail? Find(Player player, long id) => player.Get<PostBox>().Mails.Find(mail => mail.emailId == id);

    static void Read(Player player, ProtoEmail? mail)
    {
        if (mail is null)
            return;

        mail.readState = Done;
        player.Send(new ProtoReadEmailResponse { emailId = mail.emailId, readState = mail.readState, itemState = mail.itemState });
    }

    static void Remove(Player player, ProtoEmail? mail)
    {
        if (mail is null)
            return;

        player.Get<PostBox>().Mails.Remove(mail);
        player.Send(new ProtoRemoveEmailResponse { emailId = mail.emailId });
    }

    /// <summary>Gives everything or, when there is no room for it, nothing.</summary>
    void HandOut(Player player, ProtoEmail? mail)
    {
        if (mail is null || mail.itemState == Done)
            return;

        var bags = new Bags(Server, player);
        if (!bags.GiveAll(mail.items))
        {
            player.Tell("txt_server_bags_full");
            return;
        }

        mail.readState = mail.itemState = Done;
        bags.Tell();
        var answer = new ProtoAchiveEmailItemResponse { emailId = mail.emailId, readState = Done, itemState = Done };
        answer.items.AddRange(mail.items);
        player.Send(answer);
    }
}
