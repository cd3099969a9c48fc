/*
 * Applies the server's messages about sign-ins, gift bags, rebates, month cards, puzzles and
 * festival weapons to one shared object, the activity data in State. Info responses load a whole
 * activity, and award responses mark one entry as received. Nearly each handler changes the data
 * first and then goes through PostActivity, which redraws the page, names the gifts and has the
 * tab check its red dot. The order matters, because pages and dots are drawn from the changed
 * data.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>
    /// Null until the player has entered a map, where the data is built anew; read through State
    /// each time so that handlers don't hold on to a replaced object.
    /// </summary>
    static NetActivitySignInData? Activities => State.ActivitySignInData;

    protected override void OnPBEightSignInDailyActivityInfoResponse(PBCMD code, PBEightSignInDailyActivityInfoResponse ret)
    {
        Activities?.InitWeekSignInData(ret.activity);
        // Posted directly, with only the red dot to check and no page to refresh; it goes out even
        // if there is no activity data.
        Post(Code.RefreshActivityRedSign, (int)ActivityType.ShortSignIn);
    }

    protected override void OnPBEightSignInDailyActivityAchiveResponse(PBCMD code, PBEightSignInDailyActivityAchiveResponse ret)
    {
        Activities?.ReceiveWeekSignInGift(ret.days);
        // The day goes along as data so that the page can redraw that one entry instead of all.
        PostActivity(Code.RefreshOneShortSignInWeight, ret.days, ret.items, ActivityType.ShortSignIn);
    }

    protected override void OnPBThirtySignInDailyActivityInfoResponse(PBCMD code, PBThirtySignInDailyActivityInfoResponse ret)
    {
        Activities?.InitMonthSignInData(ret.activity);
        PostActivity(Code.RefreshLongSignInWeight, tab: ActivityType.LongSignIn);
    }

    protected override void OnPBThirtySignInDailyActivityAchiveResponse(PBCMD code, PBThirtySignInDailyActivityAchiveResponse ret) =>
        SignDayOfMonth(ret.days, ret.items);

    protected override void OnPBThirtySignInDailyActivityReplenishResponse(PBCMD code, PBThirtySignInDailyActivityReplenishResponse ret) =>
        SignDayOfMonth(ret.days, ret.items);

    protected override void OnPBThirtySignInDailyActivityAddUpAwardResponse(PBCMD code, PBThirtySignInDailyActivityAddUpAwardResponse ret)
    {
        Activities?.ReceiveChainSignInGift(ret.days);
        // Rewards for a run of days have a refresh message of their own but share the red dot of
        // the long sign-in tab.
        PostActivity(Code.RefreshChainLongSignInWeight, ret.days, ret.items, ActivityType.LongSignIn);
    }

    protected override void OnPBRechargeAwardGiftActivityInfoResponse(PBCMD code, PBRechargeAwardGiftActivityInfoResponse ret)
    {
        Activities?.InitRechargeGift(ret.activity);
        // Comes after the load and before the post, so the red dot check that follows already
        // counts the page as opened.
        Activities?.FirstOpenRechargeCloseRedSign();
        PostActivity(Code.RefreshFirstRushedGiftBagWidget, tab: ActivityType.GiftBag);
    }

    protected override void OnPBRechargeAwardGiftActivityAchiveResponse(PBCMD code, PBRechargeAwardGiftActivityAchiveResponse ret)
    {
        Activities?.ReceiveRechargeGift(ret.giftId);
        PostActivity(Code.RefreshOneFirstRushedGiftBagWidget, ret.giftId, ret.items, ActivityType.GiftBag);
    }

    protected override void OnProtoRechargeRebateActivityInfoResponse(PBCMD code, ProtoRechargeRebateActivityInfoResponse ret)
    {
        Activities?.InitRechargeRebateData(ret.activity);
        // Names no tab, so this refreshes the page without a red dot check.
        PostActivity(Code.RefreshRechargeRebateData);
    }

    protected override void OnProtoRechargeRebateActivityAchiveResponse(PBCMD code, ProtoRechargeRebateActivityAchiveResponse ret)
    {
        Activities?.ReceiveRechargeRebateData(ret.id);
        PostActivity(Code.RefreshOneRechargeRebate, ret.id, ret.items, ActivityType.RechargeBack);
    }

    protected override void OnS2CRechargeBackResponse(PBCMD code, S2CRechargeBackResponse ret)
    {
        Activities?.ReceiveNewRechargeInfo(ret);
        // The whole response is passed on, not just an id, and it is posted even if there is no
        // activity data. The plain refresh in OnProtoRechargeRebateActivityInfoResponse uses the
        // same code with null data, so receivers must cope with both.
        Post(Code.RefreshRechargeRebateData, ret);
        Post(Code.RefreshActivityRedSign, (int)ActivityType.RechargeBack);
    }

    protected override void OnS2CTapGoldResponse(PBCMD code, S2CTapGoldResponse ret)
    {
        Activities?.ReceiveTaptapGift(ret);
        Post(Code.RefreshTaptapGiftData, ret);
        Post(Code.RefreshActivityRedSign, (int)ActivityType.TapTapScoreGift);
    }

    protected override void OnPBMonthCardActivityInfoResponse(PBCMD code, PBMonthCardActivityInfoResponse ret)
    {
        // Without an activity nothing changes, and the card doesn't count as viewed either.
        if (ret.activity is null)
            return;

        Activities?.mMonthCardViewed = true;
        Activities?.InitMonthCardData(ret.activity);
        PostActivity(Code.RefreshMonthCardWeight, tab: ActivityType.MonthCard);
    }

    protected override void OnPBMonthCardActivityAwardResponse(PBCMD code, PBMonthCardActivityAwardResponse ret)
    {
        Activities?.ReceiveMonthCard();
        // The null is the page's data: there is one card, so no entry has to be named.
        PostActivity(Code.RefreshMonthCardBtnState, null, ret.items, ActivityType.MonthCard);
    }

    protected override void OnPBFestivalSignInActivityInfoResponse(PBCMD code, PBFestivalSignInActivityInfoResponse ret)
    {
        Activities?.InitFestivalSignInData(ret.activity);
        PostActivity(Code.RefreshHolidaySignInWeight, tab: ActivityType.HolidaySignIn);
    }

    protected override void OnPBFestivalSignInActivityAchiveResponse(PBCMD code, PBFestivalSignInActivityAchiveResponse ret)
    {
        Activities?.ReceiveFestivalSignInData(ret.days);
        PostActivity(Code.RefreshOneHolidaySignInWeight, ret.days, ret.items, ActivityType.HolidaySignIn);
    }

    protected override void OnPBJigsawActivityInfoResponse(PBCMD code, PBJigsawActivityInfoResponse ret)
    {
        Activities?.InitPuzzleGameData(ret.activity);
        PostActivity(Code.RefreshPuzzleGame, tab: ActivityType.JigsawPuzzle);
    }

    protected override void OnPBJigsawActivityUnlockPicResponse(PBCMD code, PBJigsawActivityUnlockPicResponse ret)
    {
        // Pictures are unlocked with awards in the same answer, but no list is given to
        // PostActivity below, so no tip names them here.
        Activities?.UnlockPuzzlePic(ret.awards, ret.canUnlockTimes, ret.unlockPic);
        PostActivity(Code.UnlockPuzzlePic, tab: ActivityType.JigsawPuzzle);
    }

    protected override void OnPBJigsawActivityAwardResponse(PBCMD code, PBJigsawActivityAwardResponse ret)
    {
        Activities?.ReceivePuzzleAward(ret.nums);
        PostActivity(Code.RefreshPuzzleAward, ret.nums, ret.items, ActivityType.JigsawPuzzle);
    }

    protected override void OnPBNewWeaponActivityInfoResponse(PBCMD code, PBNewWeaponActivityInfoResponse ret)
    {
        Activities?.InitFestivalWeapon(ret.activitys);
        // As with the gift bag, the page counts as opened before its red dot is checked.
        Activities?.FirstOpenFestivalWeaponCloseRedSign();
        PostActivity(Code.RefreshFestivalWeapon, tab: ActivityType.LatestWeapons);
    }

    /// <summary>
    /// Shared by signing in on the day and by making up for a missed day, which differ only in the
    /// request. For day 3 it marks day 3 as received, then posts the entry's refresh with 3, the
    /// tip with the items and the check of the LongSignIn dot.
    /// </summary>
    static void SignDayOfMonth(int day, List<ProtoBaseItem> items)
    {
        Activities?.ReceiveMonthSignInGift(day);
        PostActivity(Code.RefreshOneLongSignInWeight, day, items, ActivityType.LongSignIn);
    }

    /// <summary>Refreshes a page, then names what was given, then lets a tab check its red dot.</summary>
    static void PostActivity(Code refresh, object? data = null, List<ProtoBaseItem>? given = null, ActivityType? tab = null)
    {
        // Without activity data there is nothing to draw, so even the tip is left out.
        if (Activities is null)
            return;

        Post(refresh, data);
        // Null means that nothing was to be given; an empty list still posts a tip.
        if (given is not null)
            Post(Code.ShowTipMsg, NetActivitySignInData.GetAwardNote(given));
        // Sent as an int, not as the enum: receivers get it boxed and must unbox it as an int.
        if (tab is not null)
            Post(Code.RefreshActivityRedSign, (int)tab);
    }
}
