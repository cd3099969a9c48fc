using CSV;
using Engine;

namespace Zell.Character;

/// <summary>Begins with the first skill of a group and goes on with any.</summary>
public sealed class SkillChainRandom(CSVSkillMain data) : SkillChainContinue(data)
{
    protected override int NextSubSkillIdx() => World.Current.Random.Range(0, Count);
}
