using CSV;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The rules of the waves that attack the home. Times are in seconds.</summary>
public sealed class ZombieWaveParam
{
    const int SecondsPerMinute = 60;

    public int RefreshInteval { get; private set; }

    public string AppearSpan { get; private set; } = "";

    public int MarchTime { get; private set; }

    /// <summary>How long after its arrival a wave may still start.</summary>
    public int ArriveOverdueTime { get; private set; }

    /// <summary>How long after they appeared monsters may still be brought back.</summary>
    public int SpwanOverdueTime { get; private set; }

    /// <summary>The building models that the monsters attack.</summary>
    public List<int> lMonsterTarget { get; } = [];

    /// <summary>The kinds of whom one comes last, by himself.</summary>
    public List<int> Last { get; } = [];

    /// <summary>The kinds that come for a companion whom they have known, each with his row.</summary>
    public Dictionary<int, int> Seekers { get; } = [];

    public void Append(CSVZombieWaveParam row)
    {
        try
        {
            Read(row.iZombieWaveParamID, row.sParamVal);
        }
        catch (FormatException)
        {
            MyLog.LogError($"ZombieWaveParam parse {row.iZombieWaveParamID} failed");
        }
    }

    void Read(int id, string value)
    {
        switch (id)
        {
            case 1: RefreshInteval = Numbers.ToInt(value); break;
            case 2: AppearSpan = value; break;
            case 3: MarchTime = Numbers.ToInt(value) * SecondsPerMinute; break;
            case 4: ArriveOverdueTime = Numbers.ToInt(value) * SecondsPerMinute; break;
            case 5: SpwanOverdueTime = Numbers.ToInt(value) * SecondsPerMinute; break;
            case 6: ReadAll(value, lMonsterTarget); break;
            case 15 or 17: ReadAll(value, Last); break;
            case 23: ReadSeekers(value); break;
        }
    }

    void ReadSeekers(string value)
    {
        foreach (var text in value.Split(';'))
        {
            var (kind, hero) = ConfigText.ToIITuple(text, '#');
            Seekers[kind] = hero;
        }
    }

    static void ReadAll(string value, List<int> ids)
    {
        foreach (var id in value.Split(';'))
            ids.Add(Numbers.ToInt(id));
    }
}
