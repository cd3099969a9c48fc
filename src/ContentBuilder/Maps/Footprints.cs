using System.Collections.Concurrent;
using System.Numerics;
using ContentBuilder.Models;
using CSV;

namespace ContentBuilder.Maps;

/// <summary>A turned rectangle of ground that something covers. It is tall when nobody sees over it.</summary>
readonly record struct Footprint(Vector2 Place, Vector2 Half, float Turn, bool IsTall = false)
{
    /// <summary>Metres from the middle of the narrowest house to its wall.</summary>
    const float Narrowest = 0.7f;

    public bool IsHouse => IsTall && MathF.Min(Half.X, Half.Y) > Narrowest;

    public bool Covers(Vector2 place, float margin)
    {
        var way = MapThing.Turned(place - Place, -Turn);
        return MathF.Abs(way.X) < Half.X + margin && MathF.Abs(way.Y) < Half.Y + margin;
    }

    /// <summary>Places along its rim and within it, at most a metre apart on what is no longer than a lorry.</summary>
    public IEnumerable<Vector2> Places()
    {
        const int Steps = 4;
        for (var i = 0; i <= Steps * Steps + 2 * Steps; i++)
        {
            var part = new Vector2(i % (Steps + 1), i / (Steps + 1)) * 2 / Steps - Vector2.One;
            yield return Place + MapThing.Turned(Half * part, Turn);
        }
    }

    /// <summary>Its middle, and its corners when it is so large that they matter.</summary>
    public Vector2[] Corners()
    {
        if (Half.X + Half.Y < 1.3f)
            return [Place];

        Vector2 one = MapThing.Turned(Half, Turn), other = MapThing.Turned(Half with { X = -Half.X }, Turn);
        return [Place, Place + one, Place - one, Place + other, Place - other];
    }
}

/// <summary>Knows the ground that models cover from their colliders alone, which takes far less time than building them.</summary>
sealed class Footprints(string models)
{
    /// <summary>Metres over which grown-ups look.</summary>
    const float Overlooked = 1.7f;

    static readonly Footprint[] small = [new(default, new Vector2(0.55f), 0)];

    readonly ConcurrentDictionary<string, (Footprint[] Prints, string[] Files)?> known = [];
    readonly ConcurrentDictionary<string, string> points = [];

    public bool Exists(string model) => Find(model) is not null;

    /// <summary>The files that shape a model.</summary>
    public string[] FilesOf(string model) => Find(model)?.Files ?? [];

    public IEnumerable<Footprint> Of(MapThing thing) =>
        (thing.Kind == MapThingKind.Model && Find(thing.Name) is { Prints: { Length: > 0 } prints } ? prints : small)
        .Select(print =>
            new Footprint(thing.Place + MapThing.Turned(print.Place * thing.Size, thing.Turn), print.Half * thing.Size, thing.Turn, print.IsTall));

    /// <summary>Takes the models of what can be gathered.</summary>
    public void KnowPoints(IEnumerable<CSVMapCollectPoint> rows)
    {
        foreach (var row in rows)
            points[$"{row.iCollectPointID}"] = row.sModelPath.Replace("Model/Point/", "point/", StringComparison.Ordinal);
    }

    /// <summary>The ground that nobody can drive over.</summary>
    public IEnumerable<Footprint> SolidsOf(MapThing thing)
    {
        if (thing.IsFound && points.TryGetValue(thing.Name, out var model))
            thing = thing with { Kind = MapThingKind.Model, Name = model };
        return IsSolid(thing) ? Of(thing) : [];
    }

    /// <summary>Whether nobody can walk through the thing.</summary>
    public bool IsSolid(MapThing thing) => thing.Kind == MapThingKind.Model && Find(thing.Name) is { Prints.Length: > 0 };

    (Footprint[] Prints, string[] Files)? Find(string model) => known.GetOrAdd(model, name =>
    {
        var file = Path.Combine(models, name + ".txt");
        if (!File.Exists(file))
            return null;

        List<string> files = [];
        return ([.. Read(file, files)], [.. files]);
    });

    /// <summary>What is wrong with a line is told when the model is built.</summary>
    static List<Footprint> Read(string file, List<string> files)
    {
        List<Footprint> prints = [];
        files.Add(file);
        foreach (var text in File.ReadLines(file)
            .Where(text => text.StartsWith("collider ", StringComparison.Ordinal) || text.StartsWith("use ", StringComparison.Ordinal)))
        {
            TextLine.ReadOne(file, 0, text, (_, _, _) => { }, line =>
            {
                if (line.Flag("use"))
                    prints.AddRange(Read(TextLine.FindFile(file, line.Word("the file")), files));
                else if (line.Flag("collider")
                    && (line.Vector("the place"), line.Vector("the size")) is var (place, size) && !line.Flag("trigger"))
                    prints.Add(new Footprint(new Vector2(place.X, place.Z), new Vector2(size.X, size.Z) / 2, 0, size.Y > Overlooked));
            });
        }

        return prints;
    }
}
