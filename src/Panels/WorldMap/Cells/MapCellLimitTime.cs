using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The sign of a place that will go: the time that it has left.</summary>
public sealed class MapCellLimitTime(SceneObject uiRoot, Camera? uiCam, CSVMapConfig data, int modelSrl)
    : MapCellCtrl(uiRoot, uiCam, data, modelSrl)
{
    readonly RandomMapProperty? mInfo = State.RandomMap?.GetLimitMapProperty(data.iMapID);

    public int UnitSrl => mModelUnitSrl;

    public override void ShowMapIcon() => _MapIcon.Object.SetActive(false);

    public override void OnUpdateContent(MainMapUnit unit)
    {
        PointAt(unit, PathDef.MainCity.EvtPosMarker, !unit.UIVisible);
        base.OnUpdateContent(unit);
        UpdateLimitTime();
    }

    public void UpdateLimitTime() => CountDown(mInfo?.RemainTime ?? 0, Tools.FormatTime_CN_hms);
}
