using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>One clan in the list.</summary>
public sealed class ClansCellCtrl
{
    public static readonly Color NormalColor = new(0, 0, 0, 0.2f);
    public static readonly Color SelectColor = new(1, 1, 1, 0.07f);
    public static readonly Color GrayTextColor = Color.FromBytes(135, 132, 126);

    readonly ProtoBaseGentes mInfo;
    readonly Sprite _NormalBg;
    readonly SceneObject _SelectBg;
    readonly Label _ApplyState;
    readonly Label _PeopleNumber;
    readonly Label _Leader;
    readonly Label ClansName;

    public ClansCellCtrl(SceneObject cell, ProtoBaseGentes info)
    {
        mInfo = info;
        _NormalBg = cell.Find<Sprite>("NormalBg");
        _SelectBg = cell.Find<Sprite>("SelectBg").Object;
        _ApplyState = cell.Find<Label>("ApplyState");
        _PeopleNumber = cell.Find<Label>("PeopleNumber");
        _Leader = cell.Find<Label>("Leader");
        ClansName = cell.Find<Label>("ClansName");
        cell.GetOrAdd<Button>().Clicked = CellClick;
        ClansName.Plain = CutName(info.genName);
        _Leader.Plain = CutName(info.leaderName);
        cell.Find("Friend")!.SetActive(NetData.Instance.MainPlayerData?.Friends?.Knows(info.leaderName) == true);
        _PeopleNumber.Text = Share(info.genMemberNum, info.memberMaxLimit);
        UpdateApplyState();
    }

    public long ClanID => mInfo.genId;

    public void UpdateApplyState() => _ApplyState.Text = Tables.GetString(mInfo.applayState >= 1 ? "txt_apply_clan" : "txt_not_apply_clan");

    public void SelectEffect(bool isSelected)
    {
        _NormalBg.Color = isSelected ? SelectColor : NormalColor;
        _SelectBg.SetActive(isSelected);
        _ApplyState.Color = _PeopleNumber.Color = _Leader.Color = ClansName.Color = isSelected ? MoveColors._BrownTextColor : GrayTextColor;
    }

    void CellClick() => Post(UIMsg.MsgCode.SelectClan, mInfo);
}
