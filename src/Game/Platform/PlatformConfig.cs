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

    /// <summary>The game's id at the analytics service, and where that takes its events.</summary>
    public string AnalyticsAppId { get; set; } = "";

    public string AnalyticsUrl { get; set; } = "";

    /// <summary>The game's two keys at the attribution service.</summary>
    public string AttributionAppId { get; set; } = "";

    public string AttributionUserId { get; set; } = "";

    /// <summary>What the advert service calls every player.</summary>
    public string AdvertUserId { get; set; } = "player";

    /// <summary>The advert service's names of the places that show one.</summary>
    public string DailyGiftPlacement { get; set; } = "gift";

    public string MachinePlacement { get; set; } = "machine";

    public string StaminaPlacement { get; set; } = "stamina";

    /// <summary>The publisher's page for members, such as "https://example.org/user/member". Empty for no button.</summary>
    public string MemberPage { get; set; } = "";
}
