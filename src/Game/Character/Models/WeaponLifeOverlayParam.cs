using CSV;

namespace Zell.Character;

/// <summary>Travels with the load of a tool to gather with.</summary>
public sealed class WeaponLifeOverlayParam(CSVWeapon raw)
{
    public CSVWeapon Raw { get; } = raw;
}
