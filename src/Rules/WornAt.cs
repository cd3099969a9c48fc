namespace Zell.GameData;

/// <summary>The places of the body where things are worn, as client and server number them.</summary>
public static class WornAt
{
    public const int Weapon = 1;
    public const int Head = 2;
    public const int Torso = 3;
    public const int Leg = 4;
    public const int Feet = 5;

    /// <summary>What lies ready on the belt.</summary>
    public const int Supply = 6;

    public const int ExtraBag = 7;
    public const int Necklace = 8;
}
