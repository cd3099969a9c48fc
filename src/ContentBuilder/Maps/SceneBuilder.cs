/*
 * Turns the text of a map into a tree of XML nodes and stores it with the templates, meshes, grid
 * and heights it refers to. Make hands Fill to the store, and Fill gathers the scene from the
 * methods for ground, rooms, rows, sounds and details. They ask for models through Model, which
 * notes them in the shared table `built`; templates and meshes are taken from that table at the
 * end, so a model must have been asked for by then. Things, shade and houses are worked out at
 * first use and kept.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using ContentBuilder.Archives;
using ContentBuilder.Models;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>Makes the scene of a map: ground, roads, water, grass, the things that stand there, and what walkers need.</summary>
sealed partial class SceneBuilder(string name, MapText map, ContentFolder content, MistakeSink mistakes)
{
    /// <summary>
    /// How far a point on the map, which has no model to measure, keeps the sky light away.
    /// </summary>
    const float PointRadius = 0.7f;
    const float DoorWidth = 3;

    readonly Land land = new(map);
    /// <summary>
    /// Models by the name the map uses. It is also the list of what Fill writes, so a node that
    /// refers to a model needs a call of Model first, even if the result is dropped.
    /// </summary>
    readonly Dictionary<string, BuiltModel> built = [];

    string Folder => $"Scene/{name}";

    /// <summary>
    /// The first use reads the models, fills `built` and reports mistakes; later uses get the same
    /// array.
    /// </summary>
    PlacedModel[] Things => field ??= PlaceThings();

    /// <summary>All things but those of the rows.</summary>
    PlacedModel[] Others => field ??= [.. Things.Where(thing => !map.Rows.Exists(rows => rows.Holds(thing)))];

    /// <summary>
    /// Needs the finished Things for their places and radii, so nothing that PlaceThings calls may
    /// ask for shade.
    /// </summary>
    Shade Shade => field ??= new Shade(
    [
        .. Things.Select(thing => (thing.Flat, thing.Radius)),
        .. map.Things.Where(thing => thing.Kind == MapThingKind.Point).Select(thing => (thing.Place, PointRadius)),
    ]);

    Footprint[] Houses => field ??=
        [.. map.Things.Where(content.Footprints.IsSolid).SelectMany(content.Footprints.Of).Where(static print => print.IsHouse)];

    /// <summary>The paths of all archives that it makes.</summary>
    public IEnumerable<string> Archives =>
        map.IsSeamless ? [Folder, CommonArchive, .. ChunkPlaces.Select(chunk => Prefix + IdOf(chunk))] : [Folder];

    public void Make(ArchiveStore store)
    {
        store.Make(Folder, [.. map.Sources], Fill);
        if (map.IsSeamless)
            MakeChunkArchives(store);
    }

    /// <summary>What can be cleared away closes its ground only in the game.</summary>
    public GridData MakeGrid() => MapGrid.Make(map, land, Others);

    /// <summary>The game opens a house that hides somebody, and shows its floor: no tuft may stand in it, nor lean in.</summary>
    bool IsIndoors(Vector2 place)
    {
        const float Elbow = 0.2f;
        return Array.Exists(Houses, house => house.Covers(place, Elbow));
    }

    static XElement Element(string kind, params (string Name, object Value)[] values) =>
        new(kind, values.Select(value => new XAttribute(value.Name, value.Value)));

    static string Text(Vector3 v) => Text(v.X, v.Y, v.Z);

    /// <summary>
    /// Three decimals at most, and a point whatever the machine's language, since commas part the
    /// numbers: -12.5, 0 and 3.14159 become "-12.5,0,3.142".
    /// </summary>
    static string Text(params float[] numbers) =>
        string.Join(',', numbers.Select(number => number.ToString("0.###", CultureInfo.InvariantCulture)));

    /// <summary>Fills an archive and returns the files that were read.</summary>
    IEnumerable<string> Fill(ArchiveWriter archive)
    {
        // Some parts are lazy sequences that do their work, such as adding meshes, while Add runs
        // through them; a null part is left out. Things take one of three forms: nodes right in
        // the scene if the chunk size is 0, a loader for archives of chunks if the map is
        // seamless, and compact lists otherwise.
        var scene = Element("Node", ("path", $"{Folder}/scene"));
        scene.Add(
            map.Uses.Where(use => !IsEffect(use)).Select(Shared),
            Effects(),
            map.Marks.Select(mark => Place(Element("Node", ("n", mark.Name)), mark)),
            Walkways(archive),
            Ground(archive),
            Footsteps(),
            map.Astray > 0 ? Costs() : null,
            map.ChunkSize == 0 ? Holder("Things", Others.Select(Use)) : map.IsSeamless ? Seamless() : Compact(Others, archive),
            map.Rows.Select(Rows),
            Rooms(),
            map.SafeGrounds.Select(Safe),
            Details(archive));
        // This has to follow the scene, because building it still adds models to `built`. The
        // templates stand before the scene that uses them.
        AddTemplate(archive, "scene", $"{Folder}/scene", [.. Templates(built.Keys, Folder, Folder), scene]);
        return AddMeshes(archive);
    }

    static bool IsEffect(MapMark use) => use.Name.StartsWith("Effect/", StringComparison.Ordinal);

    /// <summary>
    /// The name is used as a path just as it stands, without the scene's folder, so no model is
    /// built for it.
    /// </summary>
    XElement Shared(MapMark use) =>
        Place(Element("Use", [("of", use.Name), .. use.Values.Select(value => (value.Key, value.Value))]), use);

    /// <summary>Fires and smoke burn only near the player.</summary>
    XElement Effects()
    {
        const float Range = 35;
        var holder = Holder("Effects", map.Uses.Where(IsEffect).Select(Shared));
        holder.Add(Element("dynamicActivater", ("range", Range)));
        return holder;
    }

    static void AddTemplate(ArchiveWriter archive, string asset, string path, XElement[] templates) =>
        archive.Add<Template>(asset, writer =>
    {
        writer.Write(path);
        writer.Write(new XElement("templates", templates).ToString(SaveOptions.DisableFormatting));
    });

    /// <summary>The templates of models below one path, with their meshes in the archive of another.</summary>
    IEnumerable<XElement> Templates(IEnumerable<string> models, string folder, string meshes) =>
        models.Select(model =>
            TreeMarkup.Element(PathOf(model, folder), built[model].Template.Root, asset => TreeMarkup.PathIn(meshes, asset)));

    IEnumerable<string> AddMeshes(ArchiveWriter archive)
    {
        // Goes through what is built so far; models asked for later would be missing.
        foreach (var mesh in built.Values.SelectMany(model => model.Meshes))
            archive.Add(mesh.Name, mesh);
        return built.Values.SelectMany(model => model.Files);
    }

    PlacedModel[] PlaceThings()
    {
        var things = map.Things.Where(thing => thing.Kind == MapThingKind.Model).ToArray();
        // Reads the model files side by side ahead of time. The results are dropped here, and
        // PlaceThing fills `built` one by one, as a Dictionary can't take parallel writes. Missing
        // files are left for Model to report.
        Parallel.ForEach(things.Select(thing => FileOf(thing.Name)).Distinct().Where(File.Exists), file => content.Model(file, mistakes));
        return [.. things.Select(PlaceThing)];
    }

    PlacedModel PlaceThing(MapThing thing)
    {
        // The model is first put where the text says, because the rows need a placed model to tell
        // whether they hold it and how far to shift it. After a shift its height is found anew at
        // the new place.
        var placed = new PlacedModel(thing.Name, Model(thing.Name, thing.Source), Stand(thing.Place), thing.Turn, thing.Size);
        if (IsInTheWay(thing) && placed.IsGhost)
            mistakes(thing.Source.File, thing.Source.Line, $"Vehicles drive through \"{thing.Name}\" as through air.");

        return map.Rows.Find(rows => rows.Holds(placed)) is { } rows
            ? placed with { Place = Stand(thing.Place + rows.WayIntoSquare(placed)) }
            : placed;

        // A height given in the text wins over that of the land.
        Vector3 Stand(Vector2 place) => Raise(place) with { Y = thing.Height ?? land.HeightAt(place) };
    }

    /// <summary>Whether it stands on the ground where players drive.</summary>
    bool IsInTheWay(MapThing thing)
    {
        var way = Vector2.Abs(thing.Place);
        // A map without a start has no driving players, and a thing with a height of its own
        // doesn't rest on the ground.
        return map.Start is not null && thing.Height is null && way.X < map.Walked.X && way.Y < map.Walked.Y;
    }

    /// <summary>What rays hit, and what walkers find their ways on.</summary>
    XElement[] Walkways(ArchiveWriter archive)
    {
        // The checks run on the very grid that is stored, which leaves out the things of the rows,
        // and they report through the same sink.
        var grid = MakeGrid();
        new WalkCheck(map, grid, mistakes).Run();
        new DriveCheck(map, grid, content.Footprints, mistakes).Run();
        archive.Add("grid", grid);
        archive.Add("heights", MapGrid.MakeHeights(land));
        var corner = MapGrid.LowCorner(land);
        var cells = Element("GridComponent", ("n", "Grid"), ("data", $"{Folder}/grid"));
        cells.Add(new XElement("groundAttrs"));
        return [cells, Element("TerrainCollider", ("n", "Heights"), ("layer", map.Layer),
            ("at", Text(corner.X, 0, corner.Y)), ("heights", $"{Folder}/heights"))];
    }

    /// <summary>What is seen of the land and the water.</summary>
    IEnumerable<XElement> Ground(ArchiveWriter archive)
    {
        // One mesher serves ground, water and ponds. The shade it gets is the one that the details
        // and lightmaps use.
        var mesher = new GroundMesher(map, land, Shade, IsIndoors);
        var ground = Holder("Ground", mesher.Make().Select(Surface));
        ground.Add(new XAttribute("layer", Layers.Name(Layers.Ground)));
        yield return ground;
        if (mesher.MakeWater() is { } mesh)
        {
            var water = Water(mesh, map.Water);
            // One bit for each layer that the water doesn't mirror; the ~ below turns this into a
            // mask of the layers that it does.
            const int Unreflected = 1 << Layers.UI | 1 << Layers.Ground | 1 << Layers.Beyond | 1 << Layers.View3D;
            water.Add(Element("zellFoamWater", ("reflectLayers", ~Unreflected), ("enableReflection", map.MirrorsWater ? 1 : 0)));
            yield return water;
        }

        for (var i = 0; i < map.Ponds.Count; i++)
        {
            if (mesher.MakePond(i) is not { } pond)
                continue;

            var water = Water(pond, map.Ponds[i].Level);
            // Rooms are named from 1 in the order of the list, so the third one, at index 2, is
            // "../Room3". This must match the names given in Rooms.
            if (map.Ponds[i].Room is { } name)
                water.Add(Element("drain", ("room", $"../Room{map.Rooms.FindIndex(room => room.Name == name) + 1}")));
            yield return water;
        }

        // The level is set as the height of the node and not asked of the mesh, so sea and ponds
        // can share this.
        XElement Water(Mesh part, float level)
        {
            var water = Surface(part);
            water.Add(new XAttribute("layer", Layers.Name(Layers.Water)),
                new XAttribute("at", Text(0, level, 0)), new XAttribute("materials", "Coder/water"));
            return water;
        }

        // The mesh goes into the archive under its own name, by which the node finds it, so the
        // parts of a scene need different names.
        XElement Surface(Mesh part)
        {
            archive.Add(part.Name, part);
            return Element("MeshRenderer", ("n", part.Name), ("mesh", $"{Folder}/{part.Name}"), ("castsShadow", 0));
        }
    }

    /// <summary>A room is a box with a lid on, which goes when its door swings open.</summary>
    IEnumerable<XElement> Rooms()
    {
        foreach (var (index, room) in map.Rooms.Index())
        {
            var node = Element("Node", ("n", $"Room{index + 1}"), ("at", Text(room.Place.X, 0, room.Place.Y)));
            node.Add(Element("boxCollider", ("size", Text(room.Size.X, 1, room.Size.Y)), ("isTrigger", 1)),
                Element("mapSubRoom", ("isSeen", room.Lid is null ? 1 : 0)));
            // A room without a lid counts as seen from the start. With one, Model is called for
            // its entry in `built`, without which the template would be missing. The lid is scaled
            // to the room's size, so its model should measure one metre each way.
            if (room.Lid is { } lid)
            {
                Model(lid, new Place(map.Files[0], 0));
                node.Add(Element("Use", ("of", PathOf(lid)), ("scale", Text(room.Size.X, 1, room.Size.Y))));
            }

            yield return node;
        }

        foreach (var (index, door) in map.Doors.Index())
        {
            Model(door.Leaf, door.Source);
            // A door belongs to the rooms that share its name. The first goes into "room" and the
            // others, if there are some, into "etcRoom", parted by semicolons.
            string[] rooms = [.. map.Rooms.Index().Where(room => room.Item.Name == door.Name).Select(room => $"../Room{room.Index + 1}")];
            var node = Place(Element("Node", ("n", $"Door{index + 1}")), door);
            node.Add(Element("boxCollider", ("size", Text(DoorWidth, 4, 0.6f)), ("isTrigger", 1)));
            node.Add(Element("mapSubRoomDoor", ("doorId", index + 1), ("rotAxis", "Y"), ("door", "Leaf"), ("room", rooms[0])));
            if (rooms.Length > 1)
                node.Element("mapSubRoomDoor")!.Add(new XAttribute("etcRoom", string.Join(';', rooms[1..])));
            // The leaf starts half a door's width, 1.5 m, to the side of the node's origin, so the
            // leaf's own origin lies at the edge of the opening.
            node.Add(Element("Use", ("n", "Leaf"), ("of", PathOf(door.Leaf)), ("at", Text(-DoorWidth / 2, 0, 0))));
            yield return node;
        }
    }

    static XElement Safe(SafeGround ground)
    {
        var node = Element("BoxCollider", ("n", "SafeGround"), ("at", Text(ground.Place.X, 0, ground.Place.Y)),
            ("size", Text(ground.Size.X, 4, ground.Size.Y)), ("isTrigger", 1));
        node.Add(new XElement("safeZone"));
        return node;
    }

    /// <summary>"Land/grass" is an object "Land" that holds another one with all the squares, and one with the things that stand there.</summary>
    IEnumerable<XElement> Rows(ThingRows rows)
    {
        var held = Things.Where(rows.Holds).ToArray();
        // Squares with a thing on them keep their turf, but nothing grows there.
        var taken = held.Select(thing => rows.CellOf(thing.Place)).ToHashSet();
        // Squares are named by column and row: with 10 to a side, i = 23 is "3,2".
        var squares = Enumerable.Range(0, rows.Count * rows.Count).Select(i => (X: i % rows.Count, Z: i / rows.Count)).Select(cell =>
            Holder($"{cell.X},{cell.Z}", taken.Contains(cell) ? Turf(rows, cell) : Turf(rows, cell).Concat(Grow(rows, cell))));
        var things = held.GroupBy(rows.SquaresUnder).Select(group => Holder(group.Key, group.Select(Use)));
        var path = rows.Name.Split('/');
        // Wraps from the inside out, hence the reversal: "A/B/c" puts "c" and "things" into B, and
        // B into A. A name without a slash gets no wrapping at all.
        return path[..^1].Reverse().Aggregate<string, XElement[]>(
            [Holder(path[^1], squares), Holder("things", things)], (inner, part) => [Holder(part, inner)]);
    }

    /// <summary>The grass of a square, a patch on each quarter that has any.</summary>
    IEnumerable<XElement> Turf(ThingRows rows, (int X, int Z) cell)
    {
        const string Name = "scenery/turf";
        const float Thin = 1.5f;
        for (var i = 0; i < 4; i++)
        {
            // The middles of the four quarters lie at 0.25 and 0.75 of the square; i % 2 picks the
            // column and i / 2 the row.
            var quarter = new Vector2(cell.X + 0.25f + i % 2 * 0.5f, cell.Z + 0.25f + i / 2 * 0.5f);
            // Taking off half the count puts the middle of the squares at the map's origin: with
            // 10 squares of 4 m, 0.25 becomes (0.25 - 5) * 4 = -19.
            var place = (quarter - new Vector2(rows.Count / 2f)) * rows.Distance;
            if (land.GrassAt(place, land.At(place)) > Thin)
                yield return Use(new(Name, Model(Name, rows.Source), Raise(place), MathF.Round(Noise.Random(place, 4) * 360), 1));
        }
    }

    /// <summary>What grows in a square where nothing stands; nothing does on bare ground.</summary>
    IEnumerable<XElement> Grow(ThingRows rows, (int X, int Z) cell)
    {
        const float Grassy = 0.4f;
        var middle = new Vector2(cell.X + 0.5f - rows.Count / 2f, cell.Z + 0.5f - rows.Count / 2f) * rows.Distance;
        // Moves the plant by up to 0.35 of a square from its middle, so that it stays inside but
        // the rows don't show. The random numbers hang on the middle, so a square keeps its plant
        // when others change.
        var place = middle + new Vector2(Noise.Random(middle, 1) - 0.5f, Noise.Random(middle, 2) - 0.5f) * rows.Distance * 0.7f;
        if (land.GrassAt(place, land.At(place)) < Grassy)
            return [];

        // The factor keeps a random number of 1 inside the array: with 4 models, 3.996 is cut to
        // 3.
        var model = rows.Models[(int)(Noise.Random(middle, 3) * rows.Models.Length * 0.999f)];
        // The size runs from 0.8 to 1.3 for random numbers from 0 to 1.
        return [Use(new PlacedModel(model, Model(model, rows.Source), Raise(place), MathF.Round(Noise.Random(middle, 4) * 360),
            0.8f + 0.5f * Noise.Random(middle, 5)))];
    }

    static XElement Holder(string name, IEnumerable<XElement> children) => new("Node", new XAttribute("n", name), children);

    XElement Use(PlacedModel thing) => UseFrom(Folder, thing);

    static XElement UseFrom(string folder, PlacedModel thing)
    {
        var node = Element("Use", ("of", PathOf(thing.Name, folder)), ("at", Text(thing.Place)), ("turn", Text(0, thing.Turn, 0)));
        // Size 1 is left unsaid, which keeps the markup short where most things aren't scaled.
        if (thing.Size != 1)
            node.Add(new XAttribute("scale", Text(new Vector3(thing.Size))));
        return node;
    }

    XElement Place(XElement node, MapMark mark)
    {
        // Changes the node it is given and hands it back. A mark without a place leaves it as it
        // is; otherwise its height counts from the land below.
        if (mark.Place is { } place)
            node.Add(new XAttribute("at", Text(Raise(place) + Vector3.UnitY * mark.Up)), new XAttribute("turn", Text(0, mark.Turn, 0)));
        return node;
    }

    string PathOf(string model) => PathOf(model, Folder);

    static string PathOf(string model, string folder) => $"{folder}/{NameOf(model)}";

    /// <summary>
    /// "scenery/turf" becomes "turf", and a name without a slash stays whole, as -1 + 1 is 0. Paths
    /// use this last part alone, so it has to differ between the models of a map.
    /// </summary>
    static string NameOf(string model) => model[(model.LastIndexOf('/') + 1)..];

    string FileOf(string model) => Path.Combine(content.Path, "models", model + ".txt");

    /// <summary>
    /// The Y of a place on the map is the Z of the scene, whose Y points up.
    /// </summary>
    Vector3 Raise(Vector2 place) => new(place.X, land.HeightAt(place), place.Y);

    BuiltModel Model(string model, Place source)
    {
        if (built.TryGetValue(model, out var known))
            return known;

        var file = FileOf(model);
        if (!File.Exists(file))
        {
            mistakes(source.File, source.Line, $"There is no model \"{model}\".");
            // A boulder takes the place of a missing model and is kept under the name asked for,
            // so the build goes on and the mistake is reported once for each name.
            file = FileOf("point/boulder");
        }

        return built[model] = content.Model(file, mistakes);
    }
}
