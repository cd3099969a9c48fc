namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null before the player has entered a map.</summary>
    [PlayersOwn]
    public NetChatData? ChatDatas { get; set; }
}
