using System.Numerics;
using Zell.Character;

namespace CSV;

partial class CSVSceneSpawnMonster
{
    const int AreaTrigger = 3;

    public int TriggerType;

    /// <summary>What the trigger waits for: a count, a time or a guide step.</summary>
    public int Condition;

    /// <summary>The corners of the area whose entering is the trigger.</summary>
    public Vector2[] AreaParam = [];

    /// <summary>Where the monsters appear when the event names a place, and how far around it.</summary>
    public Vector2 SpawnPos;
    public float SpawnDis;

    /// <summary>The number that the first broadcast counts down from.</summary>
    public int TipTotalTime;

    public int TipCount { get; set; }

    /// <summary>Seconds between two broadcasts.</summary>
    public int TipTime { get; set; }

    public string TipContent { get; set; } = "";

    public override void PrePostDeserialize(TableSet tables)
    {
        ParseSpawnPos();
        ParseConditions();
        ParseTip(tables);
    }

    void ParseSpawnPos()
    {
        if (sSpecialSpawnPos.Split('#') is not [var x, var y, var distance, _, ..])
            return;

        SpawnPos = new(Numbers.ToFloat(x), Numbers.ToFloat(y));
        SpawnDis = Numbers.ToFloat(distance);
    }

    void ParseConditions()
    {
        TriggerType = Numbers.ToInt(sTriggerConditions);
        if (TriggerType == AreaTrigger)
            AreaParam = [.. sParam.Split(';').Select(ToPoint)];
        else
            Condition = Numbers.ToInt(sParam);
    }

    void ParseTip(TableSet tables)
    {
        if (sTipsBroadcast == "")
            return;

        if (sTipsBroadcast.Split(';') is not [var count, var time, var total, var content, ..])
        {
            tables.ReportError($"场景动态刷怪配置   ID : {iID} TipsBroadcast 配置错误！");
            return;
        }
        TipCount = Numbers.ToInt(count);
        TipTime = Numbers.ToInt(time);
        TipTotalTime = Numbers.ToInt(total);
        TipContent = content;
    }

    static Vector2 ToPoint(string text)
    {
        var (x, y) = ConfigText.ToFFTuple(text, '#');
        return new(x, y);
    }
}
