using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The thirty days of a round, and the extra awards for signing many of them.</summary>
public sealed class UCtrlLongSignInWidget : ActivityWidget
{
    const int Minute = 60;
    const int Day = 86400;

    readonly Grid mGridGrid;
    readonly Label mLablenotifyLab;
    readonly List<UCtrlLongSignInItem> mLongSignInItems = [];
    readonly List<UCtrlChainSignInItem> mChainSignInItems = [];
    double mSignInUpdateTime = double.MinValue;
    bool isCounting;

    public UCtrlLongSignInWidget(SceneObject parent) : base(parent, PathDef.Activity.LongSignInWidget)
    {
        mGridGrid = myRoot.Find<Grid>("ScrollView/Grid");
        mLablenotifyLab = myRoot.Find<Label>("notifyLab");
    }

    public static string TimeText(int seconds) => seconds switch
    {
        > Day => Tables.Format("txt_LongSignInItem_NotifyLab_Days", Tools.DaysTime(seconds)),
        > Minute => Tables.Format("txt_LongSignInItem_NotifyLab_Times", Tools.FormatTime_CN(seconds)),
        > 0 => Tables.GetString("txt_LongSignInItem_NotifyLab_Close"),
        _ => "",
    };

    public override void OpenSelf()
    {
        Write("Duce", "txt_LongSignInWidget_Duce");
        ShowPicture();
        Post(UIMsg.MsgCode.RefreshLongSignInWeight);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.RefreshLongSignInWeight:
                Build();
                UpdateChainPrograss();
                break;
            case UIMsg.MsgCode.RefreshOneLongSignInWeight:
                foreach (var day in mLongSignInItems.Where(day => day.DayIndex.Equals(msg.Data)))
                {
                    day.PlayTween();
                    day.UpdateContent();
                }

                mChainSignInItems.ForEach(award => award.UpdateContent());
                UpdateChainPrograss();
                break;
            case UIMsg.MsgCode.RefreshChainLongSignInWeight:
                mChainSignInItems.Find(award => award.DayIndex.Equals(msg.Data))?.UpdateContent();
                break;
        }
    }

    public override void OnUpdate()
    {
        if (!isCounting || Time.Real - mSignInUpdateTime < 1 || State is not { } state)
            return;

        mSignInUpdateTime = Time.Real;
        mLablenotifyLab.Text = TimeText(state.MonthSignInLeftTime);
    }

    void Build()
    {
        UIUtiliy.ClearEntries(mGridGrid.Object);
        mLongSignInItems.Clear();
        foreach (var row in CSVMonthSignIn.DataList)
        {
            var day = new UCtrlLongSignInItem(mGridGrid.Object, row, Screen);
            day.UpdateContent();
            day.ShowTodayEffect();
            mLongSignInItems.Add(day);
        }

        mChainSignInItems.Clear();
        foreach (var (index, row) in CSVChainSignInAward.DataList.Index())
        {
            if (myRoot.Find($"Premiums{index + 1}") is { } slot)
                mChainSignInItems.Add(new UCtrlChainSignInItem(slot, row));
        }
    }

    void UpdateChainPrograss()
    {
        mGridGrid.Reposition();
        isCounting = State is not null;
        var days = State?.mChainSignInDay ?? 0;
        myRoot.Find<Sprite>("Progressbar").Fill = Math.Clamp((float)days / NetActivitySignInData.mChainMaxDay, 0, 1);
        myRoot.Find<Label>("ConsecutiveCheckInDays").Text =
            days > 0 ? Tables.Format("txt_LongSignInItem_ConsecutiveCheckInDays", days) : Tables.GetString("txt_activity_no_day_signed");
    }
}
