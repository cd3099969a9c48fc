namespace Zell.Network;

/// <summary>Any message or record of the protocol.</summary>
public abstract class ProtoMessage
{
    /// <summary>The id that goes before the message on its link; records have none.</summary>
    internal virtual int Id => 0;

    /// <summary>Fields that a newer peer sent and this class doesn't know, as received.</summary>
    internal List<byte>? UnknownFields { get; set; }

    internal abstract void Write(ref MessageWriter to);

    internal abstract void Read(ref MessageReader from);
}
