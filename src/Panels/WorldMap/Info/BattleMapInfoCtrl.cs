using CSV;
using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The pop-up about a battle: how dangerous it is, and what can be won.</summary>
public sealed class BattleMapInfoCtrl(SceneObject uiRoot) : BaseMapInfoCtrl(uiRoot, PathDef.MainCity.MapInfo_Battle)
{
    public override void OpenMapInfo(CSVMapConfig mapData, MapCellCtrl? map)
    {
        base.OpenMapInfo(mapData, map);
        MapDanger.Show(mInfoTran, mapData, mark => $"Difficulty/Diffculty_{mark}");
    }

    public override void CloseUI() => Post(UIMsg.MsgCode.UnRegisterCtrl, this);
}
