using Engine;

namespace Zell.Network;

/// <summary>Lets a developer's view see the messages that pass over the links.</summary>
public sealed class PacketTap
{
    public static PacketTap Current => World.Current.Get<PacketTap>();

    /// <summary>Told the id and the body of each.</summary>
    public Action<int, MemoryStream>? Passed { get; set; }
}
