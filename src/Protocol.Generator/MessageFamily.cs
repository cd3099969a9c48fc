namespace ProtocolGenerator;

/// <summary>The messages of one subject; each family becomes one file.</summary>
public sealed record MessageFamily(string Name)
{
    public List<MessageType> Messages { get; } = [];
    public List<EnumType> Enums { get; } = [];
}
