namespace SDK;

/// <summary>With what the conversion service starts. The order of the properties is that of the JSON.</summary>
public sealed class LiteInitInfo
{
    public string? AppId { get; set; }

    public string? Chanel { get; set; }

    public string? UID { get; set; }
}
