/*
 * Lists the festival trader's formulas as rows. OpenSelf asks the server and starts the wait;
 * RefreshFestivalmarketeer then rebuilds the rows, while UpdateFestivalmarketeerExchange has the
 * existing ones update themselves.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>What the festival's trader swaps.</summary>
public sealed class UCtrlHolidayExchangewidget(SceneObject parent) : ActivityWidget(parent, PathDef.Activity.ActivityTaskWidget)
{
    readonly List<NPCtaskItemCtrl> ItemList = [];

    public override void OpenSelf()
    {
        Write("Duce", "txt_ActivityTaskWidget_Duce");
        ShowPicture();
        Server?.ProtoFestivalmarketeerInfoRequest(new());
        StartWait();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshFestivalmarketeer)
            ResetContent();
        else if (msg.Code == UIMsg.MsgCode.UpdateFestivalmarketeerExchange)
            ItemList.ForEach(row => row.UpdateContent());
    }

    void ResetContent()
    {
        // Without trader data the old rows stay as they are.
        if (NetData.Instance.Festivalmarketeer is not { } trader)
            return;

        ShowPeriod(trader.mActivityPeriod);
        var table = myRoot.Find<Table>("ScrollView/Table");
        UIUtiliy.ClearEntries(table.Object);
        // Cleared together with the table's entries, so that later updates don't reach rows of the
        // previous build.
        ItemList.Clear();
        foreach (var formula in trader.lFormular)
        {
            var row = UIUtiliy.Make(PathDef.NPCtask.NPCtaskItem, table.Object);
            // The row takes the table's width before its content is set, so that the content meets
            // the final size.
            row.Get<Widget>()!.Width = table.Object.Get<Widget>()!.Width;
            ItemList.Add(new NPCtaskItemCtrl(row));
            ItemList[^1].ResetContent(formula);
        }

        table.Reposition();
    }
}
