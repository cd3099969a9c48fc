using CSV;

namespace Zell.Character;

/// <summary>The glow of something worn; it stays until the character takes it off.</summary>
public sealed class EquipEffect(CSVActionEffect data, CharacterComponent owner) : ActionEffect(data, owner)
{
    public int EffectId => iEffectID;

    public override bool IsCompleted => false;
}
