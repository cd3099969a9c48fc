namespace SDK;

/// <summary>An order that the platform is asked to have paid.</summary>
public sealed class PayData
{
    public string ProductOrderNo { get; set; } = "";

    public string OrderGoodsId { get; set; } = "";

    /// <summary>The price as a decimal number.</summary>
    public string Amount { get; set; } = "";

    public string OrderSubject { get; set; } = "";

    public string RoleName { get; set; } = "";

    public string ExtrasParams { get; set; } = "";

    public string PaySign { get; set; } = "";

    public string ServerName { get; set; } = "";

    public int RoleLevel { get; set; }

    /// <summary>The table that holds the product.</summary>
    public string Type { get; set; } = "";
}
