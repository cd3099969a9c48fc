namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>Ends a visit or a stay on a shared map before the player goes to the world map.</summary>
    public void QuitMapDispose()
    {
        if (myPlayerInfo is not { } info)
            return;

        if (info.IsNarrateGuide)
            info.OnQuitNarrateGuide();
        if (info.IsFriendHome)
            info.OnQuitVisitFriend();
        else if (info is { IsNearDeathState: false, IsSyncMap: true })
            info.OnQuitSyncMap();
    }
}
