namespace SDK;

/// <summary>What the platform is told about a role. The order of the properties is that of the JSON.</summary>
public sealed class RoleInfo
{
    public string? EventType { get; set; }

    public string? RoleID { get; set; }

    public string? RoleName { get; set; }

    public string? ServerId { get; set; }

    public string? ServerName { get; set; }

    public int VIP { get; set; }

    public int Level { get; set; }

    public int Power { get; set; }
}
