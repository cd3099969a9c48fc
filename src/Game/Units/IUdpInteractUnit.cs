using System.Numerics;
using Zell.Scene;

namespace Zell.Network;

/// <summary>A chest or a drop on a shared map, which the player can open or pick up.</summary>
public interface IUdpInteractUnit : ISceneUnit
{
    /// <summary>The cells of the ground from which the player can turn to the unit.</summary>
    List<int> OccupiedCells { get; }

    string Name { get; }

    /// <summary>How far away the player can be.</summary>
    float Radius { get; }

    /// <summary>Where it lies, or will lie once it has landed.</summary>
    Vector3 Place { get; }

    long NetSrl_New { get; }

    bool CanInteract { get; }

    void OnStartInteract();
}
