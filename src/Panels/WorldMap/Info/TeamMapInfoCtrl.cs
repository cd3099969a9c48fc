using CSV;
using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The pop-up about a team's dungeon: its danger and loot, and who waits there.</summary>
public sealed class TeamMapInfoCtrl(SceneObject uiRoot) : BaseMapInfoCtrl(uiRoot, PathDef.MainCity.MapInfo_Team)
{
    TeamMapStayPlayerListCtrl? mTeamMapStayPlayerListCtrl;

    public override void OpenMapInfo(CSVMapConfig mapData, MapCellCtrl? map)
    {
        base.OpenMapInfo(mapData, map);
        (mTeamMapStayPlayerListCtrl ??= new TeamMapStayPlayerListCtrl(mInfoTran)).Init(mapData.iMapID);
        MapDanger.Show(mInfoTran, mapData, mark => $"Difficulty/Diffculty_{mark}");
    }

    public override void OnUpate() => mTeamMapStayPlayerListCtrl?.OnUpate();

    public void ProcessMsg(UIMsg msg) => mTeamMapStayPlayerListCtrl?.ProcessMsg(msg);
}
