using System.Globalization;
using Engine;
using NetFileUtils;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows the notices. While the servers are closed there is no way past them.</summary>
public sealed class NoticeUICtrl : INUICtrlMsg, ILoginPopup
{
    const string SettingKey = "notice";
    const string Box = "NoticeWidget";

    /// <summary>The height of a message above which it can be scrolled.</summary>
    const int SeenHeight = 199;

    readonly List<NoticeCellCtrl> _CellList = [];
    readonly SceneObject? _SelfTran;

    public NoticeUICtrl(SceneObject uiroot)
    {
        _SelfTran = UIUtiliy.Open(PathDef.CommonGroup.NoticeUI, uiroot);
        if (_SelfTran is null)
            return;

        _SelfTran.Find<Button>("Mask").Clicked = OnNoticeCloseClick;
        var close = _SelfTran.Find<Button>($"{Box}/CloseBtn");
        close.Clicked = OnNoticeCloseClick;
        _SelfTran.Find<Button>($"{Box}/NoticePrompt/Bg").Clicked = OnCancelPromptClick;
        var prompt = _SelfTran.Find<Label>($"{Box}/NoticePrompt");
        prompt.Text = LocalData.Instance.GetString("txt_noticeUI_NoticePromptLab");
        _SelfTran.Find<Label>($"{Box}/MapName").Text = LocalData.Instance.GetString("txt_noticeUI_MapName");
        close.Object.SetActive(NetFileMgr.IsServerOpen);
        prompt.Object.SetActive(NetFileMgr.IsServerOpen);
    }

    /// <summary>Today as the setting keeps it, on which the player wants to see no notices.</summary>
    public static string Today => World.Current.Clock.LocalNow.ToString("yyyy:MM:dd", CultureInfo.InvariantCulture);

    /// <summary>The player has ticked the notices away today.</summary>
    public static bool IsHiddenToday => Settings.Current.GetText(SettingKey) == Today;

    SceneObject Tick => _SelfTran!.Find<Sprite>($"{Box}/NoticePrompt/ok").Object;

    public void OpenSelf(IReadOnlyList<GameNoticeInfo> notices)
    {
        if (_SelfTran is null)
            return;

        var list = _SelfTran.Find<Grid>($"{Box}/LeftGrid");
        foreach (var notice in notices)
        {
            if (UIUtiliy.Open(PathDef.CommonGroup.NoticeCell, list.Object) is not { } item)
                break;

            var cell = new NoticeCellCtrl(item);
            cell.SetData(notice, PreItemClicked);
            _CellList.Add(cell);
        }

        if (_CellList.Count > 0)
            _CellList[0].Select(true);
        list.Reposition();
        Tick.SetActive(false);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code != UIMsg.MsgCode.OnNoticeClick || msg.Data is not GameNoticeInfo notice || _SelfTran.Missing())
            return;

        _SelfTran.Find<Label>($"{Box}/Title").Text = notice.Title;
        _SelfTran.Find<Label>($"{Box}/Sign").Text = notice.Sign;
        var view = _SelfTran.Find<ScrollView>($"{Box}/MessageScrollView");
        var message = view.Object.Find<Label>("Message");
        message.Text = notice.Content;
        view.ResetPosition();
        view.Enabled = message.Height > SeenHeight;
    }

    public void OnUpdate()
    {
    }

    public void DestroySelf() => _SelfTran?.Destroy();

    void PreItemClicked()
    {
        foreach (var cell in _CellList)
            cell.Select(false);
    }

    void OnNoticeCloseClick()
    {
        if (!NetFileMgr.IsServerOpen)
            return;

        DestroySelf();
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.CloseSvrNotice));
    }

    void OnCancelPromptClick()
    {
        var tick = Tick;
        tick.SetActive(!tick.ActiveSelf);
        Settings.Current.Set(SettingKey, tick.ActiveSelf ? Today : "");
        Settings.Current.Save();
    }
}
