using CSV;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The sign of a battle, with the time until its map is full again.</summary>
public sealed class MapCellBattle(SceneObject uiRoot, Camera? uiCam, CSVMapConfig data, int modelSrl)
    : MapCellCtrl(uiRoot, uiCam, data, modelSrl)
{
    public override void OnUpdateContent(MainMapUnit unit)
    {
        base.OnUpdateContent(unit);
        UpdateLimitTime();
    }

    public void UpdateLimitTime() => CountDown(State.RandomMap?.GetMapRefreshTime(mData.iMapID) ?? 0, "txt_map_refills");
}
