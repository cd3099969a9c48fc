using System.Numerics;
using ContentBuilder.Maps;
using ContentBuilder.Models;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>A printed map of a scene, north at the top: where people walk, and what they see beyond.</summary>
sealed class MapPicture(string name, string file, int size, ContentFolder content)
{
    /// <summary>The small map shows so many metres around whoever stands at the map's edge.</summary>
    const float Beyond = 24;

    static readonly Vector3 ink = new(0.20f, 0.17f, 0.13f);
    static readonly Vector3 paper = new(0.80f, 0.74f, 0.60f);
    static readonly Vector3 water = new(0.33f, 0.48f, 0.55f);

    /// <summary>"plan willowbank 240": the map's file and the picture's width.</summary>
    public static MapPicture Read(TextLine line, ContentFolder content)
    {
        var map = line.Word("the map");
        var file = Path.Combine(content.Path, "maps", map + ".txt");
        return File.Exists(file)
            ? new MapPicture($"plan_{map}", file, (int)line.Float("the width"), content)
            : throw new LineException($"there is no map \"{map}\"");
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
        for (var y = 0; y < picture.Height; y++)
        {
            for (var x = 0; x < size; x++)
            {
                var place = new Vector2((x + 0.5f) / size * 2 - 1, 1 - (y + 0.5f) / picture.Height * 2) * reach;
                picture[x, y] = new Vector4(Vector3.Lerp(ColorAt(map, land, place), picture[x, y].AsVector3(), picture[x, y].W), 1);
            }
        }

        return picture;
    }

    static Vector3 ColorAt(MapText map, Land land, Vector2 place)
    {
        var ground = land.At(place);
        var color = (ground.Color + ground.Light) / 2 * (ground.Shut > 0.5f ? 0.8f : 1.15f);
        color = Vector3.Lerp(
            color, water, Noise.Step(-0.03f, 0.03f, map.WaterAt(place) - land.HeightAt(place, ground)) * (0.6f + 0.4f * ground.Shut));
        return Vector3.Lerp(Vector3.Lerp(color, paper, 0.18f), ink, ground.Shut * (1 - ground.Shut) * 1.8f);
    }

    /// <summary>Roads are pale lines; what stands in the way is as large as the ground that it covers.</summary>
    void DrawThings(SKCanvas canvas, MapText map)
    {
        var reach = ReachOf(map.Walked);
        var scale = size / reach.X / 2;
        canvas.Scale(scale, -scale);
        canvas.Translate(reach.X, -reach.Y);
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xc8, 0xb8, 0x94, 0xb0), Style = SKPaintStyle.Stroke };
        foreach (var road in map.Roads)
        {
            using var path = new SKPath();
            path.AddPoly([.. road.Points.Select(point => new SKPoint(point.X, point.Y))], false);
            paint.StrokeWidth = road.Width * 0.8f;
            canvas.DrawPath(path, paint);
        }

        paint.Style = SKPaintStyle.Fill;
        paint.Color = new SKColor(0x33, 0x2b, 0x21, 0xc0);
        foreach (var print in map.Things.Where(content.Footprints.IsSolid).SelectMany(content.Footprints.Of))
        {
            var half = Vector2.Max(print.Half, new Vector2(0.3f));
            canvas.Save();
            canvas.Translate(print.Place.X, print.Place.Y);
            canvas.RotateDegrees(-print.Turn);
            canvas.DrawRoundRect(-half.X, -half.Y, half.X * 2, half.Y * 2, 0.3f, 0.3f, paint);
            canvas.Restore();
        }
    }
}
