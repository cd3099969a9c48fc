using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.NetTeamMapStateData;

namespace Zell.UI;

/// <summary>The pop-up about a team's dungeon: its danger and loot, who waits there, and whether the player has left his things inside.</summary>
public sealed class TeamMapInfoCtrl(SceneObject uiRoot) : BaseMapInfoCtrl(uiRoot, PathDef.MainCity.MapInfo_Team)
{
    TeamMapStayPlayerListCtrl? mTeamMapStayPlayerListCtrl;

    /// <summary>A dungeon in which the player has been is shut for a while, but not before he could fetch what he has lost there.</summary>
    protected override string? Hindrance
    {
        get
        {
            if (base.Hindrance is { } hindrance)
                return hindrance;
            if (_MapData?.iMapID is not { } mapId || NetData.Instance is not { AllTeamMapStateDatas: { } dungeons, MainPlayerData: { } player })
                return null;

            var isShut = dungeons.GetTeamMapState(mapId) switch
            {
                TeamMapState.DungeonExist => !dungeons.MayFetch(mapId) && player.CurMapId != mapId,
                TeamMapState.DungeonDeleted => true,
                _ => false,
            };
            return isShut ? LocalData.Instance.Format("txt_map_team_shut", Tools.FormatDayTime(dungeons.GetRefreshTime(mapId))) : null;
        }
    }

    public override void OpenMapInfo(CSVMapConfig mapData, MapCellCtrl? map)
    {
        base.OpenMapInfo(mapData, map);
        (mTeamMapStayPlayerListCtrl ??= new TeamMapStayPlayerListCtrl(mInfoTran)).Init(mapData.iMapID);
        MapDanger.Show(mInfoTran, mapData, mark => $"Difficulty/Diffculty_{mark}");
        mInfoTran.Find<Label>("Losses").Text = DescribeLosses(mapData.iMapID);
    }

    public override void OnUpate() => mTeamMapStayPlayerListCtrl?.OnUpate();

    public void ProcessMsg(UIMsg msg) => mTeamMapStayPlayerListCtrl?.ProcessMsg(msg);

    static string DescribeLosses(int mapId)
    {
        var data = NetData.Instance;
        if (data.MainPlayerData?.RoleZombieMapIdLst.Contains(mapId) != true)
            return "";

        return data.AllTeamMapStateDatas is { } dungeons && dungeons.MayFetch(mapId)
            ? LocalData.Instance.Format("txt_map_team_fetch", Tools.FormatDayTime(dungeons.GetDungoneRemainTime(mapId)))
            : LocalData.Instance.GetString("txt_map_team_lost");
    }
}
