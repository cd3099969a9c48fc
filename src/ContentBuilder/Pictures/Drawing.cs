using ContentBuilder.Models;
using Engine;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>A picture made of outlines, each filled or drawn as a line over those before it.</summary>
sealed class Drawing(TextLine line)
{
    readonly string name = line.Word("the name");
    readonly int width = (int)line.Float("the width");
    readonly int height = (int)line.Float("the height");
    readonly SpriteBorder border = new(line.Option("border", 0f));
    readonly bool isTiled = line.Option("tiled", 0f) > 0;
    readonly List<Action<SKCanvas>> steps = [];

    /// <summary>"fill d08f26 "M0 0L8 8L0 8Z"": an area, soft at its edge with blur=2.</summary>
    public void Fill(TextLine line) => Add(line, SKPaintStyle.Fill, 0);

    /// <summary>"line f2b441 3 "M0 0L8 8"": the same with a width.</summary>
    public void Line(TextLine line) => Add(line, SKPaintStyle.Stroke, null);

    public Picture Draw() => Picture.Draw(name, width, height, canvas => steps.ForEach(step => step(canvas)), border, isTiled);

    void Add(TextLine line, SKPaintStyle style, float? thickness)
    {
        if (!Color.TryParse(line.Word("the colour"), out var color))
            throw new LineException("a colour is written rrggbb or rrggbbaa");

        thickness ??= line.Float("the width");
        var outline = line.Word("the outline");
        var blur = line.Option("blur", 0f);
        using (var path = SKPath.ParseSvgPathData(outline))
        {
            if (path is null)
                throw new LineException($"\"{outline}\" is no outline");
        }

        steps.Add(canvas =>
        {
            using var path = SKPath.ParseSvgPathData(outline);
            using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
            using var paint = new SKPaint
            {
                Style = style,
                StrokeWidth = thickness.Value,
                IsAntialias = true,
                ColorF = new SKColorF(color.R, color.G, color.B, color.A),
                MaskFilter = soft,
            };
            canvas.DrawPath(path, paint);
        });
    }
}
