namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null until the server has told.</summary>
    public NetStoreSupplyBox? SuplyBox { get; set; }
}
