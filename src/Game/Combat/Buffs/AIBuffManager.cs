namespace Zell.Character;

/// <summary>The buffs of somebody who fights on the player's side; some can never be pushed.</summary>
public sealed class AIBuffManager(CharacterCombat owner)
    : BuffManager(owner, owner.CProperty is FriendNpcProperty { CsvGenerator.iArrogance: > 0 });
