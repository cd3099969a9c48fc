using System.Numerics;
using ContentBuilder.Maps;
using ContentBuilder.Models;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>A printed map of a scene, north at the top: where people walk, and what they see beyond.</summary>
/// <param name="isDrained">Without the water that runs off when a room is opened.</param>
sealed class MapPicture(string name, string file, int size, bool isDrained, ContentFolder content)
{
    /// <summary>The small map shows so many metres around whoever stands at the map's edge.</summary>
    const float Beyond = 24;

    /// <summary>Metres from the shore at which the printer drew a line along it.</summary>
    const float FirstRipple = 1.1f, SecondRipple = 2.6f;

    /// <summary>Metres: trunks are that thick, and houses begin at that width.</summary>
    const float LeastTrunk = 0.19f, MostTrunk = 0.5f, LeastHouse = 1.1f;

    const string Drained = "drained";

    static readonly Vector3 ink = new(0.16f, 0.15f, 0.13f);
    static readonly Vector3 paper = new(0.80f, 0.74f, 0.60f);
    static readonly Vector3 water = new(0.26f, 0.43f, 0.52f);
    static readonly Vector3 ripple = new(0.45f, 0.62f, 0.68f);

    /// <summary>"plan willowbank 240": the map's file and the picture's width. After "plan sluice 360 drained" its rooms have been opened.</summary>
    public static MapPicture Read(TextLine line, ContentFolder content)
    {
        var map = line.Word("the map");
        var file = Path.Combine(content.Path, "maps", map + ".txt");
        if (!File.Exists(file))
            throw new LineException($"there is no map \"{map}\"");

        var width = (int)line.Float("the width");
        var isDrained = line.Flag(Drained);
        return new MapPicture(isDrained ? $"plan_{map}_{Drained}" : $"plan_{map}", file, width, isDrained, content);
    }

    /// <summary>From the middle of the picture to its edges, in metres.</summary>
    public static Vector2 ReachOf(Vector2 walked) => walked + new Vector2(Beyond);

    public string Name => name;

    /// <param name="mistakes">Takes what is wrong with the map.</param>
    /// <param name="used">Takes the files that were read.</param>
    public Picture Draw(MistakeSink mistakes, Action<IEnumerable<string>> used)
    {
        var map = content.Map(file, mistakes);
        used(map.Files);
        var land = new Land(map);
        var reach = ReachOf(map.Walked);
        var picture = Picture.Draw(name, size, (int)(size * reach.Y / reach.X), canvas => DrawThings(canvas, map));
        var colors = new Vector3[size * picture.Height];
        var shore = new ShoreLine(size, picture.Height);
        for (var i = 0; i < colors.Length; i++)
        {
            var (y, x) = Math.DivRem(i, size);
            var place = new Vector2((x + 0.5f) / size * 2 - 1, 1 - (y + 0.5f) / picture.Height * 2) * reach;
            var ground = land.At(place);
            colors[i] = ColorOf(ground);
            shore.Depths[i] = isDrained && map.RunsOff(place) ? -1 : map.WaterAt(place) - land.HeightAt(place, ground);
        }

        shore.Measure();
        for (var i = 0; i < colors.Length; i++)
        {
            var (y, x) = Math.DivRem(i, size);
            var color = Wet(colors[i], shore.Depths[i], shore.Distances[i] * 2 * reach.X / size);
            picture[x, y] = new Vector4(Vector3.Lerp(color, picture[x, y].AsVector3(), picture[x, y].W), 1);
        }

        return picture;
    }

    static Vector3 ColorOf(in GroundKind ground)
    {
        var color = (ground.Color + ground.Light) / 2 * (ground.Shut > 0.5f ? 0.8f : 1.15f);
        return Vector3.Lerp(Vector3.Lerp(color, paper, 0.18f), ink, ground.Shut * (1 - ground.Shut) * 1.8f);
    }

    static Vector3 Wet(Vector3 ground, float depth, float fromShore)
    {
        const float Line = 0.3f;
        if (depth <= 0)
            return fromShore < Line ? Vector3.Lerp(ground, ink, 0.45f) : ground;

        var isRipple = MathF.Abs(fromShore - FirstRipple) < Line || MathF.Abs(fromShore - SecondRipple) < Line / 2;
        return isRipple ? ripple : water;
    }

    /// <summary>
    /// Roads are pale lines between dark ones. Trees are round, and what stands in the way is as large as the ground that it covers.
    /// </summary>
    void DrawThings(SKCanvas canvas, MapText map)
    {
        var reach = ReachOf(map.Walked);
        var scale = size / reach.X / 2;
        canvas.Scale(scale, -scale);
        canvas.Translate(reach.X, -reach.Y);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };
        DrawRoads(canvas, map, paint, new SKColor(0x2c, 0x28, 0x20, 0x70), 0.7f);
        DrawRoads(canvas, map, paint, new SKColor(0xc8, 0xb8, 0x94, 0xd0), 0);
        paint.Style = SKPaintStyle.Fill;
        foreach (var thing in map.Things.Where(content.Footprints.IsSolid))
        {
            foreach (var print in content.Footprints.Of(thing))
                DrawAt(canvas, print, IsTree(print) ? DrawTree : DrawBlock, paint);
            foreach (var print in content.Footprints.Of(thing).Where(static print => !print.IsTall && IsWide(print)))
                DrawAt(canvas, print, DrawTop, paint);
        }
    }

    static bool IsTree(Footprint print) =>
        print.IsTall && print.Half.X is > LeastTrunk and < MostTrunk && print.Half.X == print.Half.Y;

    static bool IsWide(Footprint print) => MathF.Min(print.Half.X, print.Half.Y) > LeastHouse;

    static void DrawAt(SKCanvas canvas, Footprint print, Action<SKCanvas, Footprint, SKPaint> draw, SKPaint paint)
    {
        canvas.Save();
        canvas.Translate(print.Place.X, print.Place.Y);
        draw(canvas, print, paint);
        canvas.Restore();
    }

    static void DrawRoads(SKCanvas canvas, MapText map, SKPaint paint, SKColor color, float rim)
    {
        paint.Color = color;
        foreach (var road in map.Roads)
        {
            using var path = new SKPath();
            path.AddPoly([.. road.Points.Select(point => new SKPoint(point.X, point.Y))], false);
            paint.StrokeWidth = road.Width * 0.8f + rim;
            canvas.DrawPath(path, paint);
        }
    }

    static void DrawTree(SKCanvas canvas, Footprint print, SKPaint paint)
    {
        var radius = print.Half.X * 4;
        paint.Color = new SKColor(0x1e, 0x26, 0x20, 0x90);
        canvas.DrawCircle(radius * 0.25f, -radius * 0.25f, radius, paint);
        paint.Color = new SKColor(0x3c, 0x55, 0x3c);
        canvas.DrawCircle(0, 0, radius, paint);
        paint.Color = new SKColor(0x5c, 0x78, 0x50);
        canvas.DrawCircle(-radius * 0.25f, radius * 0.25f, radius * 0.5f, paint);
    }

    /// <summary>The stone of something low that is as large as a house, such as a basin: all dark it would look like a hole in the map.</summary>
    static void DrawTop(SKCanvas canvas, Footprint print, SKPaint paint)
    {
        const float Rim = 0.45f;
        var half = print.Half - new Vector2(Rim);
        canvas.RotateDegrees(-print.Turn);
        paint.Color = new SKColor(0x6c, 0x70, 0x68);
        canvas.DrawRect(-half.X, -half.Y, half.X * 2, half.Y * 2, paint);
    }

    static void DrawBlock(SKCanvas canvas, Footprint print, SKPaint paint)
    {
        const float Round = 0.2f;
        var half = Vector2.Max(print.Half, new Vector2(0.25f));
        canvas.RotateDegrees(-print.Turn);
        paint.Color = new SKColor(0x2a, 0x25, 0x1f, 0xd0);
        canvas.DrawRoundRect(-half.X, -half.Y, half.X * 2, half.Y * 2, Round, Round, paint);
        if (!print.IsTall || !IsWide(print))
            return;

        // The roof, its sunny side brighter.
        half -= new Vector2(0.3f);
        paint.Color = new SKColor(0x84, 0x48, 0x34);
        canvas.DrawRect(-half.X, -half.Y, half.X * 2, half.Y * 2, paint);
        paint.Color = new SKColor(0xa4, 0x62, 0x46);
        canvas.DrawRect(-half.X, 0, half.X * 2, half.Y, paint);
    }
}
