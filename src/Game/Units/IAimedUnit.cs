namespace Zell.Scene;

/// <summary>A unit of which the player sees more than its hit points, or less, when he aims at it.</summary>
public interface IAimedUnit
{
    /// <summary>The unit leaves the player alone.</summary>
    bool IsPeaceful => false;

    /// <summary>What stands in place of the name; null for the name itself.</summary>
    string? AimTitle => null;

    bool ShowsHitPoints => true;
}
