namespace Rules;

/// <summary>Nobody ties a bandage under blows.</summary>
public static class DressingRule
{
    /// <summary>Seconds for which a blow holds up dressings.</summary>
    public const int HeldUp = 3;
}
