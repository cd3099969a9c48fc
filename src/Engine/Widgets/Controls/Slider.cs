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
        var area = Object.GetOrAdd<Widget>();
        var point = Transform.ToLocal(new Vector3(PointerTarget.ToInterface(Pointer.Current.LastPosition), 0));
        var part = (new Vector2(point.X, point.Y) - area.Low) / Vector2.Max(area.Size, Vector2.One);
        Value = IsVertical ? part.Y : part.X;
    }

    void Refresh()
    {
        if (Bar.Exists())
            Bar.Fill = value;
        if (Thumb.Missing() || Object.Get<Widget>() is not { } area)
            return;

        var place = Vector2.Lerp(area.Low, area.High, IsVertical ? 0.5f : value);
        if (IsVertical)
            place.Y = area.Low.Y + area.Height * value;
        else
            place.Y = (area.Low.Y + area.High.Y) / 2;
        Thumb.Transform.LocalPosition = new Vector3(place, 0);
    }
}
