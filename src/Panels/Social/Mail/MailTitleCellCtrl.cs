using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A letter in the postbox's list.</summary>
sealed class MailTitleCellCtrl
{
    static readonly Color SelectBgColor = new(153 / 255f, 108 / 255f, 51 / 255f);
    static readonly Color NormalBgColor = new(0, 0, 0, 0.5f);

    readonly SceneObject unreadIcon;
    readonly SceneObject readIcon;
    readonly SceneObject readSign;
    readonly SceneObject cover;
    readonly Sprite ground;
    readonly Label title;
    readonly Label date;

    public MailTitleCellCtrl(SceneObject root)
    {
        unreadIcon = root.Find("Mail")!;
        readIcon = root.Find("ReadMail")!;
        readSign = root.Find("ReadSign")!;
        cover = root.Find("NormalBg")!;
        ground = root.Find<Sprite>("Bg");
        title = root.Find<Label>("Title");
        date = root.Find<Label>("TitleData");
        root.Get<Button>()!.Clicked = OnClickMail;
    }

    /// <summary>0 in an empty cell.</summary>
    public long MailId { get; private set; }

    public void UpdateItem(MailProperty mail, long selectMailId)
    {
        MailId = mail.MailID;
        title.Plain = mail.MailTitle;
        date.Plain = mail.CreateDate;
        ShowRead(mail.ReadMail);
        SelectMail(MailId == selectMailId);
    }

    public void Clear() => MailId = 0;

    public void SelectMail(bool isSelected)
    {
        ground.Color = isSelected ? SelectBgColor : NormalBgColor;
        cover.SetActive(!isSelected);
        title.Color = date.Color = TabInk.Of(isSelected);
    }

    public void SetReadMail() => ShowRead(true);

    void ShowRead(bool isRead)
    {
        unreadIcon.SetActive(!isRead);
        readIcon.SetActive(isRead);
        readSign.SetActive(isRead);
    }

    void OnClickMail() => Post(UIMsg.MsgCode.ViewMailMessage, MailId);
}
