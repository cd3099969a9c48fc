using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Zell.UI;

partial class SmallMiniMap
{
    public const int WeatherSizeWidth = 200, WeatherSizeHeight = 192;
    public const int MiniClipWidth = 200, MiniClipHeight = 192;
    public const int WeatherExpendWidth = 760, WeatherExpendHeight = 571;

    const float _TweenDuration = 0.3f;

    /// <summary>How near the marks at the left and right, above and below may come to the window's middle.</summary>
    const float SideMargin = 660, TopMargin = 500, BottomMargin = 580;

    static readonly Vector2 smallSize = new(WeatherSizeWidth, WeatherSizeHeight);
    static readonly Vector2 smallClip = new(MiniClipWidth, MiniClipHeight);
    static readonly Vector2 frameSize = new(WeatherExpendWidth, WeatherExpendHeight);
    static readonly Vector2 largeSize = new(760, 568);
    static readonly Vector2 draggedSize = new(756, 531);
    static readonly Vector3 MiniMapPos = new(-110, -129, 0);
    static readonly Vector3 MiniMapExpendPos = new(-387, -327, 0);

    readonly SceneObject _UIRoot;
    readonly Panel _MiniMapPanel;
    readonly Sprite _WeatherBg;
    readonly Sprite _WeatherExpendBtn;
    readonly SceneObject _WeatherMask;
    readonly SceneObject _MiniBgBtn;
    readonly SceneObject rim;
    readonly Sprite strip;
    readonly Transform BgCenter;

    /// <summary>
    /// How much a place is enlarged at most to fill the large window, but for a brim: whoever wants to leave clicks past the bright ground.
    /// </summary>
    const float MostZoom = 1.6f, Brim = 25;

    /// <summary>How many times larger the map is drawn than in its corner.</summary>
    float zoom = 1;

    /// <summary>The marks that limit dragging; only shared maps have them.</summary>
    Transform[] posAttr = [];
    bool _TweenAnim;

    /// <summary>Since when the map is large.</summary>
    double grownSince;
    float _TweenTimeDelta;

    /// <summary>Half of the ground on the unturned map, in pixels.</summary>
    Vector3 GroundReach => new Vector3(GroundAttrs.GetBoundSize().X, GroundAttrs.GetBoundSize().Z, 0) * PixelRate / 2;

    /// <summary>The middle of the large window on the unturned map, from the middle of the ground.</summary>
    Vector3 MiddleOverGround =>
        Layer.Transform.ToLocal(BgCenter.Position) - MiniMapIcon.ToMap(GroundAttrs.GetBoundCenter(), _MapCenter, PixelRate);

    public void OnRecoverMiniMapClick()
    {
        _TweenAnim = false;
        _TweenTimeDelta = 0;
        ShowLargeFrame(false);
        Zoom(1);
        _WeatherBg.Size = _WeatherExpendBtn.Size = smallSize;
        _MiniMapPanel.Alpha = 1;
        _MiniMapPanel.ClipOffset = new(2, -2);
        ShowWindow(MiniMapPos, Vector2.Zero, smallClip, smallClip);
    }

    public void OnExpendMiniMapClick()
    {
        if (csvData is null)
            return;

        ShowLargeFrame(true);
        rim.Find<Label>("Hint").Text = SceneUnitContainer.MainPlayer is MainPlayerComponent { IsDriving: true }
            ? "txt_minimap_hint_driving"
            : "txt_minimap_hint";
        grownSince = Time.Now;
        _WeatherExpendBtn.Size = frameSize;
        Grow(_WeatherBg.Object.GetOrAdd<TweenWidth>(), smallSize.X, frameSize.X);
        Grow(_WeatherBg.Object.GetOrAdd<TweenHeight>(), smallSize.Y, frameSize.Y);
        _MiniMapPanel.Alpha = 0;
        _TweenAnim = true;
    }

    /// <summary>Nobody reads a map that hides from him who strikes him.</summary>
    void CloseWhenStruck()
    {
        if (rim.ActiveSelf && Danger.Current.LastBlow > grownSince)
            OnRecoverMiniMapClick();
    }

    /// <summary>Moves the map under its window. A drag that would lead off the map changes nothing.</summary>
    public void OnMapBgDrag(Vector2 delta)
    {
        if (_TweenAnim)
            return;

        var window = _MiniMapPanel.Transform;
        var before = window.LocalPosition;
        var after = new Vector3(before.X + delta.X, before.Y + delta.Y, 0);
        window.LocalPosition = after;
        if (posAttr.Length > 0 ? IsWithinMarks() : IsOverGround())
            ShowMapAt(after);
        else
            window.LocalPosition = before;
    }

    static void Grow(FloatTween tween, float from, float to)
    {
        tween.From = from;
        tween.To = to;
        tween.Duration = _TweenDuration;
        tween.Curve = Curve.EaseOut;
        tween.ResetToBeginning();
        tween.PlayForward();
    }

    void UpdateExpansion()
    {
        if (!_TweenAnim)
            return;

        _TweenTimeDelta += Time.Delta;
        if (_TweenTimeDelta > _TweenDuration)
            ExpendFinished();
    }

    void ExpendFinished()
    {
        _TweenAnim = false;
        _TweenTimeDelta = 0;
        rim.SetActive(true);
        _MiniMapPanel.Alpha = 1;
        _MiniMapPanel.ClipOffset = new(-2, 10);
        ShowWindow(MiniMapExpendPos, Vector2.Zero, largeSize, draggedSize);
        Zoom(posAttr.Length > 0 ? 1 : Math.Clamp((draggedSize.Y / 2 - Brim) / GroundReach.Y, 1, MostZoom));
        FillWindow();
    }

    /// <summary>
    /// A map that fits is shown whole, and a larger one with no more than its brim. A player who stands at its edge still sees some ground all round
    /// him.
    /// </summary>
    void FillWindow()
    {
        const float RoundPlayer = 50, UnderBar = 38;
        var turn = Layer.Transform.LocalRotation;
        var across = Vector3.Abs(Vector3.Transform(new(draggedSize.X / 2 / zoom, 0, 0), turn));
        var up = Vector3.Abs(Vector3.Transform(new(0, draggedSize.Y / 2 / zoom, 0), turn));
        var room = Vector3.Max(GroundReach + new Vector3(Brim / zoom) - across - up, Vector3.Zero);
        var middle = MiddleOverGround;

        // Until now he was in the middle, so he will be as far from it as the map moves.
        var farthest = new Vector3(draggedSize / 2 - new Vector2(RoundPlayer), 0);
        var way = Vector3.Clamp(
            Vector3.Transform(middle - Vector3.Clamp(middle, -room, room), turn) * zoom, -farthest, farthest - Vector3.UnitY * UnderBar);
        ShowMapAt(MiniMapExpendPos + way with { Z = 0 });
    }

    /// <summary>Enlarges the map around the player.</summary>
    void Zoom(float value)
    {
        Layer.Transform.LocalPosition *= value / zoom;
        Layer.Transform.LocalScale = new Vector3(value, value, 1);
        zoom = value;
    }

    void ShowLargeFrame(bool isShown)
    {
        _MiniBgBtn.SetActive(!isShown);
        _WeatherBg.Object.SetActive(isShown);
        _WeatherExpendBtn.Object.SetActive(isShown);
        _WeatherMask.SetActive(isShown);
        rim.SetActive(false);
    }

    /// <summary>Sets the window, and lays the name and the coordinates along the lower edge of what the rim leaves free.</summary>
    void ShowWindow(Vector3 position, Vector2 center, Vector2 size, Vector2 free)
    {
        const float Margin = 8;
        _MiniMapPanel.Transform.LocalPosition = position;
        _MiniMapPanel.SetRect(center.X, center.Y, size.X, size.Y);
        var middle = new Vector3(center + _MiniMapPanel.ClipOffset + new Vector2(0, (strip.Height - free.Y) / 2), 0);
        strip.Width = size.X;
        strip.Transform.LocalPosition = middle;
        _MapName.Transform.LocalPosition = middle - Vector3.UnitX * ((free.X - _MapName.Width) / 2 - Margin);
        _Coordinate.Transform.LocalPosition = middle + Vector3.UnitX * ((free.X - _Coordinate.Width) / 2 - Margin);
    }

    /// <summary>Moves the map, and leaves the large window where it is.</summary>
    void ShowMapAt(Vector3 place) =>
        ShowWindow(place, new(MiniMapExpendPos.X - place.X, MiniMapExpendPos.Y - place.Y), draggedSize, draggedSize);

    /// <summary>The map turns with the camera, so the outermost mark on each side counts.</summary>
    bool IsWithinMarks()
    {
        var middle = _UIRoot.Transform.ToLocal(BgCenter.Position);
        Vector3 low = default, high = default;
        foreach (var mark in posAttr)
        {
            var offset = _UIRoot.Transform.ToLocal(mark.Position) - middle;
            low = Vector3.Min(low, offset);
            high = Vector3.Max(high, offset);
        }

        return -low.X >= SideMargin && high.X >= SideMargin && high.Y >= TopMargin && -low.Y >= BottomMargin;
    }

    /// <summary>Without marks the middle of the window stays over the map, or a few pixels beyond.</summary>
    bool IsOverGround()
    {
        const float Beyond = 40;
        var middle = Vector3.Abs(MiddleOverGround) - new Vector3(Beyond);
        return middle.X <= GroundReach.X && middle.Y <= GroundReach.Y;
    }
}
