namespace SDK;

/// <summary>Leads to the app store's own program. Nothing happens where there is none.</summary>
public sealed class TapStore
{
    /// <summary>Gets the service for updates ready; takes the game's id and key.</summary>
    public Action<string, string> Start { get; set; } = (_, _) => { };

    /// <summary>Hands the update over to the store.</summary>
    public Action UpdateGame { get; set; } = () => { };
}
