using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>One of the clan's activities: what it is, when it is open, what it brings, and the way in.</summary>
public sealed class ActivityCellCtrl
{
    const string LeaveFirst = "txt_server_clan_leave_first";

    readonly ClanActivityInfo mData;
    readonly Label inside;

    public ActivityCellCtrl(SceneObject cell, ClanActivityInfo activity)
    {
        mData = activity;
        var row = activity.Raw;
        cell.Bind("Explain", ExplainBtnClick);
        cell.Bind("Opened/EntranceBtn", EntranceBtnClick);
        var reason = WhyNoEntry();
        cell.Find<Sprite>("Opened/EntranceBtn").SetGrey(reason is not null || !activity.IsOpen());
        cell.Find<Label>("Opened/Missing").Text = reason is null or LeaveFirst
            ? reason ?? ""
            : Tables.Format("txt_ClansActivity_Standing", NetData.Instance.ClanBuilds?.SoundCount);
        cell.Find<Label>("Title").Text = row.sActivityName;
        cell.Find<Sprite>("Opened/ActivitySprite").Image = row.sIconPath;
        cell.Find<Label>("Opened/Desc").Text = row.sIntroduction;
        cell.Find<Label>("Opened/OpenLeves").Text = row.iOpenLv < 1
            ? ""
            : Tables.GetString("txt_ClansActivity_OpenLeves") + Tables.Format("txt_ClansActivity_BuildLv", row.iOpenLv);
        inside = cell.Find<Label>("Opened/EntranceLabel");
        CountInside();
        cell.Find<Label>("Opened/OpenTimes").Text = activity.GetCurActivityPeriod() is { IsAllDay: true }
            ? "txt_clan_always_open"
            : NextOpening() is { } when ? Tables.GetString("txt_GlobalMapPanel_MapType_OpenTimeLabel") + when : "";
        var isRewarded = State is { isRewarded: true };
        cell.Find<Label>("Opened/AwardLab").Text = isRewarded ? "txt_clan_had_today" : "txt_ClansActivity_AwardLab";
        new ClanList(cell, "Opened/ScrollView").Fill(
            PathDef.Clans.ActivityItem, row.iListRewards, (slot, itemId) => new ActivityItem(slot, itemId, isRewarded));
    }

    ProtoGentesActivityState? State => MyClan?.lActivities?.Find(state => state.activityId == mData.Raw.iActivityID);

    public void CountInside() =>
        inside.Text = State is { } state ? Tables.Format("txt_ClansActivity_peopleNumbers", state.joinMemberNum) : "";

    static void Enter(ClanActivityInfo activity)
    {
        StartWait();
        Lobby?.C2SApplyEnterMap(activity.Raw.iMapId);
    }

    string? NextOpening() => (mData.GetCurActivityPeriod() ?? mData.GetOpenTime().Find(period => period.IsWaitOpen))?.StrTimePeriod
        ?? (mData.GetNextOpenPeriod(out var day) is null ? null : Tables.Format("txt_ClansActivity_NextOpen", mData.GetDayString(day)));

    /// <summary>The key of what keeps the player out, or the clan from defending its buildings; null for nothing.</summary>
    string? WhyNoEntry()
    {
        if (NetData.Instance.MainPlayerData is { IsSyncMap: true })
            return LeaveFirst;
        if (mData.Raw.iActivityID != NetClan.Activity_DefensePvp || NetData.Instance.ClanBuilds is not { } builds)
            return null;
        if (!builds.IsAllBuildSetup)
            return "txt_ClansActivity_BuildNeedLv1";

        return builds.IsAllBuildsValid ? null : "txt_ClansActivity_BuildNeedRepair";
    }

    void ExplainBtnClick() =>
        Post(UIMsg.MsgCode.ShowIntroducePublish, new PublishDescData(mData.Raw.sActivityName, mData.Raw.sDesc));

    /// <summary>The buildings are asked for first: they stand on the map, and may have changed since they were last seen.</summary>
    void EntranceBtnClick()
    {
        if (MyClan is null)
            return;

        if (!mData.IsOpen())
        {
            mData.TellClosed();
        }
        else if (mData.Raw.iActivityID is NetClan.Activity_NormalPvp or NetClan.Activity_DefensePvp)
        {
            NetworkManager.Instance.AskLobby<ProtoGentesBuildingListResponse>(
                new ActivityEnterCallBack(this), lobby => lobby.ProtoGentesBuildingListRequest(new()));
            StartWait();
        }
    }

    /// <summary>Goes in; to a defence only if all buildings stand and are whole.</summary>
    sealed class ActivityEnterCallBack(ActivityCellCtrl cell) : IUseItemCallback
    {
        public void Run()
        {
            if (NetData.Instance.ClanBuilds is null)
                MyLog.LogError("没有避难所建筑信息，无法进入避难所活动");
            else if (cell.WhyNoEntry() is { } reason)
                ShowTip(reason);
            else
                Enter(cell.mData);
        }
    }
}

/// <summary>One of the things that an activity brings.</summary>
sealed class ActivityItem : ItemCell
{
    public ActivityItem(SceneObject slot, int itemId, bool isGone) : base(slot, "Icon")
    {
        SetItem(itemId);
        slot.Find<Sprite>("Icon").SetGrey(isGone);
    }

    public void SetItem(int itemId) => Show(itemId);
}
