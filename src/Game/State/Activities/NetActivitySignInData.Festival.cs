/*
 * Holds the state of three festival activities: signing in by day, the jigsaw puzzle and the
 * weapon offers. Each has an Init method that joins a server message with table rows, and the
 * other methods then apply single changes such as a received gift. The finish flags decide whether
 * a tab shows, while the lists, counts and states decide whether it carries a red dot.
 */
using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

partial class NetActivitySignInData
{
    public const int FestivalGiftState_NotReceive = 0;
    public const int FestivalGiftState_CanReceive = 1;
    public const int FestivalGiftState_Receive = 2;

    /// <summary>
    /// The finish flags start as true, so a tab stays hidden until its Init method finds something
    /// to show.
    /// </summary>
    bool mFestivalSignInFinish = true;
    bool mPuzzleGameFinish = true;
    List<int> mFestivalSignInReceiveGifts = [];
    List<int> mFestivalSignInCanReceiveGifts = [];

    public TimeLimitPeriod? mFestivalTimePeriod { get; private set; }

    /// <summary>In the order of their days.</summary>
    public List<FestivalSignInData> mFestivalSignInList { get; } = [];

    public int mFestivalCurDay { get; private set; }

    public TimeLimitPeriod? mPuzzleTimePeriod { get; private set; }

    public string PuzzlePicPath { get; private set; } = "";

    public List<PuzzleAward> mPuzzleAwardList { get; } = [];

    public List<PuzzleTask> mPuzzleTaskList { get; } = [];

    /// <summary>Pieces of the picture: those that are turned, those that may be, and all.</summary>
    public int UnlcockPicNum { get; set; }

    public int CanUnlockPicNum { get; set; }

    public int MostCockPicNum { get; set; }

    /// <summary>The offers that the player's role can use.</summary>
    public List<FestivalWeapon> mFestivalWeaponList { get; } = [];

    public TimeLimitPeriod? mFestivalWeaponTimePeriod { get; private set; }

    public bool IsShowFestivalWeaponRedSign { get; set; }

    public bool IsFestivalWeaponFinish { get; private set; } = true;

    /// <summary>
    /// Lit either by an award to take or by a piece that may be turned. Spare turns don't count
    /// once the whole picture is open: with 9 of 9 pieces turned and 2 turns left, only an award
    /// can light it.
    /// </summary>
    bool PuzzleWaits => mPuzzleTimePeriod is { IsOn: true }
        && (mPuzzleAwardList.Exists(award => award.AwardState == PuzzleAward.PuzzleAwardState_CanReceive)
            || (UnlcockPicNum < MostCockPicNum && CanUnlockPicNum > 0));

    public void InitFestivalSignInData(PBFestivalSignInActivity? festival)
    {
        if (festival is null)
            return;

        mFestivalSignInList.Clear();
        mFestivalSignInCanReceiveGifts = [];
        // A group id of 0 or less matches no row. Without rows the method ends here, with the day
        // list and the receivable days already emptied but the period, current day and received
        // days as they were.
        if (CSVFestivalSignIn.DataList.FindAll(row => festival.groupId > 0 && row.iGroup == festival.groupId) is not [var first, ..] rows)
            return;

        mFestivalSignInList.AddRange(rows.OrderBy(row => row.iDaysIndex).Select(row => new FestivalSignInData(row)));
        mFestivalTimePeriod = new TimeLimitPeriod(first.sTimeRange);
        mFestivalCurDay = festival.curDay;
        mFestivalSignInReceiveGifts = festival.signInDays;
        mFestivalSignInCanReceiveGifts = festival.canSignInDays;
        mFestivalSignInFinish = false;
    }

    public void ReceiveFestivalSignInData(int day)
    {
        // Without a running period the call changes nothing, and a day already received isn't
        // added twice.
        if (mFestivalTimePeriod is not { IsOn: true } || mFestivalSignInReceiveGifts.Contains(day))
            return;

        mFestivalSignInReceiveGifts.Add(day);
        mFestivalSignInCanReceiveGifts.Remove(day);
    }

    public int GetFestivalSignInState(int day)
    {
        // Received is checked first, so a day that stands in both lists counts as received.
        if (day > 0 && mFestivalSignInReceiveGifts.Contains(day))
            return FestivalGiftState_Receive;

        return day > 0 && mFestivalSignInCanReceiveGifts.Contains(day) ? FestivalGiftState_CanReceive : FestivalGiftState_NotReceive;
    }

    public void InitPuzzleGameData(PBJigsawActivity? puzzle)
    {
        if (puzzle is null)
            return;

        mPuzzleAwardList.Clear();
        mPuzzleTaskList.Clear();
        // For an activity that the table lacks, the awards stay empty while the picture, its size
        // and its period keep their former values.
        if (CSVPuzzleGame.DataList.Find(row => row.iID == puzzle.activityId) is { } game)
        {
            // "3#1210;1:6#1211;2" gives two awards. Splitting an empty text would still give one
            // empty part, and so an award for 0 pieces.
            if (game.sAwards.Length > 0)
                mPuzzleAwardList.AddRange(game.sAwards.Split(':').Select(text => new PuzzleAward(text)));
            MostCockPicNum = game.iPicNum;
            PuzzlePicPath = game.sPicPath;
            mPuzzleTimePeriod = new TimeLimitPeriod(game.sTimes);
            // A running period clears the flag, and a later one that isn't running doesn't set it
            // again.
            mPuzzleGameFinish &= !mPuzzleTimePeriod.IsOn;
        }

        // This has to follow the building of the awards, since it writes each state onto the award
        // with the same piece number.
        UnlockPuzzlePic(puzzle.awards, puzzle.canUnlockTimes, puzzle.unlockPic);
        mPuzzleTaskList.AddRange(puzzle.tasks.Select(task => new PuzzleTask(task)));
    }

    public void UnlockPuzzlePic(List<PBJigsawAward> awards, int canUnlockNum, int unlockNum)
    {
        UnlcockPicNum = unlockNum;
        CanUnlockPicNum = canUnlockNum;
        // A number that no award carries is skipped.
        foreach (var award in awards)
            PuzzleAwardAt(award.num)?.AwardState = award.state;
    }

    public void ReceivePuzzleAward(int index) => PuzzleAwardAt(index)?.AwardState = PuzzleAward.PuzzleAwardState_Receive;

    /// <summary>The first offer tells the period of all.</summary>
    public void InitFestivalWeapon(List<PBNewWeaponActivity> offers)
    {
        var weapons = offers.ConvertAll(offer => new FestivalWeapon(offer.activityId));
        // The period is read only if the first offer has a table row. Otherwise the former period
        // and flag remain.
        if (weapons is [{ RawData: { } first }, ..])
        {
            mFestivalWeaponTimePeriod = new TimeLimitPeriod(first.sTimes);
            IsFestivalWeaponFinish &= !mFestivalWeaponTimePeriod.IsOn;
        }

        IsShowFestivalWeaponRedSign = true;
        mFestivalWeaponList.Clear();
        // Before the player's data exists the role counts as 0, which leaves only items that
        // aren't gear or whose gear is open to every role. Offers without a known item drop out.
        mFestivalWeaponList.AddRange(weapons.Where(weapon => weapon.IsFitMainPlayerEquip(NetData.Instance.MainPlayerData?.RoleType ?? 0)));
    }

    public void FirstOpenFestivalWeaponCloseRedSign() => IsShowFestivalWeaponRedSign = false;

    PuzzleAward? PuzzleAwardAt(int index) => mPuzzleAwardList.Find(award => award.PuzzleIndex == index);
}
