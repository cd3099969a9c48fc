namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null before the first login.</summary>
    public NetLoginInfo? LoginInfo { get; set; }

    /// <summary>The roles of the account; null before the server has told them.</summary>
    [PlayersOwn]
    public NetAccountData? AccountData { get; set; }

    /// <summary>A role was created, and the player hasn't yet been shown what a map chest is.</summary>
    public bool FirstNotiMapChest { get; set; }

    /// <summary>The server's time, in milliseconds, of the login or of the role's creation.</summary>
    public long RoleCreatedTime { get; set; }
}
