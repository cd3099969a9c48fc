using CSV;

namespace Rules;

/// <summary>Monsters that a player doesn't meet often: he dares them, and they leave more than others.</summary>
public static class GreatOnes
{
    const int LeastHealth = 300;

    public static bool IsGreat(this CSVMonsterGenerator kind) => kind.iMaxHP >= LeastHealth;
}
