/*
 * Writes what the game loads piece by piece: small details of the ground, sown by chance, and the
 * map's things sorted into square chunks. Things go one of two ways: Compact keeps them in the
 * scene's own archive as lists of numbers, while a seamless map gets just a loader element there,
 * and MakeChunkArchives writes an archive of shared meshes and one for each chunk. Both ways rest
 * on ChunkOf, ChunkCounts and Lightmap, so that the numbers of the chunks and their light agree.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using ContentBuilder.Archives;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>What the game brings in only near the player: details of the ground, and things in chunks.</summary>
partial class SceneBuilder
{
    const float DetailCell = 6;

    /// <summary>From the camera, which stands behind the player, to beyond the upper edge of its picture.</summary>
    const float DetailRange = 26;

    /// <summary>Details with less of the sky take their darker twin.</summary>
    const float Shaded = 0.85f;

    /// <summary>Larger things would appear before the player's eyes, so they stay out of the chunks.</summary>
    const float Oversize = 4;

    const float LightmapTexel = 1;

    /// <summary>
    /// This rounds up, so a strip left over at the far edge gets a chunk of its own: a map 100 m
    /// wide with chunks of 30 m has 4 columns.
    /// </summary>
    Vector2 ChunkCounts => Vector2.Round(map.Reach * 2 / map.ChunkSize, MidpointRounding.ToPositiveInfinity);

    string Prefix => $"{Folder}_";

    string CommonArchive => $"{Prefix}common";

    /// <summary>
    /// Chunks count from 1, as in ChunkOf, and FillChunk takes the 1 off again to find the corner.
    /// </summary>
    IEnumerable<(int X, int Z)> ChunkPlaces =>
        from x in Enumerable.Range(1, (int)ChunkCounts.X)
        from z in Enumerable.Range(1, (int)ChunkCounts.Y)
        select (x, z);

    /// <summary>Sows the details in drifts, and adds the templates of their darker twins.</summary>
    XElement? Details(ArchiveWriter archive)
    {
        if (map.Details.Count == 0)
            return null;

        // Several details can share a model, whose twins must be written once. The order of this
        // list matters: the first number of a sown row is an index into it, and both prototype
        // lists below follow it.
        var models = map.Details.DistinctBy(detail => detail.Model).ToList();
        foreach (var detail in models)
        {
            var root = Model(detail.Model, detail.Source).Template.Root;
            foreach (var (suffix, tint) in new[] { ("sun", "ffffff"), ("shade", "b4bcc8") })
            {
                var path = $"{PathOf(detail.Model)}_{suffix}";
                var twin = TreeMarkup.Element(path, root, asset => TreeMarkup.PathIn(Folder, asset));
                twin.SetAttributeValue("layer", Layers.Name(Layers.Ground));
                twin.Element("meshRenderer")?.SetAttributeValue("tint", tint);
                AddTemplate(archive, AssetLibrary.Split(path).Name, path, [twin]);
            }
        }

        var size = map.Reach * 2;
        var cells = Vector2.Round(map.Reach * 2 / DetailCell);
        // The seed differs for each detail, 70, 77, 84 and so on, so that two details with the
        // same model don't fall on the same spots.
        var rows = map.Details.SelectMany((detail, seed) =>
            Sow(detail, models.FindIndex(model => model.Model == detail.Model), seed * 7 + 70));
        return Element(
            "ZellTerrainDetails",
            ("n", "Details"),
            ("at", Text(-map.Reach.X, 0, -map.Reach.Y)),
            ("activeRange", DetailRange),
            ("prototypeList", string.Join(';', models.Select(detail => $"{PathOf(detail.Model)}_sun"))),
            ("shadowPrototypeList", string.Join(';', models.Select(detail => $"{PathOf(detail.Model)}_shade"))),
            ("mDetailData", string.Join('|', rows.Prepend(Text(models.Count, size.X, size.Y, cells.X, cells.Y)))));
    }

    IEnumerable<string> Sow(MapDetail detail, int prototype, int seed)
    {
        const float Drift = 5, Thickest = 3;
        // Reach is half the map, so X * Y * 4 is its area. Three times as many tries as wanted
        // make up for those that the drifts reject: a reach of 50 by 50 with 0.1 to the square
        // metre gives 3000 tries.
        var tries = (int)(map.Reach.X * map.Reach.Y * 4 * detail.Many * Thickest);
        for (var i = 0; i < tries; i++)
        {
            var key = new Vector2(i, seed);
            // With 1.999 instead of 2, even a random number of 1 stays inside the far edge.
            var offset = new Vector2(Noise.Random(key, 1), Noise.Random(key, 2)) * map.Reach * 1.999f;
            var place = offset - map.Reach;
            if (Land.Noise(place, Drift, seed) < 0.57f || !detail.Grounds.Contains(land.At(place).Letter) || map.IsOnRoad(place, 0.2f)
                || IsIndoors(place))
                continue;

            var height = land.HeightAt(place);
            var size = float.Lerp(detail.Sizes.X, detail.Sizes.Y, Noise.Random(key, 3));
            // Places count from the map's low corner, where the element stands, and not from its
            // middle. The last number is 1 for the darker twin.
            yield return Text(
                prototype, offset.X, height, offset.Y, (int)(Noise.Random(key, 4) * 360), size, size, Shade.At(place) < Shaded ? 1 : 0);
        }
    }

    /// <summary>Lists of places for the things, one seed for each model, and a lightmap that darkens what stands close to others.</summary>
    XElement[] Compact(PlacedModel[] things, ArchiveWriter archive)
    {
        archive.Add("light", Lightmap(-map.Reach, map.Reach * 2));
        var isLarge = things.ToLookup(thing => thing.Model.Meshes.Any(mesh => mesh.Bounds.Extents.Length() * thing.Size > Oversize));
        // A row names its model by its place in this list, so the holder below must keep the same
        // order.
        var seeds = isLarge[false].Select(thing => thing.Name).Distinct().ToList();
        var chunks = isLarge[false].GroupBy(ChunkOf)
            .Select(chunk => string.Join('|', chunk.Select(Row).Prepend(Text(chunk.Key.X, chunk.Key.Z))));
        var loader = Chunked("ZellCompactMapExporter", ("n", "Things"), ("chunks", string.Join(';', chunks)));
        var holder = Holder("mesh_inst_root", seeds.Select(model => Element("Use", ("of", PathOf(model)))));
        holder.Add(new XAttribute("off", 1));
        loader.Add(new XElement("compactMapLoader"), holder);
        return [Element("BakedLight", ("n", "Light"), ("maps", $"{Folder}/light")),
            loader, Holder("mesh_oversize", isLarge[true].Select(Use))];

        string Row(PlacedModel thing)
        {
            // Where the thing stands on the lightmap, from 0 to 1 across the whole map, as one
            // lightmap covers all chunks here.
            var texel = (thing.Flat + map.Reach) / (map.Reach * 2);
            return Text(
                seeds.IndexOf(thing.Name), thing.Place.X, thing.Place.Y, thing.Place.Z, thing.Turn, thing.Size, 0, texel.X, texel.Y);
        }
    }

    XElement Seamless() => Chunked("SeamlessMapLoader", ("n", "Things"), ("aBPrefix", ArchiveStore.FileName(Prefix)), ("hasCommonAB", 1));

    XElement Chunked(string kind, params (string, object)[] values) => Element(
        kind,
        [.. values, ("at", Text(-map.Reach.X, 0, -map.Reach.Y)), ("chunkSize", map.ChunkSize),
            ("horizonCount", ChunkCounts.X), ("verticalCount", ChunkCounts.Y)]);

    /// <summary>One archive with the meshes, and one for each chunk with its things and its lightmap.</summary>
    void MakeChunkArchives(ArchiveStore store)
    {
        string[] sources = [.. map.Sources];
        // Reading Things places them and so fills the table of built models, which AddMeshes goes
        // through. Without things there is nothing to add.
        store.Make(CommonArchive, sources, archive => Things.Length > 0 ? AddMeshes(archive) : []);
        foreach (var chunk in ChunkPlaces)
            store.Make(Prefix + IdOf(chunk), sources, archive => FillChunk(archive, chunk, IdOf(chunk)));
    }

    /// <summary>
    /// X goes into the upper bits and Z into the lower 16: chunk (2, 3) becomes 131075. The numbers
    /// stay distinct as long as Z is below 65536.
    /// </summary>
    static string IdOf((int X, int Z) chunk) => (chunk.X << 16 | chunk.Z).ToString(CultureInfo.InvariantCulture);

    IEnumerable<string> FillChunk(ArchiveWriter archive, (int X, int Z) chunk, string id)
    {
        var folder = Prefix + id;
        var corner = new Vector2(chunk.X - 1, chunk.Z - 1) * map.ChunkSize - map.Reach;
        var things = Things.Where(thing => ChunkOf(thing) == chunk).ToArray();
        archive.Add("light", Lightmap(corner, new Vector2(map.ChunkSize)));
        var root = Element("ZellSeamlessMapChunk", ("path", $"{folder}/{id}"), ("chunkID", id), ("m_Lightmaps", $"{folder}/light"));
        foreach (var thing in things)
        {
            var node = UseFrom(folder, thing);
            // Unlike in Compact, this runs from 0 to 1 across the chunk, which has its own
            // lightmap.
            var texel = (thing.Flat - corner) / map.ChunkSize;
            if (thing.Model.Template.Root.Get<MeshRenderer>() is not null)
                node.Add(Element("meshRenderer", ("lightmapIndex", 0), ("lightmapScaleOffset", Text(0, 0, texel.X, texel.Y))));
            root.Add(node);
        }

        // The chunk holds the templates of its own things, but their meshes are looked up in the
        // common archive.
        AddTemplate(
            archive, id, $"{folder}/{id}", [.. Templates(things.Select(thing => thing.Name).Distinct(), folder, $"{Prefix}common"), root]);
        return things.SelectMany(thing => thing.Model.Files);
    }

    (int X, int Z) ChunkOf(PlacedModel thing)
    {
        // With a reach of 50 and chunks of 25 m, x = -10 gives 40 / 25 = 1.6, cut to 1, and so
        // chunk 2. A thing right on the far edge would get chunk 5 and is clamped to 4.
        var index = Vector2.Clamp(Vector2.Truncate((thing.Flat + map.Reach) / map.ChunkSize) + Vector2.One, Vector2.One, ChunkCounts);
        return ((int)index.X, (int)index.Y);
    }

    /// <summary>Rows from the south. A thing's own shade, which is half the sky, doesn't count.</summary>
    Texture Lightmap(Vector2 corner, Vector2 size)
    {
        int width = (int)MathF.Ceiling(size.X / LightmapTexel), height = (int)MathF.Ceiling(size.Y / LightmapTexel);
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < width * height; i++)
        {
            // Samples the middle of each texel; i / width is a whole-number division that gives
            // the row.
            var open = Shade.At(corner + new Vector2((i % width + 0.5f) / width, (i / width + 0.5f) / height) * size);
            // Half the sky already gives full light, 0.72 + 0.5 * 0.56 = 1, and none of it leaves
            // 0.72. The root keeps blue higher, about 0.85 then, so that shade looks cool.
            var light = MathF.Min(0.72f + open * 0.56f, 1);
            BitConverter.TryWriteBytes(pixels.AsSpan(i * 4), new Color(light, light, MathF.Sqrt(light)).ToBytes());
        }

        return new Texture(width, height, pixels);
    }
}
