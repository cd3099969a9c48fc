using CSV;

namespace Zell.GameData;

/// <summary>A model to load ahead, with the behaviour of the monster that will wear it.</summary>
public sealed class AIUnitPreloadInfo(CSVModelConfig c, CSVMonsterAI? ai)
{
    public CSVModelConfig Cfg { get; set; } = c;

    public CSVMonsterAI? AIData { get; set; } = ai;
}
