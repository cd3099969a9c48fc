using System.Numerics;

namespace Engine;

/// <summary>Sets a number from 0 to 1 by pressing and dragging along the object's area.</summary>
[Element("Slider", typeof(Sprite), typeof(BoxCollider))]
public sealed class Slider : PointerListener
{
    float value;
    bool isTelling;

    /// <summary>Runs when the value has changed; a handler may set the value itself.</summary>
    public Action<float>? Changed { get; set; }

    /// <summary>The sprite that is filled as far as the value says.</summary>
    public Sprite? Bar { get; set; }

    /// <summary>The widget that stands at the value.</summary>
    public Widget? Thumb { get; set; }

    public bool IsVertical { get; set; }

    public float Value
    {
        get => value;
        set
        {
            var next = value is > 0 and <= 1 ? value : value > 1 ? 1 : 0;
            if (this.value == next)
                return;

            this.value = next;
            Refresh();
            if (isTelling)
                return;

            isTelling = true;
            try
            {
                Changed?.Invoke(next);
            }
            finally
            {
                isTelling = false;
            }
        }
    }

    protected internal override bool TakesDrags => true;

    protected internal override void OnPress(bool down)
    {
        if (down)
            Follow();
    }

    protected internal override void OnDrag(Vector2 delta) => Follow();

    protected override void OnStarted() => Refresh();

    void Follow()
    {
        var (first, last) = FindWay(Object.GetOrAdd<Widget>());
        var point = Transform.ToLocal(new Vector3(PointerTarget.ToInterface(Pointer.Current.LastPosition), 0));
        var part = (new Vector2(point.X, point.Y) - first) / Vector2.Max(last - first, Vector2.One);
        Value = IsVertical ? part.Y : part.X;
    }

    /// <summary>
    /// Where the thumb's middle stands at 0 and at 1. All of the thumb stays within the area, so that it can be grasped at both ends.
    /// </summary>
    (Vector2 First, Vector2 Last) FindWay(Widget area)
    {
        var margin = Thumb.Exists() ? Thumb.Size / 2 : Vector2.Zero;
        var middle = (area.Low + area.High) / 2;
        return IsVertical
            ? (new Vector2(middle.X, area.Low.Y + margin.Y), new Vector2(middle.X, area.High.Y - margin.Y))
            : (new Vector2(area.Low.X + margin.X, middle.Y), new Vector2(area.High.X - margin.X, middle.Y));
    }

    void Refresh()
    {
        if (Bar.Exists())
            Bar.Fill = value;
        if (Thumb.Missing() || Object.Get<Widget>() is not { } area)
            return;

        var (first, last) = FindWay(area);
        Thumb.Transform.LocalPosition = new Vector3(Vector2.Lerp(first, last, value), 0);
    }
}
