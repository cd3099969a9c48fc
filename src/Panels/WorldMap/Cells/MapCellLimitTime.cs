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

    // In seconds.
    const int ALongTime = 600, AShortTime = 120;

    readonly RandomMapProperty? mInfo = State.RandomMap?.GetLimitMapProperty(data.iMapID);

    public int UnitSrl => mModelUnitSrl;

    public override void ShowMapIcon()
    {
        _MapIcon.Object.SetActive(false);
        var name = SelfTran.Find<Label>("PlaceName");
        name.Text = mData.sMapName;
        name.Transform.LocalPosition = new Vector3((name.Width - name.PrintedSize.X) / 2, NameHeight, 0);
    }

    public override void OnUpdateContent(MainMapUnit unit)
    {
        PointAt(unit, PathDef.MainCity.EvtPosMarker, !unit.UIVisible);
        base.OnUpdateContent(unit);
        UpdateLimitTime();
    }

    /// <summary>Nobody out there has a clock: how long the place stays is told in words.</summary>
    public void UpdateLimitTime()
    {
        var left = mInfo?.RemainTime ?? 0;
        CountDown(left, Tools.FormatTime_CN_hms);
        SelfTran.Find<Label>("LimitTime/Words").Text = left switch
        {
            > ALongTime => "txt_map_stays_long",
            > AShortTime => "txt_map_stays_a_while",
            _ => "txt_map_stays_no_more",
        };
    }
}
