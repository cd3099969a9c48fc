namespace Zell.Messages;

/// <summary>Tells the voice chat what the player does.</summary>
public sealed class UtilMsg(UtilMsg.MsgCode code, object? data = null) : Message<UtilMsg.MsgCode>(code, data)
{
    public enum MsgCode
    {
        ListenMsgClicked = 4000,
        StartChannelVoice = 4001,
        StartFriendVoice = 4002,
        SendVoice = 4003,
        CancelVoice = 4004,
    }
}
