using Engine;
using Zell.UI;

namespace SDK;

public enum AdvertEvent
{
    Loaded,
    Shown,
    Closed,
    LoadFailed,
    PlayFailed,
    Clicked,
    Skipped,
    PlayedToEnd,
    Rewarded,

    /// <summary>The game has changed its scene under the advert: nothing has failed, and nothing is earned.</summary>
    Interrupted,
}

/// <summary>The advert of one placement. Nobody advertises here, so it is a postcard.</summary>
public sealed class RewardVideoAd(string placementId, string userId, Action<RewardVideoAd, AdvertEvent> listener)
{
    public string PlacementId { get; } = placementId;

    public string UserId { get; } = userId;

    public bool IsReady { get; private set; }

    public void Load()
    {
        IsReady = UIRoot.Current is not null;
        listener(this, IsReady ? AdvertEvent.Loaded : AdvertEvent.LoadFailed);
    }

    public void Show()
    {
        IsReady = false;
        if (UIRoot.Current is { } root && UIUtiliy.Open(AdvertPostcard.Template, root.Object) is { } card)
            card.Add<AdvertPostcard>().Play(happened => listener(this, happened));
        else
            listener(this, AdvertEvent.PlayFailed);
    }
}
