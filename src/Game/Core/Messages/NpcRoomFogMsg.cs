namespace Zell.Messages;

/// <summary>Tells the fog over closed rooms to look anew.</summary>
public sealed class NpcRoomFogMsg(NpcRoomFogMsg.MsgCode code) : Message<NpcRoomFogMsg.MsgCode>(code)
{
    public enum MsgCode
    {
        Refresh = 0,
    }
}
