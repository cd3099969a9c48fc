using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>What the clan can do together.</summary>
public sealed class ClansActivityWeightController(SceneObject subWidget) : ClanView(PathDef.Clans.ClansDonatuionActivityWeight, subWidget)
{
    /// <summary>Seconds after which the page asks again who is inside.</summary>
    const double Interval = 3;

    List<ActivityCellCtrl> cells = [];
    double asksAt;

    public override void OpenSelf()
    {
        asksAt = Time.Now + Interval;
        cells = new ClanList(_SelfTran, "ScrollView").Fill(
            PathDef.Clans.ActivityCell, LocalData.Instance.ClanActivityInfos, (cell, activity) => new ActivityCellCtrl(cell, activity));
        var table = _SelfTran.Find<Table>("ScrollView/Table");
        var last = UIUtiliy.Make(PathDef.Clans.ActivityCellNone, table.Object);
        last.Find<Sprite>("NotOpened_en").Object.SetActive(false);
        last.Find<Sprite>("NotOpened_cn").Object.SetActive(true);
        table.Reposition();
    }

    /// <summary>A building that somebody raises meanwhile can open the defence. While others go in, the way in stays under the player's hand.</summary>
    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.ClanUpdateBuilding)
            OpenSelf();
        else if (msg.Code == UIMsg.MsgCode.OpenClansActivityWeight)
            cells.ForEach(static cell => cell.CountInside());
    }

    public override void OnUpdate()
    {
        if (Time.Now < asksAt)
            return;

        asksAt = Time.Now + Interval;
        Lobby?.ProtoGentesActivityRequest(new());
    }
}
