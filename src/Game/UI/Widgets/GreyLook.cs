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
            return;

        if (widget is not Sprite { Image: "btn" or "btnGo" or "btnNo" } sprite)
        {
            Paint(widget, Color.White.WithAlpha(Faded));
            widget.Material = Greying.Material;
            return;
        }

        button = sprite;
        image = sprite.Image;
        sprite.Image = Frame;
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

    void Paint(Widget widget, Color color)
    {
        painted.Add((widget, widget.Color, color));
        widget.Color = color;
    }
}
