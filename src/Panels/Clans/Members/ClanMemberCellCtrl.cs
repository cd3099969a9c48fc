using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>One member in the list of the player's clan.</summary>
public sealed class ClanMemberCellCtrl
{
    const int Online = 1;
    const int Impeached = 2;

    readonly ProtoGentesMember _MemberInfo;
    readonly Sprite _NormalBg;
    readonly SceneObject _SelectBg;
    readonly Label _Job;
    readonly Label[] labels;
    readonly Sprite flag;

    public ClanMemberCellCtrl(SceneObject cell, ProtoGentesMember member)
    {
        SelfTran = cell;
        _MemberInfo = member;
        _NormalBg = cell.Find<Sprite>("NormalBg");
        _SelectBg = cell.Find<Sprite>("SelectBg").Object;
        _Job = cell.Find<Label>("Job");
        var state = cell.Find<Label>("MemberState");
        var contribution = cell.Find<Label>("Contribute");
        flag = cell.Find<Sprite>("NationFlagLogo");
        labels = [state, contribution, _Job, cell.Find<Label>("MemberName"), cell.Find<Label>("MemberLevel")];
        cell.GetOrAdd<Button>().Clicked = CellClick;

        state.Text = member.state switch
        {
            Impeached => "弹劾中",
            Online => Tables.GetString("txt_friend_online_state"),
            _ => GetOffLineTime(member.outLineTime),
        };
        contribution.Text = Number(member.contributionValue);
        var role = member.roleId is 1 or 2 ? member.roleId : 3;
        ShowPerson(cell, "Member", "MemberLevel", (member.playerId, role, member.playerName, member.level));
        ShowFlag();
        RefreshJob();
        if (IsMe)
            SelectEffect(false);
    }

    public SceneObject SelfTran { get; }

    public long MemberId => _MemberInfo.playerId;

    public string MemberName => _MemberInfo.playerName;

    public int MemberType => _MemberInfo.position;

    public bool CanImpeach => Since(_MemberInfo.outLineTime).Days >= Tables.Globals.GetIntValue("NotLoggedTime");

    bool IsMe => MemberId == NetData.Instance.MainPlayerData?.PlayerId;

    /// <summary>How long ago somebody left, in the largest unit that has passed.</summary>
    public static string GetOffLineTime(long outLineTime)
    {
        var away = outLineTime < 1 ? TimeSpan.Zero : Since(outLineTime);
        return away switch
        {
            { TotalDays: > 1 } => Tables.Format("txt_clan_offline_days", away.Days),
            { TotalHours: > 1 } => Tables.Format("txt_clan_offline_hours", (int)away.TotalHours),
            { TotalMinutes: > 1 } => Tables.Format("txt_clan_offline_minutes", (int)away.TotalMinutes),
            { TotalSeconds: > 0 } => Tables.Format("txt_clan_offline_seconds", (int)away.TotalSeconds),
            _ => Tables.GetString("txt_clan_offline_rightnow"),
        };
    }

    public void RefreshJob() => _Job.Text = Tables.GetString($"txt_clan_position_{MemberType}");

    /// <summary>The player's own row stays lit.</summary>
    public void SelectEffect(bool isSelected)
    {
        var isLit = isSelected || IsMe;
        _NormalBg.Color = isLit ? ClansCellCtrl.SelectColor : ClansCellCtrl.NormalColor;
        _SelectBg.SetActive(isSelected);
        foreach (var label in labels)
            label.Color = isLit ? MoveColors._BrownTextColor : ClansCellCtrl.GrayTextColor;
        flag.Color = isLit ? Color.White : ClansCellCtrl.GrayTextColor;
    }

    static TimeSpan Since(long time) => GlobalDate.Now - Tools.JavaTime2DateTime(time);

    void ShowFlag()
    {
        if (_MemberInfo.contry == FriendProperty.NoCountry)
            flag.Image = PathDef.UnitedNationFlag;
        else if (Tables.GlobalMap.TryGetValue(_MemberInfo.contry, out var country))
            flag.Image = country.sNationFlag;
        else
            MyLog.LogError($"氏族成员列表内{MemberName}成员的国家出现问题");
    }

    void CellClick()
    {
        if (IsMe)
            return;

        if (_MemberInfo is { position: NetClan.Leader, state: Impeached })
            ShowTip("txt_impeach_leader_tip");
        else
            Post(UIMsg.MsgCode.SelectClanMember, MemberId);
    }
}
