using Engine;

namespace Zell.Network;

public enum ENetUnitState
{
    Normal = 0,
    SwitchCell = 1,
}

/// <summary>Whether a unit of a server is on its way from one of the server's cells to another.</summary>
public abstract class CellSwitch
{
    public int UnitSrl { get; set; }

    public ENetUnitState State { get; private set; }

    public double SwitchStartTime { get; private set; } = double.MaxValue;

    public void MarkSwitch()
    {
        State = ENetUnitState.SwitchCell;
        SwitchStartTime = Time.Now;
    }

    public void MarkNormal()
    {
        State = ENetUnitState.Normal;
        SwitchStartTime = double.MaxValue;
    }
}

/// <summary>That of a unit of the map server.</summary>
public sealed class NetUnitState : CellSwitch
{
    public int NetSrl { get; set; }
}

/// <summary>That of a unit of the battle server.</summary>
public sealed class SwitchCellState : CellSwitch, IReference
{
    public long NetSrl { get; set; }

    public void Clear()
    {
        NetSrl = 0;
        UnitSrl = 0;
        MarkNormal();
    }
}
