using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The sign of a place that will go: its name, and the time that it has left.</summary>
public sealed class MapCellLimitTime(SceneObject uiRoot, Camera? uiCam, CSVMapConfig data, int modelSrl)
    : MapCellCtrl(uiRoot, uiCam, data, modelSrl)
{
    /// <summary>The name stands over the time.</summary>
    const float NameHeight = 16;

    readonly RandomMapProperty? mInfo = State.RandomMap?.GetLimitMapProperty(data.iMapID);

    public int UnitSrl => mModelUnitSrl;

    public override void ShowMapIcon()
    {
        _MapIcon.Object.SetActive(false);
        var name = SelfTran.Find<Label>("PlaceName");
        name.Text = State.RandomMap?.GetVisited(mData.iMapID) is { IsEmptied: true }
            ? LocalData.Instance.Format("txt_map_emptied", mData.sMapName)
            : mData.sMapName;
        name.Transform.LocalPosition = new Vector3((name.Width - name.PrintedSize.X) / 2, NameHeight, 0);
    }

    public override void OnUpdateContent(MainMapUnit unit)
    {
        PointAt(unit, PathDef.MainCity.EvtPosMarker, !unit.UIVisible);
        base.OnUpdateContent(unit);
        UpdateLimitTime();
    }

    public void UpdateLimitTime() => CountDown(mInfo?.RemainTime ?? 0, "txt_map_stays");
}
