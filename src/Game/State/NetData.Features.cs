namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null until the server has told the settings.</summary>
    public NetOptions? Options { get; set; }
}
