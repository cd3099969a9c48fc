using Engine;

namespace Zell.Scene;

/// <summary>What units can be to the grid, and what cells can be closed to.</summary>
[Flags]
public enum AttributeExtType
{
    None = 0,
    Critter = 1,
    Attack_Entity = GridData.LowBarrier,
    MonsterPassOnly = 4,
}
