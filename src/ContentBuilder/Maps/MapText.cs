using System.Numerics;
using ContentBuilder.Models;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>
/// Reads a map: its kinds of ground and where they lie, its roads and its things. The ground begins as one kind ("size") or as rows of
/// letters, north at the top ("plan"). Files that begin with "_" hold what several maps use.
/// </summary>
sealed partial class MapText(Footprints footprints, MistakeSink mistakes)
{
    /// <summary>How far from roads the things stay that are only to look at.</summary>
    public const float RoadSide = 0.6f;

    /// <summary>The mark at which players arrive.</summary>
    public const string StartName = "GameStart";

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

    /// <summary>Its water shows what stands at it. Images know nothing of lamps, and would be black under ground.</summary>
    public bool MirrorsWater { get; private set; } = true;

    /// <summary>The colours of shallow and of deep water.</summary>
    public (Vector3 Shallow, Vector3 Deep) WaterColors { get; private set; }

    /// <summary>The side of the chunks in which the things are kept; 0 when all stand in the scene.</summary>
    public float ChunkSize { get; private set; }

    /// <summary>Each chunk is an archive of its own.</summary>
    public bool IsSeamless { get; private set; }

    public List<Road> Roads { get; } = [];

    /// <summary>What a step beside the roads costs, where a step on them costs 5; 0 where ways don't mind roads.</summary>
    public int Astray { get; private set; }

    /// <summary>Ground that lies over the plan, the uppermost last.</summary>
    public List<Paint> Paints { get; } = [];

    public List<string> Files { get; } = [];

    /// <summary>The ground of each letter, rows from the north.</summary>
    public GroundKind[,] Ground { get; private set; } = new GroundKind[0, 0];

    /// <summary>From the middle to the edge of the plan.</summary>
    public Vector2 Reach => new Vector2(Ground.GetLength(1), Ground.GetLength(0)) * Tile / 2;

    /// <summary>From the middle to the edge of where people walk.</summary>
    public Vector2 Walked => Reach - new Vector2(Rim * Tile);

    /// <summary>All files on which it depends what the map is like, also those of models for which there was no room in the end.</summary>
    public IEnumerable<string> Sources => Files.Concat(models.SelectMany(footprints.FilesOf)).Distinct();

    public void Read(string file)
    {
        ReadLines(file);
        if (Ground.Length == 0)
            ReadPlan();
        if (Ground.Length > 0)
            new Arranger(this, footprints, mistakes).Arrange(orders);
        Things.AddRange(Latecomers);
        Things.AddRange(Turns.SelectMany(static list => list).SelectMany(static set => set));
    }

    void ReadLines(string file)
    {
        Files.Add(file);
        var number = 0;
        foreach (var text in File.ReadLines(file))
        {
            number++;
            if (isPlan)
                plan.Add((file, number, text));
            else if (text.StartsWith(' '))
                TextLine.ReadOne(file, number, text, mistakes, ReadMember);
            else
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
                MirrorsWater = line.Option("mirror", 1f) > 0;
                WaterColors = (GroundKind.ReadColor(line.Option("shallow") ?? "5c7a80"),
                    GroundKind.ReadColor(line.Option("deep") ?? "2e5266"));
                break;
            case "compact" or "seamless":
                ChunkSize = MathF.Max(line.Float("the side of a chunk"), 1);
                IsSeamless = topic == "seamless";
                break;
            case "ground":
                var letter = Letter(line);
                grounds[letter] = GroundKind.Read(letter, line);
                break;
            case "size":
                ReadSize(line);
                break;
            case "area" or "patch" or "band" or "floor" or "mottle":
                Paints.Add(new Paint(topic, GroundOf(line), line));
                break;
            case "astray":
                Astray = (int)line.Float("what a step costs");
                break;
            case "road":
                Roads.Add(new Road(line));
                break;
            case "plan":
                isPlan = true;
                break;
            case "model" or "point" or "chest" or "late":
                ReadLetter(Enum.Parse<MapThingKind>(topic, true), line);
                break;
            default:
                ReadThings(topic, line);
                break;
        }
    }

    /// <summary>"size 80 60 .": the metres in which people walk, and the ground that lies wherever no other does.</summary>
    void ReadSize(TextLine line)
    {
        int width = (int)(line.Float("the width") / Tile) + 2 * Rim, depth = (int)(line.Float("the depth") / Tile) + 2 * Rim;
        var ground = GroundOf(line);
        Ground = new GroundKind[Math.Max(depth, 1), Math.Max(width, 1)];
        for (var i = 0; i < Ground.Length; i++)
            Ground[i / Ground.GetLength(1), i % Ground.GetLength(1)] = ground;
    }

    /// <summary>"point W 1 on .": the letter, what stands there, and the ground under it.</summary>
    void ReadLetter(MapThingKind kind, TextLine line)
    {
        var letter = Letter(line);
        var name = line.Word(kind == MapThingKind.Model ? "the model" : "the id");
        if (!line.Flag("on"))
            throw new LineException("\"on\" and the letter of the ground are missing");

        letters[letter] = new MapLetter(kind, name, Letter(line), Sizes(line), Turn(line));
    }

    GroundKind GroundOf(TextLine line) =>
        grounds.TryGetValue(Letter(line), out var ground) ? ground : throw new LineException("no line before says what this ground is");

    static char Letter(TextLine line) =>
        line.Word("the letter") is [var letter] ? letter : throw new LineException("a letter must be one character");

    static Vector2 Sizes(TextLine line) =>
        line.Option("size") is { } text
            && TextLine.ParseFloats(text) is var sizes ? new Vector2(sizes[0], sizes[^1]) : new Vector2(0.9f, 1.15f);

    static float? Turn(TextLine line) => line.Option("turn") is { } turn ? TextLine.ParseFloat(turn) : null;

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
            if (made.Kind != MapThingKind.Model || !IsOnRoad(made.Place, RoadSide))
                Things.Add(made);
            letter = thing.Ground;
        }

        if (grounds.TryGetValue(letter, out var ground))
            return ground;

        mistakes(row.File, row.Number,
            letter == '\0' ? $"The row has {row.Text.Length} letters, others have {width}." : $"No line says what \"{letter}\" is.");
        return grounds.Values.First();
    }

    /// <summary>
    /// What has no turn of its own doesn't stand quite in the middle of its letter either, nor does it look quite like its neighbour.
    /// </summary>
    MapThing Make(MapLetter thing, Vector2 place, Place source)
    {
        float a = Noise.Random(place, 1), b = Noise.Random(place, 2), c = Noise.Random(place, 3), d = Noise.Random(place, 4);
        if (thing.Turn is null)
            place += new Vector2(a - 0.5f, b - 0.5f) * Tile * 0.6f;
        return new MapThing(
            thing.Kind, thing.Name, place, thing.Turn ?? MathF.Round(c * 360), float.Lerp(thing.Sizes.X, thing.Sizes.Y, d), source);
    }
}
