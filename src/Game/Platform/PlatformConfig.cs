namespace SDK;

/// <summary>By which ids the platform and its services know the game. Whoever publishes it sets them.</summary>
public sealed class PlatformConfig
{
    /// <summary>The game's id on the platform.</summary>
    public string AppId { get; set; } = "";

    /// <summary>The game's id at the conversion service, and the label of its channel there.</summary>
    public string LiteAppId { get; set; } = "";

    public string LiteChannel { get; set; } = "";

    /// <summary>The game's id and key at the app store.</summary>
    public string TapClientId { get; set; } = "";

    public string TapClientToken { get; set; } = "";
}
