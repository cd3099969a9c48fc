namespace Zell.GameData;

/// <summary>How far the player has come with the guide.</summary>
public sealed partial class NetGuideInfo
{
    /// <summary>The player carries something else than before.</summary>
    public void OnInvetoryUpdated()
    {
    }
}
