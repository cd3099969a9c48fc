namespace ProtocolGenerator;

/// <summary>One field of a message as the list tells it.</summary>
public sealed record MessageField(int Number, string Name, string Type, char Label, string? Default)
{
    public bool IsList => Label == '*';
    public bool IsOptional => Label == '?';
    public bool IsText => Type == "string";
    public bool IsPlainNumber => Type is "int32" or "int64" or "bool" or "float";
}
