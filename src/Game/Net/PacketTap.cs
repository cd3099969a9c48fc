using Engine;

namespace Zell.Network;

/// <summary>Lets others see the messages that pass over the links.</summary>
public sealed class PacketTap
{
    public static PacketTap Current => World.Current.Get<PacketTap>();

    /// <summary>Told the id and the body of each; for a developer's view.</summary>
    public Action<int, MemoryStream>? Passed { get; set; }

    /// <summary>Told the id of each request.</summary>
    public Action<int>? Sent { get; set; }

    /// <summary>Told the id of each message of a server, before it is handled.</summary>
    public Action<int>? Received { get; set; }
}
