namespace Zell.Scene;

/// <summary>A unit that others can rescue when it is near death.</summary>
public interface IRescuedUnit : ICharacterUnit
{
    bool IsNearDeathState { get; }

    /// <summary>The serial of the unit that is rescuing this one; 0 for none.</summary>
    int mnRescurerNetSN { get; }
}
