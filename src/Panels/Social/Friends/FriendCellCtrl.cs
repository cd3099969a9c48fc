/*
 * Adds to the common player row what the friend list needs: a frame for the chosen friend, a sign
 * for unread lines and a faded look for friends who are away. A click doesn't frame the row
 * itself; it posts SelectFriend, and the list then sets or clears the frames through SelectEffect
 * and UnSelectEffect.
 */
using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A row of the friend list. A friend who isn't in is grey.</summary>
sealed class FriendCellCtrl : FriendCellBase
{
    const float AwayAlpha = 0.4f;

    readonly SceneObject _Border;
    readonly SceneObject _ChatSign;
    readonly Sprite _LevelBg;
    readonly Material? grey = Greying.Material;

    public FriendCellCtrl(SceneObject uiroot) : base(uiroot)
    {
        _Border = uiroot.Find("Border")!;
        _ChatSign = uiroot.Find("ChatSign")!;
        _LevelBg = uiroot.Find<Sprite>("LevelBg");
        uiroot.Get<Button>()!.Clicked = OnCellClick;
    }

    public override void UpdateData(long playerId)
    {
        // Must come first: it sets PlayerId, by which the two calls below look up the friend.
        base.UpdateData(playerId);
        ReceiveChatMsg();
        RefreshOnLineState();
    }

    /// <summary>Frames the row of the chosen friend.</summary>
    public void SelectEffect() => _Border.SetActive(true);

    public void UnSelectEffect() => _Border.SetActive(false);

    /// <summary>Marks the row while the friend's lines are unread.</summary>
    public void ReceiveChatMsg() => _ChatSign.SetActive(Friends?.FriendsReceiveNewMsg.Contains(PlayerId) == true);

    void RefreshOnLineState()
    {
        if (Friends?.GetFriendProperty(PlayerId) is not { } friend)
            return;

        Portraits.DrawWith(friend.IsOnline ? null : grey);
        // Set both ways, since a recycled row may still be faded from the friend it showed before.
        var alpha = friend.IsOnline ? 1 : AwayAlpha;
        _FriendName.Color = _FriendName.Color.WithAlpha(alpha);
        _FriendLv.Color = _FriendLv.Color.WithAlpha(alpha);
        _LevelBg.Color = _LevelBg.Color.WithAlpha(alpha);
    }

    void OnCellClick()
    {
        // An empty cell has PlayerId 0 and a framed row is already chosen, so neither posts
        // anything.
        if (PlayerId > 0 && !_Border.ActiveSelf)
            Post(UIMsg.MsgCode.SelectFriend, PlayerId);
    }
}
