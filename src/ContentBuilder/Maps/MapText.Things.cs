using System.Numerics;
using ContentBuilder.Models;

namespace ContentBuilder.Maps;

partial class MapText
{
    const string RoomLid = "roomlid", DoorLeaf = "doorleaf";

    readonly Dictionary<string, List<MapThing>> groups = [];
    readonly List<Order> orders = [];
    readonly HashSet<string> models = [];
    List<MapThing>? lastGroup;
    List<MapThing[]>? lastTurns;

    public List<MapThing> Things { get; } = [];

    /// <summary>Things that are numbered after all others: saved games know those by their numbers.</summary>
    public List<MapThing> Latecomers { get; } = [];

    /// <summary>Lists of sets of things that are there by turns.</summary>
    public List<List<MapThing[]>> Turns { get; } = [];

    /// <summary>Places that the game looks up by name.</summary>
    public List<MapMark> Marks { get; } = [];

    /// <summary>The shared templates that the scene holds besides its ground, named by their paths.</summary>
    public List<MapMark> Uses { get; } = [];

    /// <summary>Squares of things in rows, each named by its place in them.</summary>
    public List<ThingRows> Rows { get; } = [];

    public List<MapDetail> Details { get; } = [];

    public List<MapRoom> Rooms { get; } = [];

    /// <summary>Doors, numbered from 1 as they stand here, and named like the rooms behind them.</summary>
    public List<MapMark> Doors { get; } = [];

    /// <summary>Ground on which nobody fights.</summary>
    public List<SafeGround> SafeGrounds { get; } = [];

    public List<Pond> Ponds { get; } = [];

    public MapMark? Start => Marks.Find(mark => mark.Name == StartName);

    /// <summary>The height of the water that stands or could stand at a place.</summary>
    public float WaterAt(Vector2 place) => Ponds.Find(pond => pond.Covers(place))?.Level ?? Water;

    /// <summary>Whether the water at a place goes when a room is opened.</summary>
    public bool RunsOff(Vector2 place) => Ponds.Exists(pond => pond.Room is not null && pond.Covers(place));

    /// <summary>Whether safe ground reaches into a cell, as the game reads it too.</summary>
    public bool IsSafe(Vector2 middle, float cellSize) => SafeGrounds.Exists(ground => ground.Covers(middle, cellSize));

    public bool IsOnRoad(Vector2 place, float margin)
    {
        foreach (var road in Roads)
        {
            if (road.IsNear(place, margin) && road.DistanceTo(place) < road.Width / 2 + margin)
                return true;
        }

        return false;
    }

    void ReadThings(string topic, TextLine line)
    {
        switch (topic)
        {
            case "scene":
                Uses.Add(ReadMark(line.Word("the template"),
                    line) with
                { Values = [.. line.AllOptions().Where(option => option.Key is not ("turn" or "up"))] });
                break;
            case "mark":
                Marks.Add(ReadMark(line.Word("the name"), line));
                break;
            case "put":
                MapThing[] placed = [.. ReadPlaced(line)];
                (line.Flag("last") ? Latecomers : Things).AddRange(placed);
                break;
            case "group":
                lastGroup = groups[line.Word("the name")] = [];
                lastTurns = null;
                break;
            case "turns":
                Turns.Add(lastTurns = []);
                break;
            case "row":
                orders.Add(
                    new RowOrder(Choices(line), Distance(line), Corners(line), line.Option("gaps", 0f), Height(line), line.Flag("whole")));
                break;
            case "edge":
                orders.Add(new EdgeOrder(Choices(line), Distance(line), GroundsAfterOn(line)));
                break;
            case "spread":
                orders.Add(ReadSpread(line));
                break;
            case "clear":
                orders.Add(new ClearOrder(ReadPlace(line), line.Float("the radius")));
                break;
            case "details":
                Details.Add(new MapDetail(
                    ModelName(line.Word("the model"), line), GroundsAfterOn(line), line.Option("many", 0.1f), Sizes(line), SourceOf(line)));
                break;
            case "rows":
                Rows.Add(new ThingRows(line.Word("the name"), line.Word("the models")
                    .Split(','), (int)line.Float("how many stand in a row"), Distance(line), SourceOf(line)));
                break;
            case "room":
                Rooms.Add(
                    new MapRoom(line.Word("the name"), ReadPlace(line), new Vector2(line.Float("the width"), line.Float("the depth")),
                        (line.Option("lid") ?? RoomLid) is var lid and not "none" ? ModelName(lid, line) : null));
                break;
            case "safe":
                SafeGrounds.Add(new SafeGround(ReadPlace(line), new Vector2(line.Float("the width"), line.Float("the depth"))));
                break;
            case "pond":
                Ponds.Add(new Pond(
                    ReadPlace(line), new Vector2(line.Float("the width"), line.Float("the depth")), line.Float("the height of the water"),
                    line.Option("room")));
                break;
            case "door":
                Doors.Add(ReadMark(line.Word("the room"), line) with { Leaf = ModelName(line.Option("leaf") ?? DoorLeaf, line) });
                if (!Rooms.Exists(room => room.Name == Doors[^1].Name))
                    throw new LineException("no line before says where this room is");
                break;
            default:
                throw new LineException($"\"{topic}\" is not understood");
        }
    }

    void ReadMember(TextLine line)
    {
        MapThing[] members = [.. ReadPlaced(line)];
        if (lastTurns is null)
            (lastGroup ?? throw new LineException("only the members of a group are indented")).AddRange(members);
        else if (Array.Exists(members, static member => member.Kind == MapThingKind.Model))
            throw new LineException("what is part of the scene is always there");
        else
            lastTurns.Add([.. members.Select(member => member with { Turns = new MapTurn(Turns.Count - 1, lastTurns.Count) })]);
    }

    /// <summary>"hut 12 4 turn=20": a model, a group, or a row of the tables such as "point:1", "chest:41" or "late:101".</summary>
    IEnumerable<MapThing> ReadPlaced(TextLine line)
    {
        var choice = Choose(line.Word("the model"), line);
        var place = ReadPlace(line);
        var turn = line.Option("turn", 0f);
        var size = line.Option("size", 1f);
        var height = Height(line);
        return choice.Members.Select(member => member.Moved(place, turn, size) with { Height = height ?? member.Height });
    }

    /// <summary>"spread oak,copse on ., n=12 gap=3 within -10,0 30,20".</summary>
    SpreadOrder ReadSpread(TextLine line)
    {
        var choices = Choices(line);
        var on = GroundsAfterOn(line);
        var isOutside = line.Flag("outside");
        var within = line.Flag("within") ? Corners(line) : null;
        return new SpreadOrder(
            choices, on, (int)line.Option("n", 10), line.Option("gap", 2.5f), Sizes(line), Turn(line), isOutside, within, line.Seed);
    }

    Choice[] Choices(TextLine line) => [.. line.Word("the models").Split(',').Select(name => Choose(name, line))];

    Choice Choose(string name, TextLine line)
    {
        if (groups.TryGetValue(name, out var members))
            return new Choice([.. members.Select(member => member with { Source = SourceOf(line) })], IsGroup: true);
        if (name.Split(':') is not [var kind, var id])
            return new Choice([new MapThing(MapThingKind.Model, ModelName(name, line), default, 0, 1, SourceOf(line))], IsGroup: false);

        return kind is "point" or "chest" or "late" && id.Length is > 0 and < 9 && id.All(char.IsAsciiDigit)
            ? new Choice([new MapThing(Enum.Parse<MapThingKind>(kind, true), id, default, 0, 1, SourceOf(line))], IsGroup: false)
            : throw new LineException($"\"{name}\" is nothing like point:1, chest:41 or late:101");
    }

    /// <summary>A model of the folder "scenery" needs no folder.</summary>
    string ModelName(string name, TextLine line)
    {
        var inScenery = $"scenery/{name}";
        var found = footprints.Exists(inScenery) ? inScenery : name;
        if (!footprints.Exists(found))
            throw new LineException($"there is no model or group \"{name}\" for \"{line.Text.Trim()}\"");

        models.Add(found);
        return found;
    }

    static MapMark ReadMark(string name, TextLine line) =>
        new(name, line.HasNumber ? ReadPlace(line) : null, line.Option("turn", 0f), line.Option("up", 0f), SourceOf(line));

    static Vector2 ReadPlace(TextLine line) => new(line.Float("x"), line.Float("z"));

    static float? Height(TextLine line) => line.Option("y") is { } height ? TextLine.ParseFloat(height) : null;

    static float Distance(TextLine line) =>
        line.Float("the distance") is > 0.1f and var step ? step : throw new LineException("the distance is too short");

    static Vector2[] Corners(TextLine line) => Road.ReadPlaces(line, 2);

    static string GroundsAfterOn(TextLine line) =>
        line.Flag("on") ? line.Word("the letters") : throw new LineException("\"on\" and the letters of the grounds are missing");

    static Place SourceOf(TextLine line) => new(line.File, line.Number);
}
