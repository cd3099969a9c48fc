namespace ProtocolGenerator;

/// <summary>An enumeration of the list; Outer is the message that holds it, if any.</summary>
public sealed record EnumType(string? Outer, string Name, IReadOnlyList<KeyValuePair<string, int>> Values);
