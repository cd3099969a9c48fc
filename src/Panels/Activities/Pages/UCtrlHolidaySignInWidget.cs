/*
 * Lists the festival's days, one item for each entry of State's sign-in list. OpenSelf asks the
 * server; the general refresh message rebuilds the list and shows the period, and the single one
 * refreshes the button of the day it names.
 */
using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The days of the festival, each with its gifts.</summary>
public sealed class UCtrlHolidaySignInWidget(SceneObject parent) : ActivityWidget(parent, PathDef.Activity.HolidaySignInWidget)
{
    readonly List<UCtrlHolidaySignInItem> mFestivalSignIbItemList = [];

    public override void OpenSelf()
    {
        Write("Duce", "txt_HolidaySignInWidget_Dude");
        ShowPicture();
        Server?.PBFestivalSignInActivityInfoRequest(new());
    }

    public override void ProcessMsg(UIMsg msg)
    {
        // Without State the message is passed over and the old rows stay.
        if (msg.Code == UIMsg.MsgCode.RefreshHolidaySignInWeight && State is { } state)
        {
            var table = myRoot.Find<Table>("ScrollView/Table");
            UIUtiliy.ClearEntries(table.Object);
            mFestivalSignIbItemList.Clear();
            mFestivalSignIbItemList.AddRange(state.mFestivalSignInList.Select(day => new UCtrlHolidaySignInItem(table.Object, day)));
            ShowPeriod(state.mFestivalTimePeriod);
            table.Reposition();
        }
        else if (msg.Code == UIMsg.MsgCode.RefreshOneHolidaySignInWeight)
        {
            // Data has to hold an int; anything else, null included, matches no day.
            mFestivalSignIbItemList.Find(day => day.DayIndex.Equals(msg.Data))?.RefreshBtnState();
        }
    }
}
