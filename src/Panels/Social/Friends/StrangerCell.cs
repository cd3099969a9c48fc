using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>A player who can be asked to be a friend.</summary>
abstract class StrangerCell : FriendCellBase, UIApplayCallBack
{
    bool isFriend;

    protected StrangerCell(SceneObject selfTr) : base(selfTr) => selfTr.Find<Button>("AddBtn").Clicked = OnBtnAddClick;

    /// <summary>The application has been made. The row may have gone with its scene.</summary>
    public void CallBackFunction()
    {
        if (_SelfTran.Missing())
            return;

        ShowSign("txt_apply_clan");
    }

    /// <summary>Tells in place of the button that the two have become friends, and offers it again when they have parted.</summary>
    public void RefreshFriendship()
    {
        var wasFriend = isFriend;
        isFriend = Friends?.IsFriend(PlayerId) == true;
        if (isFriend != wasFriend)
            ShowSign(isFriend ? "txt_friend_sign_now" : null);
    }

    /// <param name="text">What stands there in place of the button; null for the button.</param>
    void ShowSign(string? text)
    {
        var sign = _SelfTran.Find<Label>("AppliedSign");
        sign.Object.SetActive(text is not null);
        sign.Text = text ?? "";
        _SelfTran.Find("AddBtn")!.SetActive(text is null);
    }

    void OnBtnAddClick()
    {
        if (Friends?.IsFriend(PlayerId) == true)
        {
            ShowTip("txt_already_yourFriend");
        }
        else if (PlayerId == NetData.Instance.MainPlayerData?.PlayerId)
        {
            ShowTip("txt_not_addFriend_self");
        }
        else if (PlayerId != 0)
        {
            NetworkManager.Instance.UIApplyCallBack = this;
            NetworkManager.Instance.MapProxy?.ProtoAddFriendApplicationRequest(new() { playerId = PlayerId });
            StartWait();
        }
    }
}

/// <summary>A player whom the server recommends.</summary>
sealed class RecommendFriendItemCtrl : StrangerCell
{
    public RecommendFriendItemCtrl(SceneObject selfTr, long playerId) : base(selfTr) => UpdateData(playerId);

    public override void UpdateData(long playerId) => Show(playerId, Friends?.GetRecommendFriendData(playerId));
}

/// <summary>A player whom a search has found.</summary>
sealed class SearchFriendItemCtrl : StrangerCell
{
    public SearchFriendItemCtrl(SceneObject selfTr, ProtoFriendSearch result) : base(selfTr) => Show(
        result.playerId,
        new FriendProperty(result.playerId, result.name, result.level, result.role, result.contry, NetFriendData.OnlineState, false));
}
