namespace Zell.GameData;

/// <summary>The player's friends, and who wants to be one.</summary>
// The rest is not built yet.
public sealed partial class NetFriendData
{
    public bool HaveApplyMsg { get; set; }
}
