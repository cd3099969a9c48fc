namespace Zell.Messages;

/// <summary>Tells a unit of a map activity that its state has changed.</summary>
public sealed class MapActivityUnitMsg(MapActivityUnitMsg.MsgCode code, object? data) : Message<MapActivityUnitMsg.MsgCode>(code, data)
{
    public enum MsgCode
    {
        StateChange = 0,
    }
}
