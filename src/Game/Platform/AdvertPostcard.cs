/*
 * Shows a random-looking picture while a bar fills for five seconds, then destroys its own object
 * and reports the advert as played, rewarded and closed. Play must come first, because it stores
 * the listener that OnFrame and OnDestroyed tell.
 */
using Engine;

namespace SDK;

/// <summary>Covers the screen with a view of the valley for a few seconds.</summary>
public sealed class AdvertPostcard : Component
{
    public const string Template = "UI/Store/AdvertPostcard";

    const float Seconds = 5;

    static readonly string[] Views = ["willowbank", "marina", "highstreet", "weir", "allotments", "ferry"];

    Action<AdvertEvent>? tell;
    Sprite? bar;
    double start;

    public void Play(Action<AdvertEvent> listener)
    {
        tell = listener;
        start = Time.Real;
        bar = Object.Find<Sprite>("Card/Time/Force");
        // The frame number picks the view: frame 20 gives 20 % 6 = 2, so "highstreet".
        Object.Find<Sprite>("Card/View").Image = $"UI/Texture/MapPicture/{Views[Time.Frame % Views.Length]}";
        listener(AdvertEvent.Shown);
    }

    protected override void OnFrame()
    {
        var share = (float)(Time.Real - start) / Seconds;
        bar?.Fill = share;
        if (share < 1 || tell is not { } listener)
            return;

        // Cleared before Destroy, so that OnDestroyed finds no listener and a finished advert is
        // not also told as Interrupted.
        tell = null;
        Object.Destroy();
        listener(AdvertEvent.PlayedToEnd);
        listener(AdvertEvent.Rewarded);
        listener(AdvertEvent.Closed);
    }

    protected override void OnDestroyed() => tell?.Invoke(AdvertEvent.Interrupted);
}
