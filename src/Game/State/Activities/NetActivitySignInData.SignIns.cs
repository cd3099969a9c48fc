/*
 * Keeps two sign-in calendars, a short one counted against the CSVWeekSignIn table and a monthly
 * one with make-up days and extra awards for days in a row. The Init methods take over the
 * server's lists, and the Receive methods then move days between them without a new message. The
 * state methods turn those lists into SignInState numbers, which depend on the order of their
 * checks.
 */
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

partial class NetActivitySignInData
{
    public const int SignInState_NoSignIn = 0;
    public const int SignInState_ReceiveAward = 1;
    public const int SignInState_CanSignIn = 2;
    public const int SignInState_ReSignIn = 3;
    public const int mChainMaxDay = 30;

    bool mEightDaysSignInFinish = true;
    bool mThirtyDaysSignInFinish = true;
    List<int> mWeekCanSignInDays = [];
    List<int> mMonthSignInDays = [];
    List<int> mMonthReSignInDays = [];
    List<int> mChainGetAwards = [];
    /// <summary>
    /// The seconds left as last told, valid only together with the clock reading below. If 100 came
    /// and 30 seconds have passed, MonthSignInLeftTime gives 70, and after 100 seconds it stays at
    /// 0.
    /// </summary>
    int mRecvLeftTime;
    double mMonthSignInLeftTimeUpdate;

    public List<int> mWeekSignInDays { get; set; } = [];

    public int mWeekCurSignInDay { get; private set; }

    public int mMonthCurSignInDay { get; private set; }

    /// <summary>The days that count for the extra awards.</summary>
    public int mChainSignInDay { get; private set; }

    /// <summary>In seconds.</summary>
    public int MonthSignInLeftTime => Math.Max(0, mRecvLeftTime - (int)(Time.Real - mMonthSignInLeftTimeUpdate));

    /// <summary>
    /// Waits if today isn't signed yet, or if an extra award is reached but not taken.
    /// </summary>
    bool MonthSignInWaits => !mMonthSignInDays.Contains(mMonthCurSignInDay)
        || CSVChainSignInAward.DataList.Exists(row => GetChainSignInState(row.iDays) == SignInState_CanSignIn);

    /// <summary>An activity panel that waits for these days goes on opening.</summary>
    public void InitWeekSignInData(PBEightSignInDailyActivity? week)
    {
        if (week is null)
            return;

        mWeekSignInDays = week.signInDays;
        mWeekCanSignInDays = week.canSignInDays;
        mEightDaysSignInFinish = week.finish;
        mWeekCurSignInDay = week.curDay;
        // Posted last, so that whoever handles it finds the new days already in place.
        Messenger.Post((int)UIMsg.MsgCode.OpenActivityPanel);
    }

    public int GetWeekSignInState(int day) => mWeekSignInDays.Contains(day) ? SignInState_ReceiveAward
        : mWeekCanSignInDays.Contains(day) ? SignInState_CanSignIn
        : SignInState_NoSignIn;

    public void ReceiveWeekSignInGift(int day)
    {
        // Only a day that was open for signing moves over, so a repeated or unknown day changes
        // nothing.
        if (mWeekCanSignInDays.Remove(day))
            AddOnce(mWeekSignInDays, day);
        // Both conditions must hold: no day is left open, and as many days are signed as the table
        // has rows.
        if (mWeekCanSignInDays.Count == 0 && mWeekSignInDays.Count == CSVWeekSignIn.DataList.Count)
            mEightDaysSignInFinish = true;
    }

    public void InitMonthSignInData(PBThirtySignInDailyActivity? month)
    {
        if (month is null)
            return;

        mMonthSignInDays = month.signInDays;
        mMonthReSignInDays = month.replenishDays;
        mChainGetAwards = month.addUpDaysAward;
        mMonthCurSignInDay = month.today;
        mChainSignInDay = month.addUpDays;
        mRecvLeftTime = month.lastTime;
        mMonthSignInLeftTimeUpdate = Time.Real;
        // Time left opens the tab, but a message with none left doesn't close it again.
        if (MonthSignInLeftTime > 0)
            mThirtyDaysSignInFinish = false;
    }

    public int GetMonthSignInState(int day)
    {
        if (mMonthSignInDays.Contains(day))
            return SignInState_ReceiveAward;
        // With today 5, day 2 signed and day 3 to make up, day 2 gives 1, day 3 gives 3, day 5
        // gives 2 and day 6 gives 0.
        if (mMonthReSignInDays.Contains(day))
            return SignInState_ReSignIn;

        return day == mMonthCurSignInDay ? SignInState_CanSignIn : SignInState_NoSignIn;
    }

    public void ReceiveMonthSignInGift(int day)
    {
        if (day == 0 || MonthSignInLeftTime <= 0)
            return;

        // Today needs no entry among the make-up days. Any other day counts only if it can be
        // removed from them.
        if (day == mMonthCurSignInDay || mMonthReSignInDays.Remove(day))
            AddOnce(mMonthSignInDays, day);
        // The loop compares neighbours, so the days must be in rising order.
        mMonthSignInDays.Sort();
        for (int i = 0, run = 0; i < mMonthSignInDays.Count; i++)
        {
            run = i > 0 && mMonthSignInDays[i] == mMonthSignInDays[i - 1] + 1 ? run + 1 : 1;
            // Days 1, 2, 4, 5 and 6 give runs of 1, 2, 1, 2 and 3, so 3 is the longest. A higher
            // number told by the server is kept.
            mChainSignInDay = Math.Max(mChainSignInDay, run);
        }
    }

    /// <summary>
    /// A taken award is checked first, since its days are normally reached as well. With 5 days in
    /// a row, an untaken award for 7 gives 0 and one for 5 gives 2.
    /// </summary>
    public int GetChainSignInState(int days) => mChainGetAwards.Contains(days) ? SignInState_ReceiveAward
        : mChainSignInDay < days ? SignInState_NoSignIn
        : SignInState_CanSignIn;

    public void ReceiveChainSignInGift(int days) => AddOnce(mChainGetAwards, days);
}
