using System.Numerics;

namespace Engine;

/// <summary>Shows a picture: stretched, framed, filled up to a part, or a colour alone.</summary>
[Element("Sprite")]
public class Sprite : Widget
{
    /// <summary>A covering picture reaches a little out, because its outermost pixels mix with what lies beside it on its sheet.</summary>
    const float Bleed = 1.005f;

    string image = "";
    SpriteImage? picture;
    SpriteBorder? border;
    float fill = 1;
    FillStyle fillFrom;
    bool flipX;
    bool flipY;
    bool keepsAspect;
    bool covers;
    bool isPlain;
    [NotCopied] int bookVersion = -1;

    /// <summary>The name or path of the picture. An empty name shows nothing.</summary>
    [Names("picture")]
    public string Image
    {
        get => image;
        set
        {
            if (image == value && picture is null)
                return;

            image = value;
            picture = null;
            bookVersion = -1;
            OnChanged();
        }
    }

    /// <summary>The picture itself, for one that has no name.</summary>
    public SpriteImage? Picture
    {
        get => FindPicture();
        set
        {
            image = "";
            Set(ref picture, value);
        }
    }

    /// <summary>The frame that keeps its thickness, in pixels of the picture; the picture's own unless it was set.</summary>
    public SpriteBorder Border
    {
        get => border ?? FindPicture()?.Border ?? default;
        set => Set(ref border, value);
    }

    /// <summary>How much of the sprite is shown, from 0 to 1.</summary>
    public float Fill
    {
        get => fill;
        set => Set(ref fill, value is > 0 and <= 1 ? value : value > 1 ? 1 : 0);
    }

    public FillStyle FillFrom
    {
        get => fillFrom;
        set => Set(ref fillFrom, value);
    }

    /// <summary>Shows left and right exchanged.</summary>
    public bool FlipX
    {
        get => flipX;
        set => Set(ref flipX, value);
    }

    /// <summary>Shows top and bottom exchanged.</summary>
    public bool FlipY
    {
        get => flipY;
        set => Set(ref flipY, value);
    }

    /// <summary>Shows the whole picture undistorted in the middle of the area.</summary>
    public bool KeepsAspect
    {
        get => keepsAspect;
        set => Set(ref keepsAspect, value);
    }

    /// <summary>Shows the picture undistorted, and as large as it must be to cover the area. What reaches out isn't cut off.</summary>
    public bool Covers
    {
        get => covers;
        set => Set(ref covers, value);
    }

    /// <summary>Shows the colour alone, without a picture.</summary>
    public bool IsPlain
    {
        get => isPlain;
        set => Set(ref isPlain, value);
    }

    /// <summary>Takes on the size at which the picture was drawn.</summary>
    public void UseNaturalSize()
    {
        if (FindPicture() is { } shown)
            Size = shown.Size;
    }

    protected internal override void Draw(Painter painter)
    {
        var shown = FindPicture();
        if (fill == 0 || Size.X <= 0 || Size.Y <= 0 || (shown is null && !isPlain))
            return;

        var (low, high) = AreaOf(shown);
        var drawing = new SpriteDrawing(painter, shown, low, high, Ink, flipX, flipY);
        if (fill < 1 && fillFrom == FillStyle.Clock)
            drawing.ShowClock(fill);
        else
            drawing.Show(Border, fill, fillFrom);
    }

    (Vector2 Low, Vector2 High) AreaOf(SpriteImage? shown)
    {
        if (!(keepsAspect || covers) || shown is null || shown.Width == 0 || shown.Height == 0)
            return (Low, High);

        var across = Width / shown.Size.X;
        var upwards = Height / shown.Size.Y;
        var size = shown.Size * (covers ? MathF.Max(across, upwards) * Bleed : MathF.Min(across, upwards));
        var corner = (Low + High - size) / 2;
        return (corner, corner + size);
    }

    SpriteImage? FindPicture()
    {
        if (image.Length == 0 || isPlain)
            return picture.OrNull();

        var book = PictureBook.Current;
        if (picture.Missing() && bookVersion != book.Version)
        {
            bookVersion = book.Version;
            picture = book.Find(image);
        }

        return picture.OrNull();
    }
}
