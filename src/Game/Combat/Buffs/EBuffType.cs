namespace Zell.Character;

/// <summary>What a buff does.</summary>
public enum EBuffType
{
    None = 0,
    KnockBack = 1,
    Absorb = 4,
    Pollution = 10,
    Stiff = 100,
    Freeze = 102,
    Taunt = 108,
    DotDamage = 200,
    Poison = 201,
    Arrogance = 512,
    AttributeChange = 1000,
    Periodicity = 1001,
    Vertigo = 1002,
    ImmuneControl = 1003,
    Invincible = 1004,
    CannotSelect = 1005,
}
