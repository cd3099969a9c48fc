using Engine;

namespace Zell.GameData;

/// <summary>What was said since the player entered the game.</summary>
public sealed partial class NetChatData
{
    /// <summary>The picture of the radio's host.</summary>
    public SpriteImage? LiveLogoSp { get; set; }
}
