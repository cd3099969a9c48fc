namespace Zell.Character;

/// <summary>On whose side a unit fights.</summary>
public enum EFaction
{
    None = 0,
    Player = 1,
    Monster = 2,
    EnemyPlayer = 3,
    Hero = 4,
    Car = 5,
}
