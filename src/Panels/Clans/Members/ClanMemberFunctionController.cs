using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using static Zell.UI.ClanParts;
using static Zell.UI.ClansInfoWidgetController;

namespace Zell.UI;

/// <summary>The menu at a member's row, with what the player's rank lets him do about that member.</summary>
public sealed class ClanMemberFunctionController
{
    const float Lowest = -160;
    const float ButtonHeight = 45;
    const float Margins = 20;

    readonly SceneObject _UIRoot;
    readonly SceneObject _SelfTran;
    readonly Sprite _Bg;
    readonly Table _FuncTable;
    readonly SceneObject _AddFriendBtn;
    readonly SceneObject _LeaderBtn;
    readonly SceneObject _ViceLeaderBtn;
    readonly SceneObject _DismissMemberBtn;
    readonly SceneObject _ImpeachBtn;
    readonly TweenAlpha twAlpha;
    long _MemberId;
    int _MemberType;
    string _MemberName = "";
    bool _IsFriend;

    public ClanMemberFunctionController(SceneObject uiRoot, SceneObject root)
    {
        _UIRoot = uiRoot;
        _SelfTran = root;
        root.Bind("mask", CloseUIClick);
        twAlpha = root.Find<TweenAlpha>("Func");
        _Bg = root.Find<Sprite>("Func/Bg");
        _FuncTable = root.Find<Table>("Func/Table");
        _AddFriendBtn = root.Bind("Func/Table/AddFriendBtn", AddFriendClick);
        _LeaderBtn = root.Bind("Func/Table/LeaderBtn", ChangeLeaderClick);
        _ViceLeaderBtn = root.Bind("Func/Table/ViceLeaderBtn", ViceLeaderClick);
        _DismissMemberBtn = root.Bind("Func/Table/DismissMemberBtn", DismissMemberClick);
        _ImpeachBtn = root.Bind("Func/Table/ImpeachBtn", ImpeachBtnClick);
        root.SetActive(false);
    }

    public void ShowMemberFunc(long memberId, string name, int position, int myPosition, Vector3 place, bool canImpeach)
    {
        _SelfTran.SetActive(true);
        _MemberId = memberId;
        _MemberName = name;
        _MemberType = position;
        var menu = twAlpha.Transform;
        menu.Position = place;
        menu.LocalPosition = menu.LocalPosition with { Y = Math.Max(Lowest, menu.LocalPosition.Y) };

        _IsFriend = NetData.Instance.MainPlayerData?.Friends?.IsFriend(memberId) ?? false;
        _AddFriendBtn.Get<Sprite>()?.SetGrey(_IsFriend);
        _AddFriendBtn.Find<Label>("btnLabel").Text = _IsFriend ? "txt_clan_befriended" : "txt_clan_befriend";
        var isLeader = position == MemberJobTypeLeader;
        _ImpeachBtn.SetActive(canImpeach && isLeader);
        _LeaderBtn.SetActive(myPosition == MemberJobTypeLeader && !isLeader);
        _ViceLeaderBtn.SetActive(_LeaderBtn.ActiveSelf);
        _ViceLeaderBtn.Find<Label>("btnLabel").Text =
            Tables.GetString(position == MemberJobTypeMember ? "txt_add_vice_leader" : "txt_remove_vice_leader");
        _DismissMemberBtn.SetActive(myPosition != MemberJobTypeMember && !isLeader);

        _FuncTable.Reposition();
        _Bg.Height = ButtonHeight * _FuncTable.Object.Children.Count(button => button.ActiveSelf) + Margins;
        twAlpha.PlayForward();
    }

    public void CloseUIClick()
    {
        _SelfTran.SetActive(false);
        twAlpha.ResetToBeginning();
    }

    static void SendGentesPositionRequest(long heir) => Lobby?.ProtoTransforGentesPositionRequest(new() { memberId = heir });

    void AddFriendClick()
    {
        if (NetData.Instance.MyHomeData is not { SignalTowerOpened: true })
            Post(UIMsg.MsgCode.ShowDrawingNotice, Tables.Globals.SignalTower);
        else if (!_IsFriend)
            NetworkManager.Instance.MapProxy?.ProtoAddFriendApplicationRequest(new() { playerId = _MemberId });
    }

    void ChangeLeaderClick()
    {
        var heir = _MemberId;
        UIPopUpMessage.ShowMsgYesNo(
            _UIRoot, Tables.Format("txt_clan_changeleader_warning", Markup.Escape(_MemberName)), () => SendGentesPositionRequest(heir));
    }

    void ViceLeaderClick()
    {
        var rank = _MemberType == MemberJobTypeMember ? MemberJobTypeViceLeader : MemberJobTypeMember;
        if (rank == MemberJobTypeViceLeader && MyClan?.GetPositionCount(rank) >= Tables.Globals.ClanViceLeaderMaxNum)
            ShowTip("txt_clan_reach_viceleadermax");
        else
            Lobby?.ProtoSetGentesPositionRequest(new() { memberId = _MemberId, position = rank });
    }

    void DismissMemberClick()
    {
        var member = _MemberId;
        CloseUIClick();
        UIPopUpMessage.ShowMsgYesNo(_UIRoot, Tables.Format("txt_clan_expel_ask", _MemberName),
            () => Lobby?.ProtoKickOutGentesRequest(new() { memberId = member }));
    }

    void ImpeachBtnClick() => UIPopUpMessage.ShowMsgYesNo(_UIRoot, Tables.GetString("txt_impeach_start_tip"), () =>
    {
        Lobby?.C2SImpeachment(new());
        if (_SelfTran.Exists())
            CloseUIClick();
    });
}
