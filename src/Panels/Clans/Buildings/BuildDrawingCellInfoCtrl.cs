using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>What a building's next level takes from the depot, or how far its repair has come.</summary>
public sealed class BuildDrawingCellInfoCtrl
{
    const string NoResource = "txt_ClanBuild_LvUpNoResource", NeedLead = "txt_ClanBuild_NeedLead";

    readonly SceneObject mUIRoot;
    readonly Sprite _Icon;
    readonly Label name;
    readonly Label _Level;
    readonly Label _PeopleNum;

    /// <summary>What the buildings are for that give no room.</summary>
    readonly Label brings;
    readonly Label _Title;
    readonly Label whyNot;
    readonly Label _RepairState;
    readonly Label _RepairTime;
    readonly Sprite _RepairProgress;
    readonly SceneObject _LvMax;
    readonly SceneObject _CraftBtn;
    readonly SceneObject _RepairBtn;
    readonly Grid _CellGrid;
    NetClanBuilding? _Info;
    int mnPrevRepairTime;

    public BuildDrawingCellInfoCtrl(SceneObject uiRoot, SceneObject mRroot)
    {
        mUIRoot = uiRoot;
        _Icon = mRroot.Find<Sprite>("Right/ItemIcon");
        name = mRroot.Find<Label>("Right/Name");
        _Level = mRroot.Find<Label>("Right/LevesNum");
        _PeopleNum = mRroot.Find<Label>("Right/PeopleNum");
        brings = mRroot.Find<Label>("Right/Brings");
        _Title = mRroot.Find<Label>("Right/Title");
        whyNot = mRroot.Find<Label>("Right/WhyNot");
        _LvMax = mRroot.Find<Sprite>("Right/lvMax").Object;
        _CraftBtn = mRroot.Bind("Right/CraftBtn", CraftBtnClick);
        _RepairBtn = mRroot.Find<Button>("Right/RepairBtn").Object;
        _RepairState = _RepairBtn.Find<Label>("CraftLabel");
        _RepairTime = _RepairBtn.Find<Label>("RepairTime");
        _RepairProgress = _RepairBtn.Find<Sprite>("CraftBg");
        _CellGrid = mRroot.Find<Grid>("Right/Grid");
    }

    static int StepSeconds => Math.Max(1, Tables.Globals.BuildingRepairTime);

    /// <summary>Repair steps left; each is paid for.</summary>
    int StepsLeft => (mnPrevRepairTime + StepSeconds - 1) / StepSeconds;

    public void UpdateInfo(NetClanBuilding building)
    {
        _Info = building;
        RefreshStuff();
    }

    public void RefreshStuff()
    {
        if (_Info is not { Data: var row } building)
            return;

        var next = Tables.ClanBuilding.GetBuilding(row.iFuncID, row.iFuncLv + 1);
        var room = building.IsDamaged ? null : row.iFuncID switch
        {
            NetClanBuilds.Func_Main => next is null ? "txt_Clan_Build_MainMemberMax" : "txt_Clan_Build_MainMember",
            NetClanBuilds.Func_Depot => next is null ? "txt_Clan_Build_DepotStorageMax" : "txt_Clan_Build_DepotStorage",
            _ => null,
        };
        _Icon.Image = row.sIconPath;
        name.Text = row.sName;
        _PeopleNum.Text = room is null ? "" : Tables.Format(room, row.sFuncParam, next?.sFuncParam);
        var use = $"txt_Clan_Build_Brings_{row.iFuncID}";
        brings.Text = Tables.HasString(use) ? Tables.GetString(use) : "";
        _LvMax.SetActive(!building.IsDamaged && next is null);
        _CraftBtn.SetActive(!building.IsDamaged);
        var reason = NetData.Instance is { MyClan: { } clan, ClanBuilds: { } builds } ? WhyNotRaised(building, builds, clan) : "";
        _CraftBtn.Get<Sprite>()!.SetGrey(reason is not null);
        whyNot.Text = building.IsDamaged || string.IsNullOrEmpty(reason) ? ""
            : (reason is NoResource or NeedLead ? TellWanted(building) : null) ?? Tables.GetString(reason);
        _RepairBtn.SetActive(building.IsDamaged);
        _Title.Object.SetActive(!_LvMax.ActiveSelf);
        _Title.Text = Tables.GetString(building.IsDamaged ? "txt_Clan_Build_RepairStuff" : "txt_Clan_Build_NeedStuff");
        if (building.IsDamaged)
        {
            ShowRepair(building);
            return;
        }

        _Level.Text = next is null ? Tables.GetString("txt_Clan_Build_LevelDescMax")
            : Tables.Format("txt_Clan_Build_LevelDesc", row.iFuncLv, next.iFuncLv);
        CreateStuffItems(building.UpdateItems, 1, 0);
    }

    /// <summary>Counts a repair down, and asks the server again after each of its steps.</summary>
    public void OnUpdate()
    {
        if (_Info is not { State: NetClanBuilding.Repairing } building)
            return;

        ShowProgress(building);
        if (building.RepairTime == mnPrevRepairTime)
            return;

        var steps = StepsLeft;
        ShowTime(building.RepairTime);
        if (StepsLeft == steps)
            return;

        Lobby?.ProtoGentesBuildingListRequest(new());
        StartWait();
    }

    static string? WhyNotRaised(NetClanBuilding building, NetClanBuilds builds, NetClan clan)
    {
        var function = building.Data.iFuncID;
        var level = building.Data.iFuncLv;
        if (function != NetClanBuilds.Func_Main && level >= builds.GetBuilding(NetClanBuilds.Func_Main)?.Data.iFuncLv)
            return "txt_ClanBuild_OverMainLv";
        if (level >= Tables.ClanBuilding.GetBuildingMaxLv(function))
            return "txt_ClanBuild_ReachMaxLv";
        if (building.UpdateItems.Exists(item => builds.GetDepotItemCount(item.itemId) < item.itemCount))
            return NoResource;

        return clan.MyPosition >= NetClan.Member ? NeedLead : null;
    }

    /// <summary>
    /// A neighbour who leads the clan raises a building once the storehouse can also mend all four afterwards. Says what that still takes; null for
    /// nothing, or when the building doesn't wait for it.
    /// </summary>
    static string? TellWanted(NetClanBuilding building)
    {
        if (NetData.Instance is not { MyClan: { MyPosition: >= NetClan.Member, IsLedByNeighbour: true }, ClanBuilds: { } builds })
            return null;

        List<(int, int)> wanted =
        [
            .. from item in builds.lBuilds.SelectMany(static other => other.RepairItems).Concat(building.UpdateItems)
               group item.itemCount by item.itemId into kind
               let lacking = kind.Sum() - builds.GetDepotItemCount(kind.Key)
               where lacking > 0
               select (kind.Key, lacking),
        ];
        return wanted.Count == 0 ? null : Tables.Format("txt_ClanBuild_StillWanted", Tables.ListItems(wanted));
    }

    /// <summary>Another leader may have raised it while the question was open.</summary>
    static void Raise(NetClanBuilding building, int level)
    {
        if (building.Data.iFuncLv == level - 1)
            SendLvUpRequest(building.Data.iFuncID);
        else
            ShowTip("txt_ClanBuild_RaisedAlready");
    }

    static void SendLvUpRequest(int function)
    {
        Lobby?.ProtoGentesBuildingLevelUpRequest(new() { buildingId = function });
        StartWait();
    }

    void ShowRepair(NetClanBuilding building)
    {
        _RepairState.Text =
            Tables.GetString(building.State == NetClanBuilding.Repairing ? "txt_Clan_Build_Repairing" : "txt_Clan_Build_WaitRepair");
        _Level.Text = Tables.Format("txt_Clan_Build_BrokenRate", NetClanBuilding.Intact - building.Broken);
        ShowTime(building.RepairTime);
        ShowProgress(building);

        // The step under way has been paid for.
        CreateStuffItems(building.RepairItems, StepsLeft, building.State == NetClanBuilding.Repairing ? 1 : 0);
    }

    void ShowTime(int seconds)
    {
        mnPrevRepairTime = seconds;
        _RepairTime.Text = seconds < 1 ? "" : Tables.Format("txt_Clan_Build_RepairTime", Tools.FormatTime_hms(seconds));
    }

    /// <summary>Shows how much of the repair step under way is done. A step that waits for its materials hasn't begun.</summary>
    void ShowProgress(NetClanBuilding building) =>
        _RepairProgress.Fill = building.State == NetClanBuilding.Repairing ? 1 - building.fRepairTime % StepSeconds / StepSeconds : 0;

    void CreateStuffItems(List<ProtoBaseItem> items, int multiply, int paid)
    {
        UIUtiliy.ClearEntries(_CellGrid.Object);
        foreach (var item in items)
        {
            var held = NetData.Instance.ClanBuilds?.GetDepotItemCount(item.itemId) ?? 0;
            var needed = multiply * item.itemCount;
            new ClansDepotDonateItem(_CellGrid.Object).ShowNeed(
                item.itemId, Math.Max(held, Math.Min(held + paid * item.itemCount, needed)), needed);
        }

        _CellGrid.Reposition();
    }

    void Ask(NetClanBuilding building, int level) =>
        UIPopUpMessage.ShowMsgYesNo(mUIRoot, Tables.Format("txt_Clan_BuildingLvUpConfirm", level), () => Raise(building, level));

    void CraftBtnClick()
    {
        if (_Info is not { Data: var row } building || NetData.Instance is not { MyClan: { } clan, ClanBuilds: { } builds })
            return;

        if (WhyNotRaised(building, builds, clan) is { } reason)
            ShowTip(reason);
        else
            Ask(building, row.iFuncLv + 1);
    }
}

/// <summary>One material, beside what the depot holds of it.</summary>
sealed class ClansDepotDonateItem(SceneObject grid) : ItemCell(UIUtiliy.Make(PathDef.Clans.ClanBuildStuffItem, grid));
