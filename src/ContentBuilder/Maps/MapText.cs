using System.Numerics;
using ContentBuilder.Models;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>
/// Reads a map: first what its letters mean, its roads and single things, then "plan" and the map itself as rows of letters, north at the
/// top. Files that begin with "_" hold what several maps use.
/// </summary>
sealed class MapText(MistakeSink mistakes)
{
    /// <summary>How far from roads the things of the plan stay that are only to look at.</summary>
    const float RoadSide = 0.6f;

    readonly Dictionary<char, GroundKind> grounds = [];
    readonly Dictionary<char, MapLetter> letters = [];
    readonly List<(string File, int Number, string Text)> plan = [];
    bool isPlan;

    /// <summary>The table's maps that this scene is used for.</summary>
    public List<int> Maps { get; } = [];

    /// <summary>The side of a letter in metres.</summary>
    public float Tile { get; private set; } = 2.5f;

    /// <summary>The outer letters on each side that are only to be seen: nobody gets there.</summary>
    public int Rim { get; private set; } = 5;

    /// <summary>The layer of the ground.</summary>
    public string Layer { get; private set; } = Layers.Name(Layers.Terrain);

    /// <summary>How uneven the ground is, in metres.</summary>
    public float Bumps { get; private set; }

    /// <summary>The height below which water covers the ground.</summary>
    public float Water { get; private set; } = float.MinValue;

    public List<Road> Roads { get; } = [];

    public List<MapThing> Things { get; } = [];

    /// <summary>Places that the game looks up by name.</summary>
    public List<(string Name, Vector2 Place, float Turn)> Marks { get; } = [];

    public List<string> Files { get; } = [];

    /// <summary>The shared templates that the scene holds besides its ground.</summary>
    public List<string> Uses { get; } = [];

    /// <summary>Squares of things in rows, each named by its place in them.</summary>
    public List<ThingRows> Rows { get; } = [];

    /// <summary>The ground of each letter, rows from the north.</summary>
    public GroundKind[,] Ground { get; private set; } = new GroundKind[0, 0];

    public void Read(string file)
    {
        ReadLines(file);
        ReadPlan();
    }

    void ReadLines(string file)
    {
        Files.Add(file);
        var number = 0;
        foreach (var text in File.ReadLines(file))
        {
            number++;
            if (isPlan)
            {
                plan.Add((file, number, text));
                continue;
            }

            TextLine.ReadOne(file, number, text, mistakes, line => ReadLine(line.Word("what the line is about"), line));
        }
    }

    void ReadLine(string topic, TextLine line)
    {
        switch (topic)
        {
            case "use":
                ReadLines(TextLine.FindFile(line.File, line.Word("the file")));
                break;
            case "scene":
                Uses.Add(line.Word("the template"));
                break;
            case "map":
                Maps.Add((int)line.Float("the id of the map"));
                break;
            case "tile":
                Tile = line.Float("the size of a letter");
                break;
            case "rim":
                Rim = (int)line.Float("the number of letters");
                break;
            case "layer":
                Layer = line.Word("the name");
                break;
            case "bumps":
                Bumps = line.Float("the height");
                break;
            case "water":
                Water = line.Float("the height");
                break;
            case "ground":
                grounds[Letter(line)] = GroundKind.Read(line);
                break;
            case "road":
                Roads.Add(new Road(line));
                break;
            case "mark":
                Marks.Add((line.Word("the name"), new Vector2(line.Float("x"), line.Float("z")), line.Option("turn", 0f)));
                break;
            case "put":
                var model = line.Word("the model");
                Things.Add(new MapThing(MapThingKind.Model, model, new Vector2(line.Float("x"), line.Float("z")), line.Option("turn", 0f), line.Option("size", 1f), new Place(line.File, line.Number)));
                break;
            case "rows":
                Rows.Add(new ThingRows(line.Word("the name"), line.Word("the models").Split(','), (int)line.Float("how many stand in a row"), line.Float("the distance"), new Place(line.File, line.Number)));
                break;
            case "plan":
                isPlan = true;
                break;
            case "model" or "point" or "chest" or "late":
                ReadLetter(Enum.Parse<MapThingKind>(topic, true), line);
                break;
            default:
                throw new LineException($"\"{topic}\" is not understood");
        }
    }

    /// <summary>"point W 1 on .": the letter, what stands there, and the ground under it.</summary>
    void ReadLetter(MapThingKind kind, TextLine line)
    {
        var letter = Letter(line);
        var name = line.Word(kind == MapThingKind.Model ? "the model" : "the id");
        if (!line.Flag("on"))
            throw new LineException("\"on\" and the letter of the ground are missing");

        var ground = Letter(line);
        var sizes = line.Option("size") is { } text ? TextLine.ParseFloats(text) : [0.9f, 1.15f];
        letters[letter] = new MapLetter(kind, name, ground, new Vector2(sizes[0], sizes[^1]), line.Option("turn") is { } turn ? TextLine.ParseFloat(turn) : null);
    }

    static char Letter(TextLine line) =>
        line.Word("the letter") is [var letter] ? letter : throw new LineException("a letter must be one character");

    void ReadPlan()
    {
        var width = plan.Select(row => row.Text.Length).DefaultIfEmpty().Max();
        if (width == 0 || grounds.Count == 0)
        {
            mistakes(Files[0], 0, "The map has no plan or no ground.");
            return;
        }

        Ground = new GroundKind[plan.Count, width];
        for (var z = 0; z < plan.Count; z++)
        {
            for (var x = 0; x < width; x++)
                Ground[z, x] = ReadTile(plan[z], x, z, width);
        }
    }

    GroundKind ReadTile((string File, int Number, string Text) row, int x, int z, int width)
    {
        var letter = x < row.Text.Length ? row.Text[x] : '\0';
        if (letters.TryGetValue(letter, out var thing))
        {
            var place = new Vector2(x + 0.5f - width / 2f, plan.Count / 2f - z - 0.5f) * Tile;
            var made = Make(thing, place, new Place(row.File, row.Number));
            if (made.Kind != MapThingKind.Model || !Roads.Any(road => road.DistanceTo(made.Place) < road.Width / 2 + RoadSide))
                Things.Add(made);
            letter = thing.Ground;
        }

        if (grounds.TryGetValue(letter, out var ground))
            return ground;

        mistakes(row.File, row.Number, letter == '\0' ? $"The row has {row.Text.Length} letters, others have {width}." : $"No line says what \"{letter}\" is.");
        return grounds.Values.First();
    }

    /// <summary>What has no turn of its own doesn't stand quite in the middle of its letter either, nor does it look quite like its neighbour.</summary>
    MapThing Make(MapLetter thing, Vector2 place, Place source)
    {
        float a = Noise.Random(place, 1), b = Noise.Random(place, 2), c = Noise.Random(place, 3), d = Noise.Random(place, 4);
        if (thing.Turn is null)
            place += new Vector2(a - 0.5f, b - 0.5f) * Tile * 0.6f;
        return new MapThing(thing.Kind, thing.Name, place, thing.Turn ?? MathF.Round(c * 360), float.Lerp(thing.Sizes.X, thing.Sizes.Y, d), source);
    }
}
