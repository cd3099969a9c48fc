using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.NetTeamMapStateData;

namespace Zell.UI;

/// <summary>The sign of a team's dungeon: when it can be opened again, and for how long the team may go back in.</summary>
public sealed class MapCellTeam(SceneObject uiRoot, Camera? uiCam, CSVMapConfig data, int modelSrl)
    : MapCellCtrl(uiRoot, uiCam, data, modelSrl)
{
    Label _MoveLabel = null!;
    Label _RemainTimeLabel = null!;
    bool _isReenter;
    int shownRemainTime = -1;

    public override void ShowMapIcon()
    {
        _MoveLabel = _TeamEnter.Find<Label>("MoveLabel");
        _RemainTimeLabel = _TeamEnter.Find<Label>("RemainTimeLabel");
        base.ShowMapIcon();
    }

    public override void OnUpdateContent(MainMapUnit unit)
    {
        base.OnUpdateContent(unit);
        UpdateLimitTime();
    }

    public void UpdateLimitTime()
    {
        if (State.AllTeamMapStateDatas is not { } dungeons)
            return;

        CountDown(dungeons.MayFetch(mData.iMapID) ? 0 : dungeons.GetRefreshTime(mData.iMapID), "txt_map_reopens");
        if (State.MainPlayerData?.CurMapState is not { state: NetPlayerMapState.Arrived } walk || walk.toMapId != mData.iMapID)
            return;

        var state = dungeons.GetTeamMapState(mData.iMapID);
        var mayReturn = state == TeamMapState.DungeonExist && State.NetTeamDataInfo is not null;
        _TeamEnter.SetActive(mayReturn || state is TeamMapState.None or TeamMapState.DungeonCDDone);
        _RemainTimeLabel.Object.SetActive(mayReturn);
        if (mayReturn != _isReenter)
        {
            _isReenter = mayReturn;
            _MoveLabel.Text = mayReturn ? "txt_mapcell_team_reenter" : "txt_mapcell_team_enter";
        }

        if (mayReturn && dungeons.GetDungoneRemainTime(mData.iMapID) is var left && left != shownRemainTime)
        {
            shownRemainTime = left;
            _RemainTimeLabel.Text = LocalData.Instance.Format("txt_map_open_for", Tools.FormatTime_CN_hms(left));
        }
    }
}
