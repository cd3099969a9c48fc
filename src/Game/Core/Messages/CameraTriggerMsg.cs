namespace Zell.Messages;

/// <summary>Sets off a trigger of the camera.</summary>
public sealed class CameraTriggerMsg(CameraTriggerMsg.MsgCode code, object? data) : Message<CameraTriggerMsg.MsgCode>(code, data)
{
    public enum MsgCode
    {
        Activate = 0,
    }
}
