using Game.ServerCore.pb;
using Zell.GameData;

namespace Game.Tests.State;

public sealed class MailTests : IDisposable
{
    readonly StateWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Mails_are_sorted_counted_and_kept_once()
    {
        var mails = new NetMailData([Mail(1, 10), Mail(2, 20), Mail(1, 50), Mail(3, 20, 1)]);
        world.World.Expect("构造中邮件有重复的邮件id：1");
        mails.AddMailData(Mail(4, 5));
        mails.AddMailData(null);
        Assert.Equal([4L, 3, 2, 1], mails.MailInfoList.Select(mail => mail.MailID));
        Assert.Equal(3, mails.UnreadCount);

        mails.RefreshMailState(2, 1, 0);
        mails.RefreshMailState(2, 1, 1);
        mails.RefreshMailState(99, 1, 1);
        Assert.Equal((2, true), (mails.UnreadCount, mails.GetMail(2)!.ObtainItem));
        Assert.Equal((true, true, false), (mails.DelMail(2), mails.DelMail(1), mails.DelMail(1)));
        Assert.Equal(1, mails.UnreadCount);
    }

    static ProtoEmail Mail(long id, long time, int read = 0) =>
        new() { emailId = id, emailTitle = "A parcel", content = "", sendTime = time * 1000, readState = read };
}
