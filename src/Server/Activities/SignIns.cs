/*
 * Keeps three sign-in calendars that differ in how they count days. The first days go by
 * Calendar.Days and are remembered in ActivityState; the month goes by the day of the round; the
 * festival goes by the days played in the round, and these two are remembered in ThisRound. Every
 * sign-in or award ends in GiveOnce, which gets the condition, the list of what was taken and the
 * key to mark. The views are sent on entering, at midnight and on request.
 */
using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Gives something for turning up: on a role's first days, on each day of a round, and on the festival's days.</summary>
sealed class SignIns : Activity
{
    /// <summary>
    /// Counts days on which the player turned up, unlike Round.Day, which moves on without him. The
    /// festival's days open by this number.
    /// </summary>
    protected internal override void OnNewDay(Player player) => ThisRound(player).DaysPlayed++;

    protected internal override void OnMidnight(Player player)
    {
        TellFirstDays(player);
        TellMonth(player);
        TellFestival(player);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        snapshot.activity.eightDaysSignIn = FirstDays(player);
        snapshot.activity.thirtyDaysSignIn = Month(player);
        snapshot.activity.festivalSignIn = Festival(player);
    }

    protected override void Listen()
    {
        OnLogic<PBEightSignInDailyActivityInfoRequest>((player, _) => TellFirstDays(player));
        OnLogic<PBEightSignInDailyActivityAchiveRequest>((player, request) => SignFirstDay(player, request.days));
        OnLogic<PBThirtySignInDailyActivityInfoRequest>((player, _) => TellMonth(player));
        OnLogic<PBThirtySignInDailyActivityAchiveRequest>((player, request) => SignToday(player, request.days));
        OnLogic<PBThirtySignInDailyActivityReplenishRequest>((player, request) => MakeUp(player, request.days));
        OnLogic<PBThirtySignInDailyActivityAddUpAwardRequest>((player, request) => TakeChainAward(player, request.days));
        OnLogic<PBFestivalSignInActivityInfoRequest>((player, _) => TellFestival(player));
        OnLogic<PBFestivalSignInActivityAchiveRequest>((player, request) => SignFestival(player, request.days));
    }

    PBEightSignInDailyActivity FirstDays(Player player)
    {
        var signed = player.Get<ActivityState>().FirstDaysSigned;
        var played = player.Get<Calendar>().Days;
        var rows = Server.Tables.CSVWeekSignIn;
        var week = new PBEightSignInDailyActivity { curDay = played, finish = signed.Count >= rows.Count };
        week.signInDays.AddRange(signed);
        // Days missed stay open: with 3 days played and day 1 signed, days 2 and 3 can both be
        // signed.
        week.canSignInDays.AddRange(rows.Select(row => row.iDays).Where(day => day <= played).Except(signed));
        return week;
    }

    void TellFirstDays(Player player) => player.Send(new PBEightSignInDailyActivityInfoResponse { activity = FirstDays(player) });

    void SignFirstDay(Player player, int day)
    {
        var row = Server.Tables.CSVWeekSignIn.Find(row => row.iDays == day);
        // An unknown day gives the default pair here and is refused by the row test below. The
        // reward depends on the type of the role.
        var (itemId, count) = row?.RewardOf(player.Get<RoleState>().Type) ?? default;
        var answer = new PBEightSignInDailyActivityAchiveResponse { days = day };
        answer.items.AddRange(Items(itemId, count));
        if (GiveOnce(player, row is not null && day <= player.Get<Calendar>().Days,
            player.Get<ActivityState>().FirstDaysSigned, day, answer.items))
            player.Send(answer);
    }

    PBThirtySignInDailyActivity Month(Player player)
    {
        var round = Round.Of(Server, player);
        var state = ThisRound(player);
        var month = new PBThirtySignInDailyActivity
        {
            today = round.Day,
            lastTime = (int)((round.End - Server.Clock.Now) / TimeSpan.MillisecondsPerSecond),
            addUpDays = state.DaysSigned.Count,
        };
        month.signInDays.AddRange(state.DaysSigned);
        // Days before today that were not signed can be made up. On day 5 with 1 and 3 signed
        // these are 2 and 4; on day 1 the range is empty.
        month.replenishDays.AddRange(Enumerable.Range(1, round.Day - 1).Except(state.DaysSigned));
        month.addUpDaysAward.AddRange(state.ChainTaken);
        return month;
    }

    void TellMonth(Player player) => player.Send(new PBThirtySignInDailyActivityInfoResponse { activity = Month(player) });

    void SignToday(Player player, int day)
    {
        var answer = new PBThirtySignInDailyActivityAchiveResponse { days = day };
        // Only today's number is open here; earlier days go through MakeUp, which costs gold.
        if (Sign(player, DayOfMonth(day), day == Round.Of(Server, player).Day, answer.items))
            player.Send(answer);
    }

    void MakeUp(Player player, int day)
    {
        var row = DayOfMonth(day);
        var answer = new PBThirtySignInDailyActivityReplenishResponse { days = day };
        // For an unknown day the cost is null and the comparison false, so the request goes on to
        // Sign, which refuses a missing row.
        if (player.Get<Purse>().Gold < row?.iReplenishCost)
        {
            player.Tell("txt_server_no_gold");
        }
        else if (Sign(player, row, day < Round.Of(Server, player).Day, answer.items))
        {
            // Paid only after Sign has succeeded, so a day that is refused costs nothing. The row
            // can't be null here, as Sign answers true only for a row that exists.
            player.SpendGold(row!.iReplenishCost);
            player.Send(answer);
        }
    }

    CSVMonthSignIn? DayOfMonth(int day) => Server.Tables.CSVMonthSignIn.Find(row => row.iDays == day);

    /// <summary>Tells the month anew either way: by itself the client counts only days in a row, and doesn't notice midnight.</summary>
    bool Sign(Player player, CSVMonthSignIn? row, bool isOpen, List<ProtoBaseItem> given)
    {
        // The list belongs to the caller's answer, so filling it here also puts the items into the
        // reply. The 0 used as key below stands only for a missing row, which isn't open anyway.
        given.AddRange(row is null ? [] : Items(row.iItemId, row.iItemNum));
        var isSigned = GiveOnce(player, row is not null && isOpen, ThisRound(player).DaysSigned, row?.iDays ?? 0, given);
        TellMonth(player);
        return isSigned;
    }

    void TakeChainAward(Player player, int days)
    {
        var row = Server.Tables.CSVChainSignInAward.Find(row => row.iDays == days);
        var state = ThisRound(player);
        var answer = new PBThirtySignInDailyActivityAddUpAwardResponse { days = days };
        answer.items.AddRange(row is null ? [] : Items(row.iItemId, row.iItemNum));
        // Compares the number of days signed in the round, made-up days included. Seven signed
        // days open the award for 7 even with gaps between them.
        if (GiveOnce(player, row is not null && days <= state.DaysSigned.Count, state.ChainTaken, days, answer.items))
            player.Send(answer);
    }

    List<CSVFestivalSignIn> FestivalDays()
    {
        var rows = Server.Tables.CSVFestivalSignIn;
        // The first row in season picks the group, and all rows of that group follow. Without one
        // the group is null and the list is empty.
        var group = rows.Find(row => Server.IsInSeason(row.sTimeRange))?.iGroup;
        return rows.FindAll(row => row.iGroup == group);
    }

    PBFestivalSignInActivity Festival(Player player)
    {
        var days = FestivalDays();
        var state = ThisRound(player);
        var festival = new PBFestivalSignInActivity { groupId = days.FirstOrDefault()?.iGroup ?? 0, curDay = state.DaysPlayed };
        festival.signInDays.AddRange(state.FestivalSigned);
        // With 4 days played and days 1 and 2 signed, days 3 and 4 are open, whatever the date in
        // the round.
        festival.canSignInDays.AddRange(
            days.Select(row => row.iDaysIndex).Where(day => day <= state.DaysPlayed).Except(state.FestivalSigned));
        return festival;
    }

    void TellFestival(Player player) => player.Send(new PBFestivalSignInActivityInfoResponse { activity = Festival(player) });

    void SignFestival(Player player, int day)
    {
        // Searched among the current group only, since another festival's rows may bear the same
        // day index.
        var row = FestivalDays().Find(row => row.iDaysIndex == day);
        var state = ThisRound(player);
        var answer = new PBFestivalSignInActivityAchiveResponse { days = day };
        answer.items.AddRange(ItemTexts.Read(row?.sPackItemUI ?? ""));
        if (GiveOnce(player, row is not null && day <= state.DaysPlayed, state.FestivalSigned, day, answer.items))
            player.Send(answer);
    }
}
