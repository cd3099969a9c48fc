using System.Numerics;
using Engine;
using Zell.Scene;

namespace ContentBuilder.Tests.Maps;

/// <summary>Maps of four by four chunks of 10 m, from -20 to 20, with a crate in the middle of each chunk.</summary>
public sealed class StreamingTests
{
    const string Yard = """
        ground . 6d5c50 80764f
        rim 0
        size 40 40 .
        row crate 10 -20,-15 20,-15
        row crate 10 -20,-5 20,-5
        row crate 10 -20,5 20,5
        row crate 10 -20,15 20,15

        """;

    [GameFact]
    public void Compact_chunks_follow_the_player_with_the_same_objects()
    {
        using var map = new BuiltMap(Yard + "compact 10");
        var things = map.Scene.Instantiate().Find("Things")!;
        var first = CratesAround(-5, -5);
        Assert.Equal(Block(-15, -15, 3), Places(first));
        Assert.All(first, crate => Assert.Same(map.Archive.Load<Texture>("light"), Lightmaps.Current.All[crate.LightmapIndex]));

        var second = CratesAround(5, -5);
        Assert.Equal(Block(-5, -15, 3), Places(second));
        Assert.Equal(first.ToHashSet(), second.ToHashSet());

        // Places before the loader count as their mirror images.
        Assert.Equal(Block(-15, -15, 3), Places(CratesAround(-35, -35)));
        Assert.Null(CompactMapLoader.playerCenter);

        MeshRenderer[] CratesAround(float x, float z)
        {
            CompactMapLoader.playerCenter = new Vector3(x, 0, z);
            map.Test.Frames(10);
            return [.. things.GetAllBelow<MeshRenderer>().Where(crate => crate.IsRunning)];
        }
    }

    [GameFact]
    public void Seamless_chunks_come_and_go_with_their_archives_and_lightmap_slots()
    {
        using var map = new BuiltMap(Yard + "seamless 10");
        var scene = map.Scene.Instantiate();
        Assert.Contains(1, LoadingSceneComponent.SetWaitJob);
        map.Test.Await(() => LoadingSceneComponent.SetWaitJob.Count == 0, "the common archive");

        // There and back while the archives load: nothing comes twice, and nothing that is no longer wanted.
        foreach (var x in (float[])[-99, 15, -99])
        {
            SeamlessMapLoader.playerCenter = new Vector3(x, 0, -15);
            map.Test.Frames();
        }

        AwaitCrates(map, Block(-15, -15, 2));
        SeamlessMapLoader.playerCenter = new Vector3(15, 0, 15);
        AwaitCrates(map, Block(5, 5, 2));
        Assert.Equal(4, Crates().Select(crate => Lightmaps.Current.All[crate.LightmapIndex]).Distinct().Count(light => light.Exists()));
        Assert.Equal(6, map.Test.World.Get<AssetLibrary>().Open.Count);

        scene.DestroyNow();
        map.Test.Frames();
        Assert.Empty(Crates());
        Assert.Single(map.Test.World.Get<AssetLibrary>().Open);
    }

    [GameFact]
    public void Archives_that_do_not_open_hold_nothing_up_and_are_asked_for_again()
    {
        using var map = new BuiltMap(Yard + "seamless 10");
        var common = Path.Combine(map.Built, "scene~yard_common");
        var chunk = Path.Combine(map.Built, "scene~yard_65537");
        File.Move(common, common + ".away");
        var scene = map.Scene.Instantiate();
        map.Test.Await(() => LoadingSceneComponent.SetWaitJob.Count == 0, "the end of the wait");
        map.Test.Expect("can't be opened");
        scene.DestroyNow();

        File.Move(common + ".away", common);
        File.Move(chunk, chunk + ".away");
        map.Scene.Instantiate();
        SeamlessMapLoader.playerCenter = new Vector3(-15, 0, -15);
        AwaitCrates(map, Block(-15, -15, 2)[1..]);
        map.Test.Expect("can't be opened");

        File.Move(chunk + ".away", chunk);
        SeamlessMapLoader.playerCenter = new Vector3(-15, 0, -15);
        AwaitCrates(map, Block(-15, -15, 2));
    }

    [GameFact]
    public void A_chunk_that_finds_no_lightmap_slot_is_undone()
    {
        using var map = new BuiltMap(Yard + "seamless 10");
        Lightmaps.Current.All = new Texture?[SeamlessMapLoader.MaxLightmapCnt - 3];
        map.Scene.Instantiate();
        SeamlessMapLoader.playerCenter = new Vector3(-15, 0, -15);
        map.Test.Await(() => map.Test.Entries.Any(entry => entry.Level == LogLevel.Error), "the fourth chunk");
        map.Test.Expect("已无光照贴图槽可用");
        map.Test.Frames();

        Assert.Equal([29, 30, 31], Crates().Select(crate => crate.LightmapIndex).Order());
        Assert.Equal(5, map.Test.World.Get<AssetLibrary>().Open.Count);
    }

    static void AwaitCrates(BuiltMap map, Vector3[] places) => map.Test.Await(() => Places(Crates()).SequenceEqual(places), "the chunks");

    static MeshRenderer[] Crates() =>
        [.. World.Current.Get<RenderList>().Renderers.OfType<MeshRenderer>().Where(renderer => renderer.Mesh?.Name == "crate")];

    static Vector3[] Places(MeshRenderer[] crates) =>
        [.. crates.Select(crate => Vector3.Round(crate.Transform.Position)).OrderBy(place => (place.X, place.Z))];

    static Vector3[] Block(float x, float z, int count) =>
        [.. Enumerable.Range(0, count * count).Select(i => new Vector3(x + i / count * 10, 0, z + i % count * 10))];
}
