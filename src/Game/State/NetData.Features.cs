namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null before the first login.</summary>
    public NetLoginInfo? LoginInfo { get; set; }

    /// <summary>Null until the server has told the settings.</summary>
    public NetOptions? Options { get; set; }
}
