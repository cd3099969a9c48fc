using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using ContentBuilder.Archives;
using ContentBuilder.Models;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>Makes the scene of a map: ground, roads, grass, the things that stand there, and what walkers need.</summary>
sealed class SceneBuilder(string name, MapText map, string models, MistakeSink mistakes)
{
    const float PointRadius = 0.7f;

    readonly Land land = new(map);
    readonly Dictionary<string, BuiltModel> built = [];
    PlacedModel[] things = [];

    string Folder => $"Scene/{name}";

    /// <summary>Fills an archive and returns the files that were read.</summary>
    public IEnumerable<string> Fill(ArchiveWriter archive)
    {
        things = [.. map.Things.Where(thing => thing.Kind == MapThingKind.Model)
            .Select(thing => new PlacedModel(thing.Name, Model(thing.Name, thing.Source), Raise(thing.Place), thing.Turn, thing.Size))];
        var scene = new XElement("Node",
            new XAttribute("path", $"{Folder}/scene"),
            map.Uses.Select(use => new XElement("Use", new XAttribute("of", use))),
            map.Marks.Select(mark => Node(mark.Name, Raise(mark.Place), mark.Turn)),
            Land(archive),
            map.Rows.Select(Rows));
        foreach (var mesh in built.Values.SelectMany(model => model.Meshes))
            archive.Add(mesh.Name, mesh);

        var templates = built.Select(model => TreeMarkup.Element(PathOf(model.Key), model.Value.Template.Root, asset => $"{Folder}/{asset.Name}"));
        archive.Add<Template>("scene", writer =>
        {
            writer.Write($"{Folder}/scene");
            writer.Write(new XElement("templates", templates, scene).ToString(SaveOptions.DisableFormatting));
        });
        return built.Values.SelectMany(model => model.Files);
    }

    /// <summary>What is seen of the land, what rays hit, and what walkers find their ways on.</summary>
    XElement[] Land(ArchiveWriter archive)
    {
        var points = map.Things.Where(thing => thing.Kind == MapThingKind.Point).Select(thing => (thing.Place, PointRadius));
        var shade = new Shade([.. things.Select(thing => (new Vector2(thing.Place.X, thing.Place.Z), thing.Radius)), .. points]);
        var ground = new GroundMesher(map, land, shade).Make().ToArray();
        foreach (var mesh in ground)
            archive.Add(mesh.Name, mesh);
        archive.Add("grid", MapGrid.Make(map, land, things));
        archive.Add("heights", MapGrid.MakeHeights(land));
        var corner = MapGrid.LowCorner(land);
        return
        [
            new XElement("GridComponent", new XAttribute("n", "Grid"), new XAttribute("data", $"{Folder}/grid"), new XElement("groundAttrs")),
            new XElement("TerrainCollider",
                new XAttribute("n", "Heights"),
                new XAttribute("layer", map.Layer),
                new XAttribute("at", Text(new Vector3(corner.X, 0, corner.Y))),
                new XAttribute("heights", $"{Folder}/heights")),
            new XElement("Node", new XAttribute("n", "Ground"), ground.Select(mesh =>
                new XElement("MeshRenderer", new XAttribute("n", mesh.Name), new XAttribute("mesh", $"{Folder}/{mesh.Name}"), new XAttribute("castsShadow", "0")))),
            new XElement("Node", new XAttribute("n", "Things"), things.Where(thing => !map.Rows.Exists(rows => rows.Holds(thing))).Select(Use)),
        ];
    }

    /// <summary>"Land/grass" is an object "Land" that holds another one with all the squares.</summary>
    XElement Rows(ThingRows rows)
    {
        var held = things.Where(rows.Holds).ToLookup(thing => rows.CellOf(thing.Place));
        var all = Enumerable.Range(0, rows.Count * rows.Count).Select(i => (X: i % rows.Count, Z: i / rows.Count)).Select(cell =>
            new XElement("Node", new XAttribute("n", $"{cell.X},{cell.Z}"), held.Contains(cell) ? held[cell].Select(Use) : Grow(rows, cell)));
        return rows.Name.Split('/').Reverse().Aggregate((XElement?)null, (inner, part) => new XElement("Node", new XAttribute("n", part), inner is null ? all : inner))!;
    }

    /// <summary>What grows in a square where nothing stands; nothing does on bare ground.</summary>
    IEnumerable<XElement> Grow(ThingRows rows, (int X, int Z) cell)
    {
        const float Grassy = 0.4f;
        var middle = new Vector2(cell.X + 0.5f - rows.Count / 2f, cell.Z + 0.5f - rows.Count / 2f) * rows.Distance;
        var place = middle + new Vector2(Noise.Random(middle, 1) - 0.5f, Noise.Random(middle, 2) - 0.5f) * rows.Distance * 0.7f;
        if (land.GrassAt(place, land.At(place)) < Grassy)
            return [];

        var model = rows.Models[(int)(Noise.Random(middle, 3) * rows.Models.Length * 0.999f)];
        return [Use(new PlacedModel(model, Model(model, rows.Source), Raise(place), MathF.Round(Noise.Random(middle, 4) * 360), 0.8f + 0.5f * Noise.Random(middle, 5)))];
    }

    XElement Use(PlacedModel thing)
    {
        var node = new XElement("Use", new XAttribute("of", PathOf(thing.Name)), new XAttribute("at", Text(thing.Place)), new XAttribute("turn", Text(new Vector3(0, thing.Turn, 0))));
        if (thing.Size != 1)
            node.Add(new XAttribute("scale", Text(new Vector3(thing.Size))));
        return node;
    }

    static XElement Node(string name, Vector3 place, float turn) => new("Node",
        new XAttribute("n", name),
        new XAttribute("at", Text(place)),
        new XAttribute("turn", Text(new Vector3(0, turn, 0))));

    static string Text(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"{v.X:0.###},{v.Y:0.###},{v.Z:0.###}");

    string PathOf(string model) => $"{Folder}/{model[(model.LastIndexOf('/') + 1)..]}";

    Vector3 Raise(Vector2 place) => new(place.X, land.HeightAt(place), place.Y);

    BuiltModel Model(string model, Place source)
    {
        if (built.TryGetValue(model, out var known))
            return known;

        var file = Path.Combine(models, model + ".txt");
        if (!File.Exists(file))
        {
            mistakes(source.File, source.Line, $"There is no model \"{model}\".");
            file = Path.Combine(models, "point", "boulder.txt");
        }

        return built[model] = ModelBuilder.Build(file, mistakes);
    }
}
