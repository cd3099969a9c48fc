using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>What the clan can do together.</summary>
public sealed class ClansActivityWeightController(SceneObject subWidget) : ClanView(PathDef.Clans.ClansDonatuionActivityWeight, subWidget)
{
    public override void OpenSelf()
    {
        new ClanList(_SelfTran, "ScrollView").Fill(
            PathDef.Clans.ActivityCell, LocalData.Instance.ClanActivityInfos, (cell, activity) => new ActivityCellCtrl(cell, activity));
        var table = _SelfTran.Find<Table>("ScrollView/Table");
        var last = UIUtiliy.Make(PathDef.Clans.ActivityCellNone, table.Object);
        last.Find<Sprite>("NotOpened_en").Object.SetActive(false);
        last.Find<Sprite>("NotOpened_cn").Object.SetActive(true);
        table.Reposition();
    }

    /// <summary>A building that somebody raises meanwhile can open the defence.</summary>
    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.ClanUpdateBuilding)
            OpenSelf();
    }
}
