using CSV;

namespace Zell.Character;

/// <summary>An effect that belongs to a movement and ends with it.</summary>
public sealed class AnimEffect(CSVActionEffect data, string animName, CharacterComponent owner) : ActionEffect(data, owner)
{
    public string sAnimName { get; } = animName;
}
