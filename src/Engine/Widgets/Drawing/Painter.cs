using System.Numerics;

namespace Engine;

/// <summary>
/// Takes what the widgets of a panel show, cuts it to the panel's region and keeps it as corners for the drawing device. Straight shapes of
/// full size are put on whole pixels, so that they stay sharp.
/// </summary>
public sealed class Painter
{
    readonly List<DrawRun> runs = [];
    readonly PolygonCutter cutter = new();
    WidgetVertex[] corners = new WidgetVertex[256];
    int count;
    Matrix3x2 place;
    ScreenBox region;
    ScreenBox clip;
    bool isStraight;
    float alpha;
    WidgetLook ownLook;
    Material? material;

    public ReadOnlySpan<WidgetVertex> Corners => corners.AsSpan(0, count);

    public IReadOnlyList<DrawRun> Runs => runs;

    /// <summary>Pixels of an interface unit.</summary>
    public float Scale { get; private set; }

    /// <summary>The widget stands straight and in full size, so that letters can be put on pixels.</summary>
    public bool IsSharp { get; private set; }

    internal void Begin(ScreenBox box, float scale)
    {
        count = 0;
        runs.Clear();
        region = clip = box;
        Scale = scale;
    }

    /// <summary>Says how the next shapes lie on the screen and how visible they are.</summary>
    internal void BeginWidget(Matrix3x2 toPixels, float opacity, Material? own, bool isLit = false)
    {
        place = toPixels;
        clip = region;
        alpha = opacity;
        isStraight = MathF.Abs(toPixels.M12) < 1e-4f && MathF.Abs(toPixels.M21) < 1e-4f;
        IsSharp = isStraight && MathF.Abs(toPixels.M11 - Scale) < 1e-3f && MathF.Abs(toPixels.M22 + Scale) < 1e-3f;
        ownLook = own?.Shader.EndsWith("Grayscale", StringComparison.OrdinalIgnoreCase) == true ? WidgetLook.Gray : WidgetLook.Plain;
        material = own?.Values.Count > 0 && ownLook == WidgetLook.Plain ? own : null;
        if (isLit)
            ownLook |= WidgetLook.Lit;
    }

    /// <summary>Cuts what the widget shows from now on to a rectangle of it, when it stands straight.</summary>
    internal void CutTo(Vector2 low, Vector2 high)
    {
        if (!isStraight)
            return;

        Vector2 a = ToPixels(low), b = ToPixels(high);
        Vector2 from = Vector2.Min(a, b), to = Vector2.Max(a, b);
        clip = region.Common(new ScreenBox(from.X, from.Y, to.X, to.Y));
    }

    /// <summary>Lets the widget reach beyond its panel, as far as the panels around that one allow.</summary>
    internal void ReachOut(ScreenBox around) => clip = around;

    /// <summary>The pixel on which a point of the widget falls.</summary>
    public Vector2 ToPixels(Vector2 point) => Vector2.Transform(point, place);

    /// <summary>Shows a part of a texture in a rectangle of the widget.</summary>
    /// <param name="texture">The texture; null shows the colour alone.</param>
    /// <param name="low">The lower left corner.</param>
    /// <param name="high">The upper right corner.</param>
    /// <param name="from">The pixel of the texture at the upper left corner.</param>
    /// <param name="to">The pixel at the lower right corner.</param>
    /// <param name="color">The colour that is laid over it.</param>
    /// <param name="fades">Fades out towards the lower edge.</param>
    public void Show(Texture? texture, Vector2 low, Vector2 high, Vector2 from, Vector2 to, Color color, bool fades = false)
    {
        if (texture?.IsDestroyed == true)
            return;

        Use(texture);
        var bytes = color.WithAlpha(color.A * alpha).ToBytes();
        var look = LookOf(texture);
        if (material is not null)
        {
            from = Vector2.UnitY;
            to = Vector2.UnitX;
        }
        else if (texture is null)
            from = to = GlyphSheet.Full;
        if (isStraight && !fades)
        {
            Vector2 a = ToPixels(new Vector2(low.X, high.Y)), b = ToPixels(new Vector2(high.X, low.Y));
            if (IsSharp)
            {
                a = Round(a);
                b = Round(b);
            }
            Add(a, b, from, to, bytes, look);
            return;
        }

        var below = fades ? bytes & 0xffffff : bytes;
        AddTurned(
            new WidgetVertex(low.X, high.Y, from.X, from.Y, bytes, look),
            new WidgetVertex(low.X, low.Y, from.X, to.Y, below, look),
            new WidgetVertex(high.X, low.Y, to.X, to.Y, below, look),
            new WidgetVertex(high.X, high.Y, to.X, from.Y, bytes, look));
    }

    /// <summary>Shows a shape of up to four corners, given in units of the widget and pixels of the texture.</summary>
    internal void ShowCorners(Texture? texture, ReadOnlySpan<(Vector2 Point, Vector2 Pixel)> shape, Color color)
    {
        if (texture?.IsDestroyed == true)
            return;

        Use(texture);
        var bytes = color.WithAlpha(color.A * alpha).ToBytes();
        var look = LookOf(texture);
        Span<WidgetVertex> four = stackalloc WidgetVertex[4];
        for (var i = 0; i < 4; i++)
        {
            var (point, pixel) = shape[Math.Min(i, shape.Length - 1)];
            if (texture is null)
                pixel = GlyphSheet.Full;
            four[i] = new WidgetVertex(point.X, point.Y, pixel.X, pixel.Y, bytes, look);
        }

        AddTurned(four[0], four[1], four[2], four[3]);
    }

    /// <summary>Shows a soft disc, or a picture, around a point of the widget.</summary>
    /// <param name="texture">The picture; null for the disc.</param>
    /// <param name="middle">The point.</param>
    /// <param name="right">The way from there to the right edge.</param>
    /// <param name="up">The way from there to the upper edge.</param>
    /// <param name="color">The colour that is laid over it.</param>
    /// <param name="glows">Adds light instead of covering.</param>
    internal void ShowParticle(Texture? texture, Vector2 middle, Vector2 right, Vector2 up, Color color, bool glows)
    {
        if (texture?.IsDestroyed == true)
            return;

        Use(texture);
        var bytes = color.WithAlpha(color.A * alpha).ToBytes();
        var look = LookOf(texture) | (glows ? WidgetLook.Glow : WidgetLook.Plain);
        var (from, to) = texture is null ? GlyphSheet.Disc : (Vector2.Zero, new Vector2(texture.Width, texture.Height));
        Vector2 a = middle - right + up, b = middle - right - up, c = middle + right - up, d = middle + right + up;
        AddTurned(
            new WidgetVertex(a.X, a.Y, from.X, from.Y, bytes, look),
            new WidgetVertex(b.X, b.Y, from.X, to.Y, bytes, look),
            new WidgetVertex(c.X, c.Y, to.X, to.Y, bytes, look),
            new WidgetVertex(d.X, d.Y, to.X, from.Y, bytes, look));
    }

    /// <summary>Shows a letter at a pixel of the screen; for widgets that are sharp.</summary>
    internal void ShowLetter(GlyphImage image, Vector2 pixel, uint color)
    {
        Use(null);
        var corner = pixel + new Vector2(image.Left, image.Top);
        Vector2 size = new(image.Width, image.Height), from = new(image.X, image.Y);
        Add(corner, corner + size, from, from + size, Fade(color), WidgetLook.Letter);
    }

    /// <summary>Shows a letter at a point of a widget that is turned or sized.</summary>
    internal void ShowLetterAt(GlyphImage image, Vector2 point, uint color)
    {
        Use(null);
        var bytes = Fade(color);
        float left = point.X + image.Left / Scale, right = left + image.Width / Scale;
        float top = point.Y - image.Top / Scale, bottom = top - image.Height / Scale;
        int u = image.X, v = image.Y, u1 = u + image.Width, v1 = v + image.Height;
        AddTurned(
            new WidgetVertex(left, top, u, v, bytes, WidgetLook.Letter),
            new WidgetVertex(left, bottom, u, v1, bytes, WidgetLook.Letter),
            new WidgetVertex(right, bottom, u1, v1, bytes, WidgetLook.Letter),
            new WidgetVertex(right, top, u1, v, bytes, WidgetLook.Letter));
    }

    /// <summary>
    /// A colour alone is a letter that covers everything, so that it can be drawn together with whatever stands around it.
    /// </summary>
    WidgetLook LookOf(Texture? texture) => texture is null ? WidgetLook.Letter : ownLook;

    static Vector2 Round(Vector2 point) => new(MathF.Floor(point.X + 0.5f), MathF.Floor(point.Y + 0.5f));

    uint Fade(uint color) => color & 0xffffff | (uint)((color >> 24) * alpha + 0.5f) << 24;

    void Use(Texture? texture)
    {
        if (runs.Count > 0 && runs[^1].Takes(texture, material))
        {
            if (runs[^1].Texture is null && texture is not null)
                runs[^1] = runs[^1] with { Texture = texture };
            return;
        }

        runs.Add(new DrawRun(texture, material, count, 0));
    }

    void Add(Vector2 a, Vector2 b, Vector2 from, Vector2 to, uint color, WidgetLook corner)
    {
        if (a.X > b.X)
            (a.X, b.X, from.X, to.X) = (b.X, a.X, to.X, from.X);
        if (a.Y > b.Y)
            (a.Y, b.Y, from.Y, to.Y) = (b.Y, a.Y, to.Y, from.Y);
        if (a.X >= b.X || a.Y >= b.Y || a.X >= clip.Right || b.X <= clip.Left || a.Y >= clip.Bottom || b.Y <= clip.Top)
            return;

        var perPixel = (to - from) / (b - a);
        if (a.X < clip.Left)
        {
            from.X += perPixel.X * (clip.Left - a.X);
            a.X = clip.Left;
        }

        if (a.Y < clip.Top)
        {
            from.Y += perPixel.Y * (clip.Top - a.Y);
            a.Y = clip.Top;
        }

        if (b.X > clip.Right)
        {
            to.X -= perPixel.X * (b.X - clip.Right);
            b.X = clip.Right;
        }

        if (b.Y > clip.Bottom)
        {
            to.Y -= perPixel.Y * (b.Y - clip.Bottom);
            b.Y = clip.Bottom;
        }

        AddCorners(
            new WidgetVertex(a.X, a.Y, from.X, from.Y, color, corner),
            new WidgetVertex(a.X, b.Y, from.X, to.Y, color, corner),
            new WidgetVertex(b.X, b.Y, to.X, to.Y, color, corner),
            new WidgetVertex(b.X, a.Y, to.X, from.Y, color, corner));
    }

    void AddTurned(in WidgetVertex a, in WidgetVertex b, in WidgetVertex c, in WidgetVertex d)
    {
        var shape = cutter.Cut([Place(a), Place(b), Place(c), Place(d)], clip);
        for (var i = 1; i + 1 < shape.Length; i += 2)
            AddCorners(shape[0], shape[i], shape[i + 1], shape[Math.Min(i + 2, shape.Length - 1)]);
    }

    WidgetVertex Place(in WidgetVertex corner)
    {
        var pixel = ToPixels(new Vector2(corner.X, corner.Y));
        return corner with { X = pixel.X, Y = pixel.Y };
    }

    void AddCorners(in WidgetVertex a, in WidgetVertex b, in WidgetVertex c, in WidgetVertex d)
    {
        if (count + 4 > corners.Length)
            Array.Resize(ref corners, corners.Length * 2);
        corners[count] = a;
        corners[count + 1] = b;
        corners[count + 2] = c;
        corners[count + 3] = d;
        count += 4;
        runs[^1] = runs[^1] with { Count = runs[^1].Count + 4 };
    }
}
