using System.Numerics;
using ContentBuilder.Maps;
using ContentBuilder.Models;

namespace ContentBuilder.Pictures;

/// <summary>A printed map of the walkable part of a scene, north at the top.</summary>
sealed class MapPicture(string name, string file, int size)
{
    static readonly Vector3 ink = new(0.20f, 0.17f, 0.13f);
    static readonly Vector3 paper = new(0.80f, 0.74f, 0.60f);

    /// <summary>"plan willowbank 240": the map's file and the picture's width.</summary>
    public static MapPicture Read(TextLine line, string maps)
    {
        var map = line.Word("the map");
        var file = Path.Combine(maps, map + ".txt");
        return File.Exists(file) ? new MapPicture($"plan_{map}", file, (int)line.Float("the width")) : throw new LineException($"there is no map \"{map}\"");
    }

    public string Name => name;

    /// <param name="mistakes">Takes what is wrong with the map.</param>
    /// <param name="used">Takes the files that were read.</param>
    public Picture Draw(MistakeSink mistakes, Action<IEnumerable<string>> used)
    {
        var map = new MapText(mistakes);
        map.Read(file);
        used(map.Files);
        var land = new Land(map);
        var reach = land.Reach - new Vector2(map.Rim * map.Tile);
        var picture = new Picture(name, size, (int)(size * reach.Y / reach.X));
        for (var y = 0; y < picture.Height; y++)
        {
            for (var x = 0; x < size; x++)
                picture[x, y] = new Vector4(ColorAt(land, PlaceOf(x, y), x, y), 1);
        }

        foreach (var thing in map.Things.Where(thing => thing.Kind is MapThingKind.Model or MapThingKind.Point))
            Dot(picture, thing, reach);
        return picture;

        Vector2 PlaceOf(int x, int y) => new Vector2((x + 0.5f) / size * 2 - 1, 1 - (y + 0.5f) / picture.Height * 2) * reach;
    }

    static Vector3 ColorAt(Land land, Vector2 place, int x, int y)
    {
        var ground = land.At(place);
        var color = land.ColorAt(place, ground);
        var grey = Vector3.Dot(color, new Vector3(0.3f, 0.59f, 0.11f));
        color = Vector3.Lerp(Vector3.Lerp(color, new Vector3(grey), 0.35f) * 1.12f, paper, 0.22f);
        var shore = ground.Shut * (1 - ground.Shut) * 4;
        var grain = Noise.At(x, y, 640, 200, 2, 20) - 0.5f;
        return Vector3.Lerp(color, ink, shore * 0.45f) * (1 + grain * 0.14f);
    }

    /// <summary>Trees and things are dots as large as what they stand for.</summary>
    void Dot(Picture picture, MapThing thing, Vector2 reach)
    {
        var scale = size / reach.X / 2;
        var middle = new Vector2(thing.Place.X + reach.X, reach.Y - thing.Place.Y) * scale;
        var radius = MathF.Max(thing.Size * scale * 0.8f, 1);
        for (var y = (int)(middle.Y - radius); y <= middle.Y + radius + 1; y++)
        {
            for (var x = (int)(middle.X - radius); x <= middle.X + radius + 1; x++)
            {
                var cover = Math.Clamp(radius - Vector2.Distance(middle, new Vector2(x, y)) + 0.5f, 0, 1);
                if ((uint)x < picture.Width && (uint)y < picture.Height)
                    picture[x, y] = Vector4.Lerp(picture[x, y], new Vector4(ink, 1), cover * 0.42f);
            }
        }
    }
}
