namespace Zell.Network;

/// <summary>How far a received frame has come.</summary>
public enum InPacketState
{
    RS_HEADER,
    RS_DATA,
    RS_COMPLETED,
}
