namespace Zell.GameData;

/// <summary>The player's friends, and who wants to be one.</summary>
public sealed partial class NetFriendData;
