using System.Numerics;
using Zell.Character;
using Zell.Scene;

namespace Zell.Network;

/// <summary>A chest or a drop of a shared map at which the player stands.</summary>
public sealed record UdpCreateGroundFocus(long NetSrl, Vector3 Center, float Radius) : IGroundFocus;

/// <summary>Somebody who is down and whom the player can help up, by the serial in the scene.</summary>
public sealed record NetRescureInfo(int NetSrl);

// The rest is not built yet.
partial class UdpUnitWrapper
{
    /// <summary>Finds chests and drops by ground cell.</summary>
    [field: ThreadStatic] public static IGroundFocusProvider? FocusProvider { get; private set; }

    public static void OnStartInteract(long netSrl) => SceneUnitContainer.GetUnit<IUdpInteractUnit>(GetUnitSrl_New(netSrl))?.OnStartInteract();
}
