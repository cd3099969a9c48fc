using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The pop-up about a home that has been raided, with the time for which it is left in peace.</summary>
public sealed class MapInfoRobbedCtrl : BaseMapInfoCtrl
{
    readonly Label _RefreshTimeLabel;
    int _MapId;
    int mnRefreshTime = -1;

    public MapInfoRobbedCtrl(SceneObject uiRoot) : base(uiRoot, PathDef.MainCity.MapInfo_RobbedNpc) =>
        _RefreshTimeLabel = mInfoTran.Find<Label>("RefreshTimeLabel");

    public override void OpenMapInfo(CSVMapConfig mapData, MapCellCtrl? map)
    {
        base.OpenMapInfo(mapData, map);
        _MapId = mapData.iMapID;
        RefreshContent();
    }

    public override void RefreshContent()
    {
        var home = NetData.Instance.RobMap.GetInfo(_MapId);
        _MapName.Text = "txt_robbed_name";
        var isWaiting = home is { IsRevengeMap: false, HasRobbed: true, RobProtectTime: > 0 };
        _RefreshTimeLabel.Object.SetActive(isWaiting);
        new RolePortraits(mInfoTran, "RoleLogo").Show(home is { RoleId: 1 or 3 } ? home.RoleId : 2, home?.PlayerId ?? 0);
        OnUpate();
    }

    public override void OnUpate()
    {
        if (NetData.Instance.RobMap.GetInfo(_MapId) is not { } home)
            return;

        var seconds = int.CreateSaturating(MathF.Ceiling(home.TimeLeft));
        if (seconds != mnRefreshTime)
        {
            mnRefreshTime = seconds;
            _RefreshTimeLabel.Text = Tools.FormatTime_CN_hms(seconds);
        }
    }
}
