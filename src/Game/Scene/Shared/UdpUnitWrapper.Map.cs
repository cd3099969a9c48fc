using System.Numerics;
using CSV;

namespace Zell.Network;

/// <remarks>What stands on shared maps: the operations without a body do nothing yet.</remarks>
partial class UdpUnitWrapper
{
    /// <summary>Begins a map: its bounds are those of the grid at the start.</summary>
    public static void InitServerMap(CSVMapConfig? mapCfg, Vector3 startPosition)
    {
    }

    public static void CreateChestUnit()
    {
    }

    public static void CreateDropItemUnit()
    {
    }

    public static void CreateMonster()
    {
    }

    public static void CreateNetPawn()
    {
    }
}
