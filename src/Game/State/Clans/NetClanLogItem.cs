/*
 * Turns raw log records into readable lines with colour markup, and holds those lines grouped by
 * day. The NetClanLogItem constructor formats the date and passes the log type and its escaped
 * values to Describe, which picks the wording. NetClan.OnClanLogPage gathers the finished lines
 * into NetClanDayLog objects and gives these to ClanLogPageCache. Log lines that can't be
 * understood become empty text or lose a name, so one odd record doesn't stop the page.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>One line of the clan's log, as it is read.</summary>
public sealed class NetClanLogItem
{
    static readonly Color LightTextColor = new(0.82f, 0.75f, 0.65f);
    static readonly Color DarkTextColor = new(0.66f, 0.64f, 0.60f);

    public NetClanLogItem(ProtoGentesLog proto)
    {
        var time = Tools.JavaTime2DateTime(proto.time);
        Date = Texts.Format("txt_Clan_Build_LogDate", time.Month, time.Day);
        // Uses the English name of the enum value as part of the key, so a Monday looks up
        // txt_Date_Monday.
        WeekDay = Texts.GetString($"txt_Date_{time.DayOfWeek}");
        // Values are escaped before any markup is added; escaping the finished text would also hit
        // the colour marks.
        Content = Describe(proto.logType, [.. proto.paramList.Select(Markup.Escape)]);
    }

    /// <summary>With markup; empty for a line that makes no sense.</summary>
    public string Content { get; }

    /// <summary>
    /// Month and day without the year. NetClan groups lines by this text, so changing its format
    /// can change the grouping.
    /// </summary>
    public string Date { get; }

    public string WeekDay { get; }

    static LocalData Texts => LocalData.Instance;

    /// <summary>
    /// Each pattern asks for a least number of values; extra ones are ignored and too few fall
    /// through to the empty text. Types 3 and 7 send the item before the count, but their texts
    /// take the count first: item 5, count 10, earned 30 is passed on as 10, the name of item 5,
    /// 30.
    /// </summary>
    static string Describe(int logType, string[] values) => (logType, values) switch
    {
        (1, [var who, ..]) => Light(who) + Dark("txt_log_add_clan"),
        (2, [var who, ..]) => Light(who) + Dark("txt_log_exit_clan"),
        (3, [var who, var item, var count, var earned, ..]) => Light(who) + Dark("txt_log_donate_item", count, ItemName(item, 3), earned),
        (4, [var who, ..]) => Light(who) + Dark("txt_log_promoted"),
        (5, [var who, ..]) => Light(who) + Dark("txt_log_depromoted"),
        (6, [var function, var level, ..]) => Light(BuildingName(function)) + Dark("txt_log_build_lvup", level),
        (7, [var who, var whom, var item, var count, var earned, ..]) =>
            $"{Light(who)}{Dark("txt_log_donate2")}  {Light(whom)}{Dark("txt_log_donate2other_info", count, ItemName(item, 7), earned)}",
        (8, [var who, var stage, ..]) => Light(who) + Impeachment(stage),
        _ => "",
    };

    /// <summary>
    /// The closing [-] ends the colour begun here, so the piece that follows sets its own.
    /// </summary>
    static string Light(string name) => $"{Markup.Begin(LightTextColor)}{name}  [-]";

    static string Dark(string key, params object?[] values) => $"{Markup.Begin(DarkTextColor)}{Texts.Format(key, values)}[-]";

    /// <summary>
    /// The log type serves only the failure message. An unknown item gives an empty name and the
    /// rest of the line still shows.
    /// </summary>
    static string ItemName(string id, int logType)
    {
        if (Numbers.TryInt(id, out var itemId) && Texts.ItemAll.ContainsKey(itemId))
            return Texts.ItemName(itemId);

        MyLog.Log($"parse clan log {logType} failed");
        return "";
    }

    static string BuildingName(string function)
    {
        // The name is read from the level 0 row, whatever level the log line speaks of.
        if (Numbers.TryInt(function, out var funcId) && Texts.ClanBuilding.GetBuilding(funcId, 0) is { } row)
            return Texts.LanguageParseData.GetStringFromNowLanguage(row.sName);

        MyLog.Log("parse clan log 6 failed");
        return "";
    }

    static string Impeachment(string stage)
    {
        if (!Numbers.TryInt(stage, out var number))
            MyLog.LogError("parse clan log 8 failed");
        // Only stage 1 takes a value, the configured ImpeachTime. A number outside 1 to 4 gives no
        // text, which leaves just the name in the line.
        return number switch
        {
            1 => Texts.Format("txt_impeach_start", Texts.Globals.GetIntValue("ImpeachTime")),
            2 => Texts.GetString("txt_impeach_leader_login"),
            3 => Texts.GetString("txt_impeach_leader_notlogin"),
            4 => Texts.GetString("txt_impeach_inherit_tip"),
            _ => "",
        };
    }
}

/// <summary>The lines of one day.</summary>
public sealed class NetClanDayLog(NetClanLogItem info)
{
    public string Date { get; } = info.Date;

    public string WeekDay { get; } = info.WeekDay;

    /// <summary>
    /// Starts with the line that opened the day, so a new day isn't empty; OnClanLogPage adds the
    /// others.
    /// </summary>
    public List<NetClanLogItem> lLogs { get; } = [info];
}

/// <summary>The clan's log, two pages at a time.</summary>
public sealed class ClanLogPageCache(int curPage, int totalpage, List<NetClanDayLog> lmembers)
    : PageCache<NetClanDayLog>(curPage, totalpage, lmembers)
{
    /// <summary>
    /// Only sends the request, and sends nothing without a LoginProxy. The pages are counted in the
    /// server's log pages, not in days.
    /// </summary>
    protected override void RequestPage(int page) => NetworkManager.Instance.LoginProxy?.ProtoGentesLogsRequest(new() { page = page });
}
