namespace Zell.Messages;

/// <summary>A code and what goes with it: sender and receiver agree on the payload of each code.</summary>
public abstract class Message<TCode>(TCode code, object? data = null) where TCode : struct, Enum
{
    public TCode Code { get; set; } = code;

    public object? Data { get; set; } = data;
}
