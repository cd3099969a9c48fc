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

    public static void Agree(long playerId) => Answer(playerId, FriendApplyTypes.Agree);

    void AgreeBtnClick() => Agree(PlayerId);

    void RefuseBtnClick() => Answer(PlayerId, FriendApplyTypes.Refuse);

    /// <summary>The row goes at once; a new friend comes from the server.</summary>
    static void Answer(long playerId, FriendApplyTypes answer)
    {
        NetworkManager.Instance.MapProxy?.ProtoDealFriendApplicationRequest(new() { playerId = playerId, dealType = (int)answer });
        Friends?.RemoveFriendApply(playerId);
        Post(UIMsg.MsgCode.RefreshFriendApply);
    }
}
