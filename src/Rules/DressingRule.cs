namespace Rules;

/// <summary>No dressing heals under blows, and none does much for whoever is starving or parched.</summary>
public static class DressingRule
{
    /// <summary>Seconds for which a blow holds up dressings.</summary>
    public const int HeldUp = 3;

    /// <summary>The part of hunger or thirst below which dressings do half.</summary>
    public const float LowNeed = 0.3f;

    /// <summary>What heals more than this is kept for bad wounds.</summary>
    public const int Plaster = 40;
}
