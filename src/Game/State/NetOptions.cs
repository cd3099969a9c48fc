namespace Zell.GameData;

/// <summary>The player's settings as the server keeps them.</summary>
public sealed partial class NetOptions
{
    public bool playSoundEffect { get; set; }
}
