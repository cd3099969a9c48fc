using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The clan's buildings, and what the chosen one needs next.</summary>
public sealed class ClansBuildWeightController : ClanView
{
    /// <summary>The function of the building that was chosen last; 0 before any.</summary>
    [ThreadStatic] static int _prev_select_buildId;

    readonly BuildDrawingCellInfoCtrl _Info;
    List<DonationRefugeItemCellCtrl> _CellList = [];

    public ClansBuildWeightController(SceneObject uiRoot, SceneObject subWidget) : base(PathDef.Clans.ClansBuildWeight, subWidget) =>
        _Info = new BuildDrawingCellInfoCtrl(uiRoot, _SelfTran);

    public override void OpenSelf()
    {
        if (NetData.Instance.ClanBuilds is not { lBuilds: [var first, ..] } builds)
            return;

        _CellList = new ClanList(_SelfTran, "ScrollView").Fill(
            PathDef.Clans.DonationRefugeItemCell, builds.lBuilds, (cell, building) => new DonationRefugeItemCellCtrl(cell, building));
        UpdateSelect(builds.GetBuilding(_prev_select_buildId) ?? first);
    }

    public override void OnUpdate() => _Info.OnUpdate();

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.OnClanBuildingClicked)
        {
            UpdateSelect((NetClanBuilding)msg.Data!);
        }
        else if (msg.Code == UIMsg.MsgCode.ClanUpdateBuilding)
        {
            _CellList.ForEach(cell => cell.Refresh());
            _Info.RefreshStuff();
        }
    }

    void UpdateSelect(NetClanBuilding building)
    {
        _prev_select_buildId = building.Data.iFuncID;
        _CellList.ForEach(cell => cell.Select(cell.Info == building));
        _Info.UpdateInfo(building);
    }
}
