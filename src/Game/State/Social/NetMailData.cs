/*
 * Holds the player's mails twice, by id in AllMail and in order in MailInfoList, with a count of
 * the unread. Mails enter through Keep, which refuses a known id and counts an unread mail; the
 * caller then puts it into the list. Whatever adds, reads or deletes a mail has to keep all three
 * in step.
 */
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The player's mails.</summary>
public sealed class NetMailData
{
    public NetMailData(List<ProtoEmail> mailList)
    {
        foreach (var mail in mailList)
        {
            if (Keep(mail, "构造中邮件有重复的邮件id：") is { } kept)
                MailInfoList.Add(kept);
        }

        MailInfoList.Sort(SortCreateTime);
    }

    public Dictionary<long, MailProperty> AllMail { get; } = [];

    /// <summary>The newest first.</summary>
    public List<MailProperty> MailInfoList { get; } = [];

    public int UnreadCount { get; set; }

    /// <summary>
    /// The operands are swapped to sort downwards; of two mails with the same time, the higher id
    /// comes first.
    /// </summary>
    public static int SortCreateTime(MailProperty a, MailProperty b) => (b.CreateTime, b.MailID).CompareTo((a.CreateTime, a.MailID));

    public void AddMailData(ProtoEmail? mail)
    {
        // Goes to the front whatever its time, as the list is sorted only on construction.
        if (mail is not null && Keep(mail, "添加新邮件中邮件有重复的邮件id：") is { } kept)
            MailInfoList.Insert(0, kept);
    }

    public MailProperty? GetMail(long mailId) => AllMail.GetValueOrDefault(mailId);

    public void RefreshMailState(long mailId, int readState, int itemState)
    {
        if (GetMail(mailId) is not { } mail)
            return;

        // Must run before ReadMail is overwritten, so that a mail reported as read twice is
        // counted off once.
        if (readState > 0 && !mail.ReadMail)
            UnreadCount = Math.Max(0, UnreadCount - 1);
        mail.ReadMail = readState > 0;
        mail.ObtainItem = itemState > 0;
    }

    public void RefreshMailItem(long mailId, int readState, int itemState, List<ProtoBaseItem> items)
    {
        RefreshMailState(mailId, readState, itemState);
        if (GetMail(mailId) is { } mail)
            mail.MailAwards = items;
    }

    /// <summary>Answers whether there was such a mail. One that nobody has read no longer counts as unread.</summary>
    public bool DelMail(long mailId)
    {
        if (!AllMail.Remove(mailId, out var mail))
            return false;

        MailInfoList.Remove(mail);
        if (!mail.ReadMail)
            UnreadCount = Math.Max(0, UnreadCount - 1);
        return true;
    }

    /// <summary>
    /// Null tells the caller not to list the mail; the one already held stays unchanged.
    /// </summary>
    MailProperty? Keep(ProtoEmail data, string duplicate)
    {
        var mail = new MailProperty(data);
        if (!AllMail.TryAdd(mail.MailID, mail))
        {
            MyLog.LogError(duplicate + mail.MailID);
            return null;
        }

        if (!mail.ReadMail)
            UnreadCount++;
        return mail;
    }
}
