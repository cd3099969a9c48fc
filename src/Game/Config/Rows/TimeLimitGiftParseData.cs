/*
 * Parses a gift row once, in the constructor, into items, trigger values and date periods. The
 * three parse steps read _GiftData, so it must be set before them. Afterwards only IsOn depends on
 * the time.
 */
using CSV;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A gift pack that is on offer for a while, with what sets the offer off.</summary>
public sealed class TimeLimitGiftParseData
{
    const int BuildingTrigger = 3;

    readonly List<ActPeriod> mlPeriods = [];

    public TimeLimitGiftParseData(CSVGift data)
    {
        _GiftData = data;
        // The cast relies on Once being 1 and Many 2, so the order of the enum must match the
        // table's numbers.
        mGiftType = data.iGiftType is 1 or 2 ? (GiftType)data.iGiftType : GiftType.None;
        ParseItems();
        ParseTrigger();
        ParseDuration();
    }

    public enum GiftType
    {
        None,
        Once,
        Many,
    }

    public GiftType mGiftType { get; set; }

    public CSVGift _GiftData { get; set; }

    public List<TimeLimitGiftItemParseData> _Items { get; } = [];

    /// <summary>The level to reach or the building to build.</summary>
    public int _TriggerParam { get; private set; }

    public int _TriggerParam_PastTime { get; private set; }

    /// <summary>Without periods a gift can always be offered.</summary>
    public bool IsOn => mlPeriods.Count == 0 || mlPeriods.Exists(p => p.IsOn(GlobalDate.Now));

    void ParseItems()
    {
        // Here ':' parts the entries and ';' the id from the count: "1001;5:1002;10" gives two
        // items. An entry without ';' is skipped without a log.
        foreach (var entry in _GiftData.sGiftItemUI.Split(':'))
        {
            if (entry.Split(';') is [var item, var count, ..])
                _Items.Add(new(Numbers.IntOrZero(item), Numbers.IntOrZero(count)));
        }
    }

    void ParseTrigger()
    {
        // Only the building trigger holds two numbers: "12;30" sets _TriggerParam to 12 and
        // _TriggerParam_PastTime to 30. With other triggers the whole text is one number and the
        // time stays 0.
        if (_GiftData.iTriggeringconditions != BuildingTrigger)
        {
            _TriggerParam = Numbers.IntOrZero(_GiftData.sTriggeringParam);
        }
        else if (_GiftData.sTriggeringParam.Split(';') is [var building, var time, ..])
        {
            _TriggerParam = Numbers.IntOrZero(building);
            _TriggerParam_PastTime = Numbers.IntOrZero(time);
        }
        else
        {
            MyLog.LogError("礼包表中Triggeringcondition_BuildItem类型的触发参数填写有误");
        }
    }

    void ParseDuration()
    {
        if (!ActPeriod.TryParseAll(_GiftData.sActDuration, mlPeriods))
            MyLog.LogError("解析 CSVTimeLimitActivity 日期失败");
    }
}
