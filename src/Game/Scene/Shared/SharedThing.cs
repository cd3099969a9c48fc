using System.Numerics;
using Zell.Messages;
using Zell.Network;

namespace Zell.Scene;

/// <summary>What chests and drops of a shared map have in common: the player can turn to them from the cells around.</summary>
public abstract class SharedThing : FixedUnit, IUdpInteractUnit
{
    public List<int> OccupiedCells { get; } = [];

    string IUdpInteractUnit.Name => ShowUIName();

    public abstract float Radius { get; }

    public virtual Vector3 Place => Position;

    public abstract long NetSrl_New { get; }

    public abstract bool CanInteract { get; }

    /// <summary>What is written over it.</summary>
    public abstract string ShowUIName();

    public virtual void OnStartInteract()
    {
    }

    protected override void OnDestroyed()
    {
        var isInScene = SceneUnitContainer.GetUnit(Srl) is not { } filed || filed == this;
        UnregisterToSceneMgr();
        if (isInScene)
            Post(UIMsg.MsgCode.RemoveMiniMapIcon, Srl);
    }
}
