/*
 * Shows one letter's title, date and state in a list row, and posts the letter's id when the row
 * is clicked. The row's parts are looked up once, and UpdateItem refills them for whichever letter
 * the cell stands for. The panel also calls ShowRead and SelectMail alone, to change the state or
 * the highlight of a visible row.
 */
using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A letter in the postbox's list.</summary>
sealed class MailTitleCellCtrl
{
    /// <summary>How large the sign is of what is still in a letter, and a tick.</summary>
    const float GoodsSize = 28, TickSize = 20;

    static readonly Color SelectBgColor = new(153 / 255f, 108 / 255f, 51 / 255f);
    static readonly Color NormalBgColor = new(0, 0, 0, 0.5f);
    static readonly Color ReadColor = new(150 / 255f, 142 / 255f, 126 / 255f);
    static readonly Color GoodsColor = new(242 / 255f, 180 / 255f, 65 / 255f);

    readonly SceneObject unreadIcon;
    readonly SceneObject readIcon;

    /// <summary>Ticks a letter off, or shows that something is still in it.</summary>
    readonly Sprite readSign;
    readonly SceneObject cover;
    readonly Sprite ground;
    readonly Label title;
    readonly Label date;

    public MailTitleCellCtrl(SceneObject root)
    {
        unreadIcon = root.Find("Mail")!;
        readIcon = root.Find("ReadMail")!;
        readSign = root.Find<Sprite>("ReadSign");
        cover = root.Find("NormalBg")!;
        ground = root.Find<Sprite>("Bg");
        title = root.Find<Label>("Title");
        date = root.Find<Label>("TitleData");
        // Set once for the life of the cell: the handler reads MailId at the click, so it stays
        // right when the cell is reused.
        root.Get<Button>()!.Clicked = OnClickMail;
    }

    /// <summary>0 in an empty cell.</summary>
    public long MailId { get; private set; }

    public void UpdateItem(MailProperty mail, long selectMailId)
    {
        MailId = mail.MailID;
        title.Plain = mail.MailTitle;
        date.Plain = mail.CreateDate;
        ShowRead(mail);
        // Needs the new MailId from above, or the highlight would follow the cell's previous
        // letter.
        SelectMail(MailId == selectMailId);
    }

    /// <summary>
    /// Forgets only the id, so the panel's searches by letter no longer find this cell; its looks
    /// are left alone.
    /// </summary>
    public void Clear() => MailId = 0;

    public void SelectMail(bool isSelected)
    {
        ground.Color = isSelected ? SelectBgColor : NormalBgColor;
        cover.SetActive(!isSelected);
        title.Color = date.Color = TabInk.Of(isSelected);
    }

    /// <summary>
    /// Being read decides which signs are visible, and goods decide what the sign looks like. A
    /// read letter with goods shows a box of size 28, one without a tick of size 20; on an unread
    /// letter the sign is set but hidden.
    /// </summary>
    public void ShowRead(MailProperty mail)
    {
        unreadIcon.SetActive(!mail.ReadMail);
        readIcon.SetActive(mail.ReadMail);
        readSign.Object.SetActive(mail.ReadMail);
        readSign.Image = mail.HoldsGoods ? "sign/cardboard-box" : "sign/check-mark";
        readSign.Color = mail.HoldsGoods ? GoodsColor : ReadColor;
        readSign.Size = new Vector2(mail.HoldsGoods ? GoodsSize : TickSize);
    }

    void OnClickMail() => Post(UIMsg.MsgCode.ViewMailMessage, MailId);
}
