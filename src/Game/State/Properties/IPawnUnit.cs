using Zell.Scene;

namespace Zell.Character;

/// <summary>The unit of another player.</summary>
public interface IPawnUnit : ICharacterUnit
{
    /// <summary>The player is down and waits to be rescued.</summary>
    void OnNetEnterNearDeath();
}
