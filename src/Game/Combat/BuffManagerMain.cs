namespace Zell.Character;

/// <summary>The buffs of the main player.</summary>
public class BuffManagerMain(CharacterCombat owner) : BuffManager(owner);
