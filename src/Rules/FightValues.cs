namespace Rules;

/// <summary>What a character brings into a fight.</summary>
public readonly record struct FightValues(float Attack, float Defence, float InfectionAttack, float InfectionDefence);
