using CSV;
using Engine;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Stands beside the sign of a place where the player's late self walks.</summary>
public sealed class MapCellDead(SceneObject uiRoot, Camera? uiCam, CSVMapConfig data, int modelSrl)
    : MapCellCtrl(uiRoot, uiCam, data, modelSrl)
{
    readonly float mOffsetX = data.fArrRoleZombieMapIconOffset is [var x, ..] ? x : 0;

    public override void ProcessMsg(Messages.UIMsg msg)
    {
    }

    public override void ShowMapIcon() => ShowIcon(mData.sDeadMapIconPath);

    public override void OnUpdateContent(MainMapUnit unit)
    {
        if (unit.UIVisible)
            OnOffSetUpdateContent(unit, mOffsetX);
        else
            SelfTran.SetActive(false);
    }

    protected override void ShowLock()
    {
    }

    protected override void UpdateDiarySign()
    {
    }
}
