using CSV;
using Engine;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>The lucky draw, as the server has last told it.</summary>
public sealed class NetArsenalData
{
    public const int AwardState_NotEnough = 0;
    public const int AwardState_CanReceive = 1;
    public const int AwardState_Receive = 2;

    /// <summary>The boxes that are taken; null until the server has told of a draw.</summary>
    List<int>? obtainAwardIdList;

    /// <summary>The newest first.</summary>
    List<PBLuckDrawLog> logList = [];

    long mRecvLeftTime;

    public NetArsenalData(PBLuckDrawInfo? luckDraw)
    {
        if (luckDraw is null)
            return;

        OpenArsenal = true;
        TakeCounts(luckDraw);
        RefreshRedSign();
    }

    public bool OpenArsenal { get; set; }

    public bool TodayFree { get; set; }

    /// <summary>The draws that count for the boxes.</summary>
    public int Cumulative { get; set; }

    public int CurLuckVal { get; set; }

    /// <summary>A free draw or a box waits.</summary>
    public bool ShowBtnRedSign { get; set; }

    /// <summary>In real time.</summary>
    public double ReceiveInfoTime { get; set; }

    public int ArsenalActivityId { get; set; }

    /// <summary>The prizes, in the order of the ring's cells.</summary>
    public List<CSVArsenalInfo> mInfoList { get; } = [];

    /// <summary>The last prize: its cell, its row, and whether it went into the bag and not into the mail.</summary>
    public int TargetIndex { get; set; }

    public int TargetRewardId { get; set; }

    public bool TargetInBag { get; set; }

    /// <summary>In seconds.</summary>
    public int CurLeftTime => (int)Math.Clamp(mRecvLeftTime - (long)(Time.Real - ReceiveInfoTime), 0, int.MaxValue);

    /// <summary>The colour in which a prize is named; quality 0 is the best.</summary>
    public static string ColorOf(int quality) => quality switch
    {
        0 => "D6912A",
        1 => "6495ED",
        _ => "FFFFFF",
    };

    /// <summary>A winner and his prize, as a line of the log.</summary>
    public static string LogLine(string playerName, int quality, int itemId, int count) =>
        LocalData.Instance.Format("txt_Draw_log", Markup.Escape(playerName), ColorOf(quality), LocalData.Instance.ItemName(itemId), count);

    public void InitArsenalData(PBLuckDrawInfo info)
    {
        ReceiveInfoTime = Time.Real;
        TakeCounts(info);
        logList = info.logList;
        logList.Reverse();
        mInfoList.Clear();
        mInfoList.AddRange(CSVArsenalInfo.DataList.Where(row => ArsenalActivityId > 0 && row.iActivityID == ArsenalActivityId));
        mRecvLeftTime = (info.endTime - (NetData.Instance.ServerTime?.currentTimeMillis ?? info.endTime)) / TimeSpan.MillisecondsPerSecond;
        RefreshRedSign();
    }

    /// <summary>A prize that the list lacks counts as its last.</summary>
    public void LuckDrawResult(int lucky, int rewardId, bool putInBag)
    {
        TargetRewardId = rewardId;
        CurLuckVal = lucky;
        TargetInBag = putInBag;
        TodayFree = false;
        TargetIndex = mInfoList.FindIndex(row => row.iID == rewardId) is >= 0 and var index ? index : mInfoList.Count - 1;
        RefreshRedSign();
    }

    public void ObtainArsenalAward(int id)
    {
        obtainAwardIdList ??= [];
        if (!obtainAwardIdList.Contains(id))
            obtainAwardIdList.Add(id);
        RefreshRedSign();
    }

    public int GetAwardState(int id)
    {
        if (obtainAwardIdList is null)
            return AwardState_NotEnough;
        if (obtainAwardIdList.Contains(id))
            return AwardState_Receive;

        var isReached = CSVArsenalAward.DataList.Exists(row => row.iID == id && row.iRequireNum <= Cumulative);
        return isReached ? AwardState_CanReceive : AwardState_NotEnough;
    }

    public string ShowLogs() =>
        string.Concat(logList.Select(line => $"{LogLine(line.playerName, line.color, line.itemId, line.itemNum)}\n"));

    void TakeCounts(PBLuckDrawInfo info)
    {
        ArsenalActivityId = info.activityId;
        TodayFree = info.todayLuckDrawNum == 0;
        Cumulative = info.cumulative;
        CurLuckVal = info.lucky;
        obtainAwardIdList = info.idList;
    }

    void RefreshRedSign() =>
        ShowBtnRedSign = TodayFree || CSVArsenalAward.DataList.Exists(row => GetAwardState(row.iID) == AwardState_CanReceive);
}

partial class NetData
{
    /// <summary>Null before the player has entered a map.</summary>
    public NetArsenalData? ArsenalData { get; set; }
}
