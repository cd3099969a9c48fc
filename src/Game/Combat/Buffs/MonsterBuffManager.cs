namespace Zell.Character;

/// <summary>The buffs of a monster; some kinds can never be pushed.</summary>
public sealed class MonsterBuffManager(CharacterCombat owner)
    : BuffManager(owner, owner.CProperty is CreatureProperty { CsvGenerator.iArrogance: > 0 });
