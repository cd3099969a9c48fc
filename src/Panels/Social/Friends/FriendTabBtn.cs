/*
 * Draws one tab in its open or closed look, with a red sign for news. A click changes nothing
 * here: it posts SelectFriendTab with the tab's number, and the panel that handles the message
 * then calls OpenState or CloseState.
 */
using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>One of the two tabs of the friends panel.</summary>
sealed class FriendTabBtn
{
    /// <summary>
    /// The panel uses 0 for no open tab, so no tab may have that number.
    /// </summary>
    public const int TabType_FriendsList = 1;
    public const int TabType_AddFriends = 2;

    readonly SceneObject _NormalBg;
    readonly SceneObject _SelectBg;
    readonly Label _StateLabel;
    readonly SceneObject news;

    public FriendTabBtn(SceneObject uiroot, int tab)
    {
        _NormalBg = uiroot.Find("NormalBg")!;
        _SelectBg = uiroot.Find("SelectBg")!;
        _StateLabel = uiroot.Find<Label>("TabLabel");
        news = uiroot.Find("RedSign")!;
        uiroot.Get<Button>()!.Clicked = () => Post(UIMsg.MsgCode.SelectFriendTab, tab);
    }

    public void OpenState() => Show(true);

    public void CloseState() => Show(false);

    public void ShowNews(bool hasNews) => news.SetActive(hasNews);

    void Show(bool isOpen)
    {
        _NormalBg.SetActive(!isOpen);
        _SelectBg.SetActive(isOpen);
        _StateLabel.Color = TabInk.Of(isOpen);
    }
}
