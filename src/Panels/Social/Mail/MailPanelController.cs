/*
 * Shows the letters held in NetData and asks the server to mark them read, hand out their goods or
 * delete them. The constructor builds the panel and binds the buttons; OpenSelf must follow to
 * fill the list. OpenSelf and a click on a row both post ViewMailMessage, which ProcessMsg turns
 * into DisplayMail. The buttons only send requests: the view changes when the answers arrive as
 * messages, and it then looks the letter up again by its id. The row callback reads the fields
 * mails and _SelectMailId, so both have to be set before list.Reset.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The postbox: the letters on the left, and on the right the one that is chosen, with what came in it.</summary>
public sealed class MailPanelController : NUISubController, IFullScreenPanel
{
    const int CellCount = 8;
    const int HoursOfADay = 24;

    /// <summary>What is kept for ten years or more is the reader's for good.</summary>
    const int HoursOfYears = 10 * 365 * HoursOfADay;

    /// <summary>Between the letter and what came in it.</summary>
    const float AwardGap = 20;

    /// <summary>
    /// Kept after construction as the parent for the question that is asked before goods are
    /// deleted.
    /// </summary>
    readonly SceneObject uiRoot;
    readonly SceneObject _SelfTran;
    readonly SceneObject takeButton;
    readonly SceneObject deleteButton;
    readonly Label head;
    readonly Label message;
    readonly Label validity;
    readonly ScrollView letter;
    readonly Table awards;
    readonly RecycledList<MailTitleCellCtrl> list;

    /// <summary>As they were at the last opening: a letter that comes meanwhile doesn't shift the rows.</summary>
    List<MailProperty> mails = [];

    /// <summary>Listed a moment ago. A letter that is written anew goes, and comes back.</summary>
    long[] gone = [];
    /// <summary>
    /// The letter on the right. It is 0 from OpenSelf until DisplayMail has found a letter.
    /// </summary>
    long _SelectMailId;

    public MailPanelController(SceneObject uiRoot)
    {
        this.uiRoot = uiRoot;
        _SelfTran = UIUtiliy.Make(PathDef.BuildProduction.MailWidget, uiRoot);
        head = _SelfTran.Find<Label>("MailHead");
        validity = _SelfTran.Find<Label>("validityLabel");
        letter = _SelfTran.Find<ScrollView>("ContentScrollView");
        message = letter.Object.Find<Label>("MailMessage");
        awards = letter.Object.Find<Table>("AwardTable");
        takeButton = _SelfTran.Bind("BtnObtain", OnObtainAwardClick);
        deleteButton = _SelfTran.Bind("BtnDel", DelMailBtnClik);
        _SelfTran.Bind("CloseBtn", OnBtnCloseClick);
        _SelfTran.Bind("Mask", OnBtnCloseClick);
        // The callback indexes whatever list the field mails holds at that moment, so the count
        // given to Reset has to be that list's count.
        list = new(
            _SelfTran.Find<MultiWrapContent>("MailTitle/CellScrollView/CellTable"), PathDef.BuildProduction.MailTitleCell, CellCount,
            cell => new MailTitleCellCtrl(cell), (cell, row) => cell.UpdateItem(mails[row], _SelectMailId), cell => cell.Clear());
        // Hides the main menu for as long as the postbox is open; AppQuit posts the opposite.
        Post(UIMsg.MsgCode.ShowMainMenuPanelUI, false);
    }

    /// <summary>
    /// Null while there is no mail data, which OpenSelf treats like an empty postbox.
    /// </summary>
    static NetMailData? Mails => NetData.Instance.Mails;

    /// <summary>Lists the letters, and shows the newest.</summary>
    public void OpenSelf()
    {
        mails = [.. Mails?.MailInfoList ?? []];
        _SelectMailId = 0;
        head.Plain = message.Plain = validity.Plain = "";
        ClearAwardItems();
        deleteButton.SetActive(false);
        _SelfTran.Find("NoMail")!.SetActive(mails.Count == 0);
        _SelfTran.Find<Label>("NoMailTips").Text = mails.Count == 0 ? "txt_no_mail" : "";
        list.Reset(mails.Count);
        // The first letter is opened by the same message that a click on its row sends. With no
        // letters the right side stays blank, as it was cleared above.
        if (mails.Count > 0)
            Post(UIMsg.MsgCode.ViewMailMessage, mails[0].MailID);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.ObtainMailAwardSuccess:
                // The answer may come when another letter has been chosen meanwhile, so the row is
                // found by its id, and the right side changes only if this letter is still the
                // open one.
                ShowRead((long)msg.Data!);
                if ((long)msg.Data == _SelectMailId)
                    ShowTaken();
                break;
            case UIMsg.MsgCode.ViewMailMessage:
                DisplayMail((long)msg.Data!);
                break;
            // A letter in gone may have no row that ShowRead could update, so the list is made
            // again. This case must stand before the plain one, which would otherwise take the
            // message.
            case UIMsg.MsgCode.RefreshMailReadState when gone.Contains((long)msg.Data!):
                ListAgain();
                break;
            case UIMsg.MsgCode.RefreshMailReadState:
                ShowRead((long)msg.Data!);
                break;
            case UIMsg.MsgCode.DelMailSuccess:
                // Compares the old rows with the letters there are now: with rows 5, 6 and 7 and
                // only 5 and 7 left, gone becomes [6]. It must come before ListAgain, which
                // replaces mails and with it the memory of the old rows.
                gone = [.. mails.Where(static mail => Mails?.GetMail(mail.MailID) is null).Select(static mail => mail.MailID)];
                ListAgain();
                break;
        }
    }

    public void AppQuit() => Post(UIMsg.MsgCode.ShowMainMenuPanelUI, true);

    public void CloseSelf()
    {
        AppQuit();
        Tooltip.HideCurrent();
        _SelfTran.Destroy();
        // Brings the mailbox building in the home up to date with what was read or taken here;
        // skipped without home data.
        if (NetData.Instance.HomeData is { } home)
            HomeSceneContainer.UpdateBuildState(home.MyMailBoxSrl);
    }

    /// <summary>How long a letter is still kept, in whole hours and at least one.</summary>
    public static string MailresidualTime(DateTime outTime)
    {
        // The arms are tried from the longest time down. 50.5 hours give 50 / 24 = 2 days and 50 %
        // 24 = 2 hours; 0.4 hours would be cut to 0 and are raised to 1; exactly 0 or less counts
        // as expired.
        var texts = LocalData.Instance;
        var hours = (outTime - GlobalDate.Now).TotalHours;
        return hours switch
        {
            >= HoursOfYears => texts.GetString("txt_mail_validity_ever"),
            >= HoursOfADay => texts.Format("txt_mail_validity_day_hour", (int)hours / HoursOfADay, (int)hours % HoursOfADay),
            > 0 => texts.Format("txt_mail_validity_hour", Math.Max(1, (int)hours)),
            _ => texts.GetString("txt_mail_expirationed"),
        };
    }

    /// <summary>Lists the letters as they are now. The one that is open stays so while it is there.</summary>
    void ListAgain()
    {
        // When the open letter no longer exists, all starts over with the first one. Otherwise the
        // right side is left alone and only the rows are filled again.
        if (Mails?.GetMail(_SelectMailId) is null)
        {
            OpenSelf();
            return;
        }

        mails = [.. Mails.MailInfoList];
        // A letter that has come back has its row again, so it leaves gone and later read messages
        // update just that row.
        gone = [.. gone.Where(static id => Mails.GetMail(id) is null)];
        list.Reset(mails.Count);
    }

    /// <summary>
    /// Only asks; the row goes when DelMailSuccess arrives.
    /// </summary>
    static void Delete(long mailId)
    {
        StartWait();
        NetworkManager.Instance.MapProxy?.ProtoRemoveEmailRequest(new() { emailId = mailId });
    }

    void DisplayMail(long mailId)
    {
        // The rows are a copy, so a clicked letter may be deleted already; the panel then stays as
        // it is.
        if (Mails?.GetMail(mailId) is not { } mail)
            return;

        // Set before the calls below, because SendReadMail and RefreshAwards take the id from this
        // field.
        _SelectMailId = mailId;
        SendReadMail();
        head.Plain = mail.MailTitle;
        message.Plain = mail.MailMessage;
        validity.Plain = MailresidualTime(mail.OutTime);
        RefreshAwards();
        letter.ResetPosition();
        deleteButton.SetActive(true);
        // Moves the highlight among the existing cells without refilling them. Rows that scroll in
        // later get theirs from UpdateItem.
        foreach (var cell in list.Cells)
            cell.SelectMail(cell.MailId == mailId);
    }

    void SendReadMail() => NetworkManager.Instance.MapProxy?.ProtoReadEmailRequest(new() { emailId = _SelectMailId });

    void ShowRead(long mailId)
    {
        // A letter that is scrolled out of view has no cell, and nothing is done for it;
        // UpdateItem shows its state when it scrolls in.
        if (Mails?.GetMail(mailId) is { } mail)
            list.Cells.Find(cell => cell.MailId == mailId)?.ShowRead(mail);
    }

    /// <summary>Why something is left stands in the letter itself: a note would soon make way for the next.</summary>
    void ShowTaken()
    {
        // Goods that remain after a successful taking mean that not all found room. The text is
        // built from the letter and not from the label, so taking twice doesn't add the note
        // twice.
        if (Mails?.GetMail(_SelectMailId) is { } mail)
            message.Plain = mail.HoldsGoods ? $"{mail.MailMessage}\n\n{LocalData.Instance.GetString("txt_mail_no_room")}" : mail.MailMessage;
        // Comes after the text, whose new height decides where the awards lie.
        RefreshAwards();
    }

    void RefreshAwards()
    {
        // Clearing first leaves a letter without goods with neither awards nor a button to take
        // them.
        ClearAwardItems();
        if (Mails?.GetMail(_SelectMailId) is { HoldsGoods: true } mail)
            ShowAwards(mail);
    }

    void ShowAwards(MailProperty mail)
    {
        takeButton.SetActive(true);
        foreach (var item in mail.MailAwards)
            new MailAwardItemCtrl(awards.Object).InitAward(item.itemId, item.itemCount);

        // Heights are subtracted, as Y grows upwards: a text at Y 100 that is 60 high ends at 40,
        // and with the gap of 20 the awards start at 20. The message must hold its final text by
        // now.
        var textEnd = message.Transform.LocalPosition.Y - message.PrintedSize.Y;
        awards.Transform.LocalPosition = awards.Transform.LocalPosition with { Y = textEnd - AwardGap };
        awards.Reposition();
    }

    void ClearAwardItems()
    {
        UIUtiliy.ClearEntries(awards.Object);
        takeButton.SetActive(false);
    }

    /// <summary>
    /// Only asks; the awards stay on show until ObtainMailAwardSuccess arrives.
    /// </summary>
    void OnObtainAwardClick()
    {
        StartWait();
        NetworkManager.Instance.MapProxy?.ProtoAchiveEmailItemRequest(new() { emailId = _SelectMailId });
    }

    void DelMailBtnClik()
    {
        if (Mails?.GetMail(_SelectMailId) is not { } mail)
            return;

        // Only a letter that still holds goods needs a confirmation. The answer deletes the letter
        // that was asked about, even if another has been chosen since.
        if (mail.HoldsGoods)
            UIPopUpMessage.ShowMsgYesNo(uiRoot, LocalData.Instance.GetString("txt_DelMail_Lab"), () => Delete(mail.MailID));
        else
            Delete(mail.MailID);
    }

    void OnBtnCloseClick()
    {
        CloseSelf();
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }
}
