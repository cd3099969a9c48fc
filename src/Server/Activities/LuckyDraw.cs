/*
 * Runs a seasonal prize draw from the tables of prizes and boxes. Draw charges the player, raises
 * his luck, narrows the prizes to those he can use, picks one and delivers it through the post
 * office. The count of draws in ThisRound opens the cumulative boxes, while DrawState keeps
 * today's draws, the luck and the last prize, and DrawLog is shared by all players. Describe
 * gathers these into the one picture that is sent on entering, at midnight and on request.
 */
using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Lets players draw a prize for silver, once a day for nothing, and changes gold into silver for it.</summary>
sealed class LuckyDraw : Activity
{
    const int Best = 0;
    /// <summary>
    /// From 0, luck reaches the default limit of 100 on the 50th draw, unless a best prize comes
    /// first and resets it.
    /// </summary>
    const int LuckOfADraw = 2;
    const int LogLength = 20;
    const int InTheBag = 0;
    const int InTheMail = 1;

    /// <summary>How often a prize comes, by its quality.</summary>
    static readonly int[] Chances = [1, 4, 12];

    /// <summary>
    /// Draw charges only when Today is above 0, so this makes the next draw free.
    /// </summary>
    protected internal override void OnNewDay(Player player) => player.Get<DrawState>().Today = 0;

    protected internal override void OnMidnight(Player player)
    {
        if (Prizes().Count > 0)
            Tell(player);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => snapshot.luckDraw = Describe(player);

    protected override void Listen()
    {
        OnLogic<ProtoGetLuckDrawInfoRequest>((player, _) => Tell(player));
        OnLogic<ProtoPlayLuckDrawRequest>((player, _) => Draw(player));
        OnLogic<ProtoReceiveLuckDrawCumulativeRewardRequest>((player, request) => OpenBox(player, request.rewardId));
        OnLogic<ProtoGoldExchangeSilverRequest>((player, request) => Change(player, request.baseNum));
    }

    /// <summary>Prizes that can be won now; they all belong to one activity.</summary>
    List<CSVArsenalInfo> Prizes()
    {
        var rows = Server.Tables.CSVArsenalInfo;
        // The first row in season names the activity, and its other rows come along whatever their
        // own time range says. With no row in season the id is null, which matches nothing and
        // gives an empty list.
        var activity = rows.Find(row => Server.IsInSeason(row.sTimeRange))?.iActivityID;
        return rows.FindAll(row => row.iActivityID == activity);
    }

    PBLuckDrawInfo? Describe(Player player)
    {
        if (Prizes() is not [var first, ..])
            return null;

        var state = player.Get<DrawState>();
        var round = ThisRound(player);
        var info = new PBLuckDrawInfo
        {
            todayLuckDrawNum = state.Today,
            lucky = state.Luck,
            activityId = first.iActivityID,
            endTime = Round.Of(Server, player).End,
            cumulative = round.Draws,
        };
        info.idList.AddRange(round.DrawBoxesTaken);
        info.logList.AddRange(Server.Get<DrawLog>().Lines);
        return info;
    }

    void Tell(Player player) => player.Send(new ProtoGetLuckDrawInfoResponse { luckDraw = Describe(player) });

    void Draw(Player player)
    {
        var state = player.Get<DrawState>();
        var prizes = Prizes();
        // The order matters: an empty prize list or the free first draw settles the test before
        // SpendSilver is reached. Nothing below refuses any more, so the counters may change from
        // here on.
        if (prizes.Count == 0 || (state.Today > 0 && !player.SpendSilver(Server.Tables.Global("ActivityCost", 200))))
        {
            player.Tell(prizes.Count == 0 ? "txt_server_no_draw" : "txt_not_enough_sliver");
            return;
        }

        state.Today++;
        state.Luck += LuckOfADraw;
        ThisRound(player).Draws++;

        // A filter that leaves nothing is dropped, so there is still a prize to pick.
        if (prizes.FindAll(row => row.iID != state.Last && IsOfUse(player, row.Prize.Item1)) is [_, ..] welcome)
            prizes = welcome;
        // At the limit chance is set aside and the lowest quality number wins, as 0 is the best.
        // With 98 before this draw and 2 added, the default 100 is met. Luck then falls to 0 even
        // if the best welcome prize is of a lesser quality.
        var isDue = state.Luck >= Server.Tables.Global("MaxLuckyValue", 100);
        var prize = isDue ? prizes.MinBy(row => row.iItemQuality)! : Pick(prizes);
        if (isDue || prize.iItemQuality == Best)
            state.Luck = 0;
        state.Last = prize.iID;
        var (itemId, count) = prize.Prize;
        var log = Server.Get<DrawLog>().Lines;
        log.Add(
            new PBLuckDrawLog { playerName = player.Get<RoleState>().Name, itemId = itemId, itemNum = count, color = prize.iItemQuality });
        // With 21 lines the oldest one goes from the front; with fewer than 20, Math.Max keeps the
        // number to remove from turning negative.
        log.RemoveRange(0, Math.Max(0, log.Count - LogLength));
        var where = Deliver(player, Items(itemId, count)) ? InTheBag : InTheMail;
        player.Send(new ProtoPlayLuckDrawResponse { lucky = state.Luck, rewardId = prize.iID, bagState = where });
    }

    /// <summary>Nobody is glad of a second gramophone that finds no place, or of letters by somebody who has told him everything.</summary>
    bool IsOfUse(Player player, int itemId) => !Drops.HasAllHeMayBuild(Server, player, itemId)
        && !player.Get<Roster>().Heroes.Exists(hero =>
            Server.Tables.RowOf(hero) is var row && row.iFragmentItemID == itemId && hero.Stars >= row.iMaxStarLevel);

    CSVArsenalInfo Pick(List<CSVArsenalInfo> prizes)
    {
        var draw = Server.Dice.Next(prizes.Sum(Weight));
        // A prize owns as many numbers as its weight. With weights 1, 4 and 12 and a draw of 3, 3
        // - 1 leaves 2 and 2 - 4 falls below 0, so the second prize is taken.
        return prizes.First(prize => (draw -= Weight(prize)) < 0);

        // Qualities past the end of Chances share its last weight, 12.
        static int Weight(CSVArsenalInfo prize) => Chances[Math.Clamp(prize.iItemQuality, Best, Chances.Length - 1)];
    }

    /// <summary>Sends what finds no room, and answers whether all went into the bags.</summary>
    bool Deliver(Player player, List<ProtoBaseItem> items) =>
        PostOffice.Give(Server, player, Server.Text("txt_server_draw_mail_title"), items);

    void OpenBox(Player player, int id)
    {
        var round = ThisRound(player);
        var box = Server.Tables.CSVArsenalAward.Find(row => row.iID == id);
        // Draws are compared and not used up, so one total can open several boxes. An unknown id
        // gets the same answer as a box not yet earned.
        if (box is null || box.iRequireNum > round.Draws || round.DrawBoxesTaken.Contains(id))
        {
            player.Tell(round.DrawBoxesTaken.Contains(id) ? "txt_server_taken_already" : "txt_server_not_yet");
            return;
        }

        round.DrawBoxesTaken.Add(id);
        var (itemId, count) = ConfigText.ToIITuple(box.sFullItemId, '#');
        Deliver(player, Items(itemId, Math.Max(1, count)));
        player.Send(new ProtoReceiveLuckDrawCumulativeRewardResponse { rewardId = id });
    }

    /// <summary>Only whole steps are changed, so that rounding gives nothing away.</summary>
    void Change(Player player, int silver)
    {
        var step = Server.Tables.Global("SingleAddSilver", 100);
        var rate = Server.Tables.Global("GoldToSilver", 2);
        // The step is tested before the remainder, which would divide by zero otherwise. As the
        // rate is at least 1, silver < rate also turns away zero, negative amounts and whatever
        // would cost 0 gold. With the defaults, 300 silver costs 150 gold and 250 is refused.
        if (step < 1 || rate < 1 || silver < rate || silver % step != 0)
            player.Tell("txt_server_not_for_sale");
        else if (!player.SpendGold(silver / rate))
            player.Tell("txt_server_no_gold");
        else
            player.AddSilver(silver);
    }
}
