using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using static Zell.UI.ActivityWidget;

namespace Zell.UI;

/// <summary>The parcels of a role's first days.</summary>
public sealed class UCtrlShortSignInWidget(SceneObject parent) : ActivityWidget(parent, PathDef.Activity.ShortSignInWidget)
{
    readonly List<UCtrlShortSignInItem> mShortSignInItemList = [];

    public override void OpenSelf()
    {
        Write("notifyLab", "txt_ShortSignInWidget_Duce");
        ShowPicture();
        var table = myRoot.Find<Table>("Table");
        foreach (var row in CSVWeekSignIn.DataList)
        {
            var day = new UCtrlShortSignInItem(table.Object, row);
            day.UpdateContent();
            day.ShowTodayEffect();
            mShortSignInItemList.Add(day);
        }

        table.Reposition();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg is not { Code: UIMsg.MsgCode.RefreshOneShortSignInWeight, Data: int signed and > 0 })
            return;

        foreach (var day in mShortSignInItemList.Where(day => day.DayIndex == signed))
        {
            day.PlayTween();
            day.UpdateContent();
        }
    }
}

/// <summary>One of the first days.</summary>
public sealed class UCtrlShortSignInItem : SignInCell
{
    public UCtrlShortSignInItem(SceneObject table, CSVWeekSignIn row)
        : base(UIUtiliy.Make(PathDef.Activity.ShortSignInItem, table), row.iDays, row.RewardOf(RoleType).ItemId, "Label")
    {
        var reward = row.RewardOf(RoleType);
        myRoot.Find<Label>("DayLab").Text = row.sDaysDesc;
        myRoot.Find<Label>("Num").Text = TextFormat.Fill("{0} x{1}", Tables.ItemName(reward.ItemId), reward.Count);
    }

    protected override bool IsToday => DayIndex > 0 && DayIndex == State?.mWeekCurSignInDay;

    protected override int? ReadState() => State?.GetWeekSignInState(DayIndex);

    protected override void SignInBtnClick()
    {
        if (DayIndex < 1 || mState != NetActivitySignInData.SignInState_CanSignIn || !HasRoom(Item))
            return;

        Server?.PBEightSignInDailyActivityAchiveRequest(new() { days = DayIndex });
        StopPulse();
    }
}
