using Engine;
using NetFileUtils;
using Wyx.Services;
using Zell.Messages;

namespace Zell.UI;

/// <summary>One notice in the list beside the text.</summary>
public sealed class NoticeCellCtrl
{
    readonly Label _NoticeTitle;
    readonly SceneObject _NormalBg;
    readonly SceneObject _SelectBg;
    GameNoticeInfo? _noticeInfo;
    Action? _PreItemClick;

    public NoticeCellCtrl(SceneObject cell)
    {
        _NoticeTitle = cell.Find<Label>("NoticeName");
        _NormalBg = cell.Find<Sprite>("NormalBg").Object;
        _SelectBg = cell.Find<Sprite>("SelectBg").Object;
        cell.Find<Button>("").Clicked = OnCellClick;
    }

    /// <param name="preClick">Runs before a click selects this notice.</param>
    public void SetData(GameNoticeInfo info, Action preClick)
    {
        _noticeInfo = info;
        _PreItemClick = preClick;
        _NoticeTitle.Text = info.Name;
        Select(false);
    }

    public void Select(bool isSelected)
    {
        _SelectBg.SetActive(isSelected);
        _NormalBg.SetActive(!isSelected);
        _NoticeTitle.Color = TabInk.Of(isSelected);
        if (isSelected && _noticeInfo is not null)
            WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.OnNoticeClick, _noticeInfo));
    }

    void OnCellClick()
    {
        _PreItemClick?.Invoke();
        Select(true);
    }
}
