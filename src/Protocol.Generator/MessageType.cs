namespace ProtocolGenerator;

/// <summary>One message or record of the list. A record has the id 0.</summary>
public sealed record MessageType(string Name, int Id, IReadOnlyList<string> Carriers, IReadOnlyList<MessageField> Fields)
{
    public bool IsCarriedBy(string carrier) => Carriers.Contains(carrier);

    /// <summary>The map server's messages have ids of their own enumeration.</summary>
    public string IdType => IsCarriedBy(">udp") || IsCarriedBy("<udp") ? "UDPCMD" : "PBCMD";
}
