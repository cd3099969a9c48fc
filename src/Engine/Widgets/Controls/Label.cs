using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a text. Its size is known as soon as the text is set. The text passes through the player's language, so
/// that a template can name a key.
/// </summary>
[Element("Label")]
public class Label : Widget
{
    const float SmallestShare = 0.5f;

    [NotCopied] readonly TextLayout layout = new();
    [NotCopied] bool isArranged;
    string text = "";
    Font font = Font.Text;
    float fontSize = 16;
    float spacing;
    TextAlign align;
    bool wraps;
    bool hasMarkup = true;
    LabelFit fit;
    LabelEffect effect;
    int shown = -1;
    bool isPlain;

    [Names("text")]
    public string Text
    {
        get => text;
        set
        {
            isPlain = false;
            var found = World.Current.Get<TextLookup>().Find(value ?? "");
            if (text == found)
                return;

            text = found;
            Rearrange();
        }
    }

    /// <summary>Shows a text just as somebody wrote it: it is no key and holds no colour codes.</summary>
    public string Plain
    {
        get => text;
        set
        {
            HasMarkup = false;
            isPlain = true;
            SetPlain(value ?? "");
        }
    }

    public Font Font
    {
        get => font;
        set => SetLook(ref font, value);
    }

    /// <summary>The height of a line.</summary>
    public float FontSize
    {
        get => fontSize;
        set => SetLook(ref fontSize, value);
    }

    /// <summary>Room between two lines.</summary>
    public float Spacing
    {
        get => spacing;
        set => SetLook(ref spacing, value);
    }

    public TextAlign Align
    {
        get => align;
        set => Set(ref align, value);
    }

    /// <summary>Breaks lines at the width of the label.</summary>
    public bool Wraps
    {
        get => wraps;
        set => SetLook(ref wraps, value);
    }

    /// <summary>Colour codes in the text colour it. Switch it off to show a foreign text as it was written.</summary>
    public bool HasMarkup
    {
        get => hasMarkup;
        set => SetLook(ref hasMarkup, value);
    }

    public LabelFit Fit
    {
        get => fit;
        set => SetLook(ref fit, value);
    }

    public LabelEffect Effect
    {
        get => effect;
        set => Set(ref effect, value);
    }

    /// <summary>How many letters are shown; below 0 for all.</summary>
    public int Shown
    {
        get => shown;
        set => Set(ref shown, value);
    }

    /// <summary>The size of the printed text.</summary>
    public Vector2 PrintedSize => Arranged.Size;

    /// <summary>The letters in their places.</summary>
    public TextLayout Arranged
    {
        get
        {
            if (!isArranged)
            {
                isArranged = true;
                Arrange();
            }

            return layout;
        }
    }

    public override (Vector2 Low, Vector2 High) Extent
    {
        get
        {
            var corner = TextCorner;
            var printed = PrintedSize;
            corner.X += align switch { TextAlign.Left => 0, TextAlign.Center => (Width - printed.X) / 2, _ => Width - printed.X };
            return (Vector2.Min(Low, corner - new Vector2(0, printed.Y)), Vector2.Max(High, corner + new Vector2(printed.X, 0)));
        }
    }

    /// <summary>How far the text has moved through the area, to which it is then cut; none for texts that may reach beyond.</summary>
    [field: NotCopied]
    internal Vector2? Scrolled
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Where the first line begins: the left edge when lines stand at the left, and the upper edge.</summary>
    internal Vector2 TextCorner
    {
        get
        {
            var free = Size - Arranged.Size;
            return new Vector2(Low.X, High.Y - (wraps ? 0 : free.Y / 2) + (Scrolled?.Y ?? 0));
        }
    }

    /// <summary>Where a line begins.</summary>
    internal float LineLeft(int line)
    {
        var free = Width - Arranged.LineWidths[line];
        if (Scrolled is { } way && free < 0)
            return Low.X - way.X;

        return Low.X + align switch { TextAlign.Left => 0, TextAlign.Center => MathF.Floor(free / 2), _ => free };
    }

    /// <summary>Shows a text that no language has a word for.</summary>
    internal void SetPlain(string value)
    {
        if (text == value)
            return;

        text = value;
        Rearrange();
    }

    protected internal override void Draw(Painter painter)
    {
        if (text.Length == 0 || shown == 0)
            return;

        if (Scrolled is not null)
            painter.CutTo(Low, High);
        var drawing = new TextDrawing(painter, this, shown);
        drawing.Show(Color, effect);
    }

    /// <summary>A text of the template may have been read before the languages were.</summary>
    protected override void OnCreated()
    {
        if (!isPlain)
            Text = text;
    }

    protected override void OnResized()
    {
        if (wraps || fit == LabelFit.Shrink)
            isArranged = false;
        if (wraps && fit == LabelFit.Grow)
            Height = PrintedSize.Y;
    }

    void Arrange()
    {
        layout.Arrange(font, text, fontSize, wraps ? Width : 0, hasMarkup, spacing);
        for (var share = 0.95f; fit == LabelFit.Shrink && share >= SmallestShare && Overflows(); share -= 0.05f)
            layout.Arrange(font, text, MathF.Round(fontSize * share), wraps ? Width : 0, hasMarkup, spacing);
    }

    bool Overflows() => layout.Size.X > Width || (wraps && layout.Size.Y > Height);

    void SetLook<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Rearrange();
    }

    void Rearrange()
    {
        isArranged = false;
        if (fit == LabelFit.Grow)
            Size = wraps ? Size with { Y = PrintedSize.Y } : PrintedSize;
        OnChanged();
    }
}
