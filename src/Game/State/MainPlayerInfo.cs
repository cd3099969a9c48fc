namespace Zell.GameData;

/// <summary>The player's own character.</summary>
public sealed partial class MainPlayerInfo : NetCharacterInfo
{
    public long PlayerId { get; set; }

    /// <summary>The player is on a home map.</summary>
    public bool IsHome { get; set; }
}
