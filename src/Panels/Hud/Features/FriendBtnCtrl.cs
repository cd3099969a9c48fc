using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Opens the friends, or tells which building that takes.</summary>
public sealed class FriendBtnCtrl : MenuButton
{
    const int FriendsTab = 1;
    const int ApplicationsTab = 2;

    /// <summary>A person who has asked or written while the player was away or on another map still waits.</summary>
    public FriendBtnCtrl(SceneObject parentTr) : base(parentTr, PathDef.MainCity.MainMenuFriend, "txt_FriendPanel_Friend_TabLable") =>
        EnableShowRedSign(SomebodyApplies || SomebodyWrote);

    static bool SomebodyApplies => State.MainPlayerData?.Friends is { HaveApplyMsg: true };

    static bool SomebodyWrote => State.MainPlayerData?.Friends is { } friends && friends.FriendsReceiveNewMsg.Exists(friends.IsFriend);

    public static void OpenFriendPanel() => Open(UIMsg.MsgCode.OpenFriendsPanel, SomebodyApplies ? ApplicationsTab : FriendsTab);

    public static void AnswerFriend(long friendId) => Open(UIMsg.MsgCode.AnswerFriend, friendId);

    static void Open(UIMsg.MsgCode panel, object content)
    {
        if (State.MainPlayerData is not { IsNearDeathState: false })
            return;

        if (State.MyHomeData is not { SignalTowerOpened: true })
        {
            Post(UIMsg.MsgCode.ShowDrawingNotice, LocalData.Instance.Globals.SignalTower);
            return;
        }

        Post(UIMsg.MsgCode.CancelOpenChest);
        Post(panel, content);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.RefreshFriendChatMsg:
                EnableShowRedSign(true);
                break;
            case UIMsg.MsgCode.ToggleFriendPanel:
                OpenFriendPanel();
                break;
            case UIMsg.MsgCode.RefreshFriendApply or UIMsg.MsgCode.RefreshFriendRedSign:
                EnableShowRedSign(SomebodyApplies);
                break;
            case UIMsg.MsgCode.FriendBuildingDone when State.MyHomeData is { SignalTowerOpened: true }:
                EnableShow(true);
                MyRoot.Parent?.Get<Table>()?.Reposition();
                break;
        }
    }

    protected override void OnPressed() => OpenFriendPanel();
}
