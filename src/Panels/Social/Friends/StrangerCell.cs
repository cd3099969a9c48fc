using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>A player who can be asked to be a friend.</summary>
abstract class StrangerCell : FriendCellBase, UIApplayCallBack
{
    protected StrangerCell(SceneObject selfTr) : base(selfTr) => selfTr.Find<Button>("AddBtn").Clicked = OnBtnAddClick;

    /// <summary>The application has been made. The row may have gone with its scene.</summary>
    public void CallBackFunction()
    {
        if (_SelfTran.Missing())
            return;

        _SelfTran.Find("AddBtn")!.SetActive(false);
        _SelfTran.Find("AppliedSign")!.SetActive(true);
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
sealed class RecommendFriendItemCtrl(SceneObject selfTr) : StrangerCell(selfTr)
{
    public override void UpdateData(long playerId) => Show(playerId, Friends?.GetRecommendFriendData(playerId));
}

/// <summary>A player whom a search has found.</summary>
sealed class SearchFriendItemCtrl(SceneObject selfTr) : StrangerCell(selfTr)
{
    public void UpdateData(ProtoFriendSearch result) => Show(
        result.playerId,
        new FriendProperty(result.playerId, result.name, result.level, result.role, result.contry, NetFriendData.OnlineState, false));
}
