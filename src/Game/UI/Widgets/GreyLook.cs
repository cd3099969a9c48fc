using Engine;

namespace Zell.UI;

/// <summary>The look of something that can't be used, with what it takes to undo it.</summary>
[Element("GreyLook")]
public sealed class GreyLook : Component
{
    const string Frame = "btnOff";
    const float Faded = 0.55f;

    /// <summary>Every caption is to be read, also that of the amber button, which is dark.</summary>
    static readonly Color caption = new(0.91f, 0.87f, 0.78f, 0.6f);

    [NotCopied] readonly List<(Widget Widget, Color Before, Color Now)> painted = [];
    Sprite? button;
    string image = "";

    public void PutOn(Widget widget)
    {
        if (painted.Count > 0)
        {
            KeepFrame();
            return;
        }

        if (widget is not Sprite { Image: "btn" or "btnGo" or "btnNo" } sprite)
        {
            Paint(widget, Color.White.WithAlpha(Faded));
            widget.Material = Greying.Material;
            return;
        }

        button = sprite;
        KeepFrame();
        Paint(sprite, Color.White);
        foreach (var part in sprite.Object.GetAllBelow<Widget>())
        {
            if (part is Label)
                Paint(part, caption);
            else if (part != sprite)
                Paint(part, part.Color.WithAlpha(part.Color.A * Faded));
        }
    }

    /// <summary>Colours that were given meanwhile stay.</summary>
    public void TakeOff()
    {
        if (painted.Count == 0)
            return;

        foreach (var (widget, before, now) in painted)
        {
            if (widget.Exists() && widget.Color == now)
                widget.Color = before;
        }

        painted[0].Widget.Material = null;
        painted.Clear();
        if (button is { Image: Frame })
            button.Image = image;
        button = null;
    }

    /// <summary>A button that has been given another ground meanwhile takes that one on when it can be used again.</summary>
    void KeepFrame()
    {
        if (button is null or { Image: Frame })
            return;

        image = button.Image;
        button.Image = Frame;
    }

    void Paint(Widget widget, Color color)
    {
        painted.Add((widget, widget.Color, color));
        widget.Color = color;
    }
}
