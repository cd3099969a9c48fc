using Engine;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>A player who would like to be a friend, and the two answers.</summary>
sealed class ApplyFriendItemCtrl : FriendCellBase
{
    public ApplyFriendItemCtrl(SceneObject selfTr) : base(selfTr)
    {
        selfTr.Find<Button>("AgreeBtn").Clicked = AgreeBtnClick;
        selfTr.Find<Button>("RefuseBtn").Clicked = RefuseBtnClick;
    }

    enum FriendApplyTypes
    {
        Agree = 1,
        Refuse = 2,
    }

    void AgreeBtnClick() => Answer(FriendApplyTypes.Agree);

    void RefuseBtnClick() => Answer(FriendApplyTypes.Refuse);

    /// <summary>The row goes at once; a new friend comes from the server.</summary>
    void Answer(FriendApplyTypes answer)
    {
        NetworkManager.Instance.MapProxy?.ProtoDealFriendApplicationRequest(new() { playerId = PlayerId, dealType = (int)answer });
        Friends?.RemoveFriendApply(PlayerId);
        Post(UIMsg.MsgCode.RefreshFriendApply);
    }
}
