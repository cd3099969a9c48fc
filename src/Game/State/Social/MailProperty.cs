using System.Globalization;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A mail with what came along.</summary>
public sealed class MailProperty(ProtoEmail mail)
{
    public long MailID { get; } = mail.emailId;

    public string MailTitle { get; } = mail.emailTitle;

    public string MailMessage { get; } = mail.content;

    public bool ReadMail { get; set; } = mail.readState > 0;

    /// <summary>The player has taken what came along.</summary>
    public bool ObtainItem { get; set; } = mail.itemState > 0;

    public DateTime CreateTime { get; } = Tools.JavaTime2DateTime(mail.sendTime);

    public string CreateDate { get; } = Tools.JavaTime2DateTime(mail.sendTime).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>When the server throws the mail away.</summary>
    public DateTime OutTime { get; } = Tools.JavaTime2DateTime(mail.outTime);

    public List<ProtoBaseItem> MailAwards { get; set; } = mail.items;

    /// <summary>Something that came along is still in it.</summary>
    public bool HoldsGoods => !ObtainItem && MailAwards.Count > 0;
}
