/*
 * Checks that assets written by ArchiveWriter come back through AssetArchive, at once or in the
 * background, and that references, unloading and damaged files are handled. Most tests write an
 * archive into a temporary folder, open it inside a TestWorld and compare what is loaded with what
 * was added. WriteSample makes the shared archive, with several kinds of asset in it. Its content
 * is tied to the expectations of several tests, including a digest of the whole file.
 */
using System.Numerics;
using System.Security.Cryptography;
using Engine;

namespace Engine.Tests.Assets;

public sealed class ArchiveTests : IDisposable
{
    /// <summary>
    /// The test class is created anew for each test case, so cases don't see each other's files.
    /// Dispose runs after the test's own world is gone and removes the folder with its content.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [GameFact]
    public void Assets_come_back_as_they_were_whatever_the_case_of_their_names()
    {
        using var world = new TestWorld();
        var archive = AssetArchive.Open(WriteSample())!;

        // Case is ignored but the space at the end belongs to the name. A second load, even as the
        // base type Asset, gives the same object.
        var mesh = archive.Load<Mesh>("BODY ")!;
        Assert.Equal("Body ", mesh.Name);
        Assert.Equal((3, 1, "hips"), (mesh.Vertices.Length, mesh.Simple!.Vertices.Length, mesh.Bones[0]));
        Assert.Equal(new Vector3(1, 2, 3), mesh.Vertices[2].Position);
        Assert.Same(mesh, archive.Load<Asset>("body "));

        var sheet = archive.Load<SpriteSheet>("sheet")!;
        Assert.Equal((1, 0, 1, 2), (sheet.Find("key")!.X, sheet.Find("key")!.Y, sheet.Find("key")!.Width, sheet.Find("key")!.Height));

        var clip = archive.Load<AnimationClip>("walk")!;
        Assert.Equal((2, 1.5f, true), (clip.FrameCount, clip.Length, clip.Loops));
        Assert.Equal(0.5f, archive.Load<SoundClip>("shot")!.Length);
        Assert.Equal("Grüße", archive.Load<TextAsset>("note")!.Text);
        // A material is also called "skin", so this shows that the type picks among equal names.
        // The textures come in the order in which they were added.
        Assert.Equal(["skin", "grass"], archive.LoadAll<Texture>().Select(texture => texture.Name));
        Assert.Null(archive.Load<Mesh>("note"));
    }

    /// <summary>
    /// The cases cover the whole sheet, some rows in its middle (60 to 69) and the rows up to its
    /// last one (128 to 149). Random pixels make a shifted row or column show up, and the fixed
    /// seed keeps them the same in each run.
    /// </summary>
    [GameTheory]
    [InlineData(0, 150)]
    [InlineData(60, 10)]
    [InlineData(128, 22)]
    public void A_picture_is_cut_out_of_a_packed_sheet_as_out_of_a_plain_one(int y, int height)
    {
        using var world = new TestWorld();
        var pixels = new byte[5 * 150 * Texture.PixelSize];
        new Random(1).NextBytes(pixels);
        var plain = new SpriteImage(new Texture(5, 150, pixels), 1, y, 3, height);
        var writer = new ArchiveWriter();
        var path = Path.Combine(folder, "sheets");
        writer.Add("sheet", new SpriteSheet(plain.Texture, [plain]));
        writer.Save(path);

        var packed = AssetArchive.Open(path)!.Load<SpriteSheet>("sheet")!.Images[0];

        // A row is 5 pixels of 4 bytes, so 20. The picture starts at x = 1 and is 3 wide, which
        // makes bytes 4 to 15 of each row.
        var expected = pixels.Chunk(20).Skip(y).Take(height).SelectMany(row => row[4..16]).ToArray();
        Assert.Equal(expected, plain.CutOut().Pixels);
        Assert.Equal(expected, packed.CutOut().Pixels);
    }

    /// <summary>Content that was built before a change of the form is not built anew by itself.</summary>
    [GameFact]
    public void A_new_form_of_files_has_a_new_number()
    {
        using var world = new TestWorld();
        var digest = Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(WriteSample())));
        Assert.Equal((0x34415644, "ce8d9a3694a7f66914467c38986fdb23"), (ArchiveWriter.Format, digest));
    }

    [GameFact]
    public void An_asset_finds_what_it_refers_to_in_other_archives_and_among_the_built_in_ones()
    {
        using var world = new TestWorld();
        var common = new ArchiveWriter();
        common.Add("bark", SampleTexture());
        common.Save(Path.Combine(folder, "trees~common"));
        var packaged = new ArchiveWriter();
        packaged.Add("Coder/Noise", SampleTexture());
        packaged.Save(Path.Combine(folder, "packaged"));
        var material = new Material("Lit") { Color = Color.Black };
        // These textures have no pixels and serve as names to be looked up. "Trees/Common/Bark"
        // leads to "bark" in the archive "trees/common". "Coder/Noise" has no archive of its own,
        // as Source gives null for "coder", and is found under its full name among the built-in
        // assets. The third is found nowhere, which leaves a message.
        material.Set("_MainTex", new Texture(1, 1, null) { Name = "Trees/Common/Bark" });
        material.Set("_Noise", new Texture(1, 1, null) { Name = "Coder/Noise" });
        material.Set("_Lost", new Texture(1, 1, null) { Name = "nowhere/at all" });
        var trees = new ArchiveWriter();
        trees.Add("oak_light", material);
        trees.Save(Path.Combine(folder, "trees~oak"));
        var library = world.World.Get<AssetLibrary>();
        library.Source = path => path is "nowhere" or "coder" ? null : AssetArchive.Open(Path.Combine(folder, path.Replace('/', '~')));
        world.World.Get<BuiltIn>().Archive = AssetArchive.Open(Path.Combine(folder, "packaged"));

        var oak = library.Find<Material>("trees/oak/oak_light")!;
        Assert.Equal("bark", oak.GetTexture("_MainTex")!.Name);
        Assert.Same(BuiltIn.Load<Texture>("Coder/Noise"), oak.GetTexture("_Noise"));
        // The oak archive is opened by the search, and the common one after it, because the
        // material refers to it.
        Assert.Equal(["packaged", "trees~oak", "trees~common"], library.Open.Select(archive => archive.FileName));
        world.Expect("nowhere/at all");
    }

    /// <summary>
    /// Runs once with background work done within frames and once without. In both cases the
    /// opening must not be finished when OpenAsync returns, and Await lets the world go on until it
    /// is.
    /// </summary>
    [GameTheory]
    [InlineData(true)]
    [InlineData(false)]
    public void Workers_load_while_frames_run_and_unloading_takes_everything_along(bool runsInFrame)
    {
        using var world = new TestWorld();
        world.World.Get<Background>().RunsInFrame = runsInFrame;
        var opening = AssetArchive.OpenAsync(WriteSample());
        Assert.False(opening.IsDone);
        world.Await(() => opening.IsDone, "the archive");
        var archive = opening.Result!;
        var first = archive.LoadAsync<Mesh>("body ");
        // Asked for again before the first request is awaited, the mesh must still be made a
        // single time.
        var second = archive.LoadAsync<Mesh>("body ");
        var none = archive.LoadAsync<Mesh>("head");
        world.Await(() => first.IsDone && second.IsDone && none.IsDone, "the meshes");
        Assert.Same(first.Result, second.Result);
        Assert.True(first.Result.Exists());
        Assert.Null(none.Result);

        // This request is still open when the archive is unloaded. It must finish all the same,
        // with null, or whoever waits for it would wait forever.
        var late = archive.LoadAsync<Texture>("skin");
        archive.Unload();
        Assert.True(first.Result.Missing());
        world.Await(() => late.IsDone, "the late texture");
        Assert.Null(late.Result);
        Assert.Null(archive.Load<Texture>("grass"));
        Assert.Empty(world.World.Get<AssetLibrary>().Open);
    }

    /// <summary>
    /// Each round damages a fresh copy of the good file in three places, in even rounds within the
    /// first 400 bytes and in odd ones anywhere. Every third round also cuts the file at a random
    /// length, which may be 0. Opening may give null, hence the "?.". The seed is fixed, so the
    /// rounds that lead to the two expected messages are the same in each run.
    /// </summary>
    [GameFact]
    public void A_damaged_file_gives_errors_and_nothing_worse()
    {
        using var world = new TestWorld();
        var good = File.ReadAllBytes(WriteSample());
        var path = Path.Combine(folder, "bad");
        var random = new RandomSource(3);
        for (var round = 0; round < 600; round++)
        {
            var bad = good.ToArray();
            for (var i = 0; i < 3; i++)
                bad[random.Range(0, round % 2 == 0 ? 400 : bad.Length)] = (byte)random.Range(0, 256);
            File.WriteAllBytes(path, round % 3 == 0 ? bad[..random.Range(0, bad.Length)] : bad);
            var before = GC.GetAllocatedBytesForCurrentThread();
            var archive = AssetArchive.Open(path);
            archive?.LoadAll<Asset>();
            archive?.Unload();
            // Bounds the memory used in a round, so that a damaged count or length can't lead to a
            // huge allocation.
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 2_000_000);
        }

        Assert.Contains(world.Entries, entry => entry.Text.Contains("can't be opened"));
        Assert.Contains(world.Entries, entry => entry.Text.Contains("is damaged"));
        world.Forget();
    }

    static Texture SampleTexture() => new(2, 2, [.. Enumerable.Range(0, 16).Select(value => (byte)value)]);

    /// <summary>
    /// The length of 0.5 expected of "shot" follows from these bytes, so the two belong together.
    /// </summary>
    static byte[] SampleSound() =>
    [
        .. "RIFF"u8, 0, 0, 0, 0, .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 1, 0, 8, 0, 0, 0, 16, 0, 0, 0, 2, 0, 16, 0,
        .. "data"u8, 8, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 8,
    ];

    /// <summary>
    /// Names, order and values matter here: tests look for the space in "Body ", the two assets
    /// called "skin" and the order of the textures, and the digest depends on all of it.
    /// </summary>
    string WriteSample()
    {
        var corner = new Vertex(new Vector3(1, 2, 3), Vector3.UnitY, 1, 2);
        var writer = new ArchiveWriter();
        writer.Add("Body ", new Mesh([corner, corner, corner], ["hips"]) { Simple = new Mesh([corner]) });
        writer.Add("human", new Skeleton(["hips", "chest"], [-1, 0], [Vector3.UnitY, Vector3.UnitY * 2]));
        writer.Add("walk", new AnimationClip(["hips"], [default, default], 1.5f, true));
        writer.Add("skin", SampleTexture());
        writer.Add("grass", SampleTexture());
        writer.Add("sheet", new SpriteSheet(
            SampleTexture(), [new SpriteImage(SampleTexture(), 1, 0, 1, 2) { Name = "key", Border = new SpriteBorder(1), Density = 2 }]));
        writer.Add("skin", new Material("Lit") { Color = Color.Black });
        writer.Add("shot", SoundClip.Read(SampleSound()));
        writer.Add("note", new TextAsset("Grüße"));
        var path = Path.Combine(folder, "sample");
        writer.Save(path);
        return path;
    }
}
