using System.Globalization;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Lets players draw a prize, once a day for nothing.</summary>
sealed class LuckyDraw : Feature
{
    const int Best = 2;
    const int LuckOfADraw = 2;
    const int LogLength = 20;
    const int InTheBag = 0;
    const int InTheMail = 1;
    const string TimeFormat = "yyyy-MM-dd HH:mm:ss";

    /// <summary>How often prizes come, by their quality.</summary>
    static readonly int[] Chances = [12, 4, 1];

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => snapshot.luckDraw = Describe(player);

    protected override void Listen()
    {
        OnLogic<ProtoGetLuckDrawInfoRequest>((player, _) => player.Send(new ProtoGetLuckDrawInfoResponse { luckDraw = Describe(player) }));
        OnLogic<ProtoPlayLuckDrawRequest>((player, _) => Draw(player));
        OnLogic<ProtoReceiveLuckDrawCumulativeRewardRequest>(Reward);
    }

    /// <summary>Prizes that can be won now; they all belong to one activity.</summary>
    List<CSVArsenalInfo> Prizes()
    {
        var open = Server.Tables.CSVArsenalInfo.FindAll(row => EndOf(row) is not null);
        return open.FindAll(row => row.iActivityID == open[0].iActivityID);
    }

    /// <summary>When a prize goes away, in the server's milliseconds; null when it isn't there.</summary>
    long? EndOf(CSVArsenalInfo prize)
    {
        if (prize.sTimeRange.Split('#') is not [var from, var to] || !TryTime(from, out var start) || !TryTime(to, out var end))
            return null;

        return start <= Server.Clock.Now && Server.Clock.Now < end ? end : null;
    }

    bool TryTime(string text, out long time)
    {
        var works = DateTimeOffset.TryParseExact(text, TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var local);
        time = local.AddHours(-Server.Clock.TimeZone).ToUnixTimeMilliseconds();
        return works;
    }

    DrawState StateOf(Player player)
    {
        var state = player.Get<DrawState>();
        if (state.Day != Server.Today)
            (state.Day, state.Today) = (Server.Today, 0);
        return state;
    }

    PBLuckDrawInfo? Describe(Player player)
    {
        if (Prizes() is not [var first, ..])
            return null;

        var state = StateOf(player);
        var info = new PBLuckDrawInfo
        {
            todayLuckDrawNum = state.Today,
            lucky = state.Luck,
            activityId = first.iActivityID,
            endTime = EndOf(first)!.Value,
            cumulative = state.Draws,
        };
        info.idList.AddRange(state.Taken);
        info.logList.AddRange(state.Log);
        return info;
    }

    void Draw(Player player)
    {
        var state = StateOf(player);
        if (Prizes() is not { Count: > 0 } prizes || (state.Today > 0 && !player.SpendSilver(Server.Tables.Global("ActivityCost", 0))))
        {
            player.Tell("txt_server_no_draw");
            return;
        }

        state.Today++;
        state.Draws++;
        state.Luck += LuckOfADraw;
        var prize = state.Luck >= Server.Tables.Global("MaxLuckyValue", 100) ? prizes.MaxBy(row => row.iItemQuality)! : Pick(prizes);
        if (prize.iItemQuality == Best)
            state.Luck = 0;
        var item = ItemOf(prize);
        state.Log.Add(new PBLuckDrawLog
        {
            playerName = player.Get<RoleState>().Name,
            itemId = item.itemId,
            itemNum = item.itemCount,
            color = prize.iItemQuality,
        });
        state.Log.RemoveRange(0, Math.Max(0, state.Log.Count - LogLength));
        var where = Deliver(player, item) ? InTheBag : InTheMail;
        player.Send(new ProtoPlayLuckDrawResponse { lucky = state.Luck, rewardId = prize.iID, bagState = where });
    }

    CSVArsenalInfo Pick(List<CSVArsenalInfo> prizes)
    {
        var draw = Server.Dice.Next(prizes.Sum(Weight));
        return prizes.First(prize => (draw -= Weight(prize)) < 0);

        static int Weight(CSVArsenalInfo prize) => Chances[Math.Clamp(prize.iItemQuality, 0, Best)];
    }

    /// <summary>Reads "1200;1#5": the item, a number that means nothing here, and how many.</summary>
    static ProtoBaseItem ItemOf(CSVArsenalInfo prize)
    {
        var parts = prize.sItemId.Split(';', '#');
        Numbers.TryInt(parts[0], out var id);
        return new ProtoBaseItem { itemId = id, itemCount = parts.Length > 2 && Numbers.TryInt(parts[2], out var count) ? count : 1 };
    }

    /// <summary>Sends what finds no room, and answers whether all went into the bags.</summary>
    bool Deliver(Player player, ProtoBaseItem item)
    {
        var bags = new Bags(Server, player);
        var fits = bags.GiveAll([item]);
        if (fits)
            bags.Tell();
        else
            PostOffice.Deliver(Server, player, Server.Text("txt_server_draw_mail_title"), Server.Text("txt_server_bags_were_full"), item);
        return fits;
    }

    void Reward(Player player, ProtoReceiveLuckDrawCumulativeRewardRequest request)
    {
        var state = StateOf(player);
        if (Server.Tables.CSVArsenalAward.Find(row => row.iID == request.rewardId) is not { } award
            || award.iRequireNum > state.Draws || state.Taken.Contains(award.iID))
            return;

        state.Taken.Add(award.iID);
        var (id, count) = ConfigText.ToIITuple(award.sFullItemId, '#');
        Deliver(player, new ProtoBaseItem { itemId = id, itemCount = Math.Max(1, count) });
        player.Send(new ProtoReceiveLuckDrawCumulativeRewardResponse { rewardId = award.iID });
    }
}
