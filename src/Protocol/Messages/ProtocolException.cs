namespace Zell.Network;

/// <summary>Received bytes that break the protocol.</summary>
public sealed class ProtocolException(string message, int code = 0) : Exception(message)
{
    /// <summary>The code with which the link must close, or 0 when only this one message is lost.</summary>
    public int Code { get; } = code;
}
