using Zell.Scene;

namespace Zell.Character;

/// <summary>A part of the player's vehicle that can hit.</summary>
public interface IVehiclePart : ICharacterUnit
{
    /// <summary>Where on the vehicle it is mounted.</summary>
    int Slot { get; }
}
