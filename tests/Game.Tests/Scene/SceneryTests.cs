/*
 * Looks at the outdoor scenery: terrain details around a viewer, mirrored and portal views,
 * swaying trees, merged meshes and replaced objects. The helpers build a meadow, a surface or a
 * camera, and the tests then move the view centre, announce a camera or run frames. For water and
 * portals nothing is really painted; a Drawer put into RenderState notes the camera that would
 * draw, and its place and projection are checked. Expected places are worked out by hand from the
 * numbers the helpers use.
 */
using System.Numerics;
using Engine;
using Zell.Scene;

namespace Game.Tests.Scene;

public sealed class SceneryTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [GameFact]
    public void Details_fill_the_whole_window_from_the_first_step_and_after_a_slanting_move()
    {
        var details = Meadow(most: 2048);
        // The viewer's cell is the position divided by 8 and the window reaches two cells to each
        // side: 33 gives cell 4 and so 2 to 6, while 1 gives cell 0, where the window is cut off
        // at the edge.
        Assert.Equal(Cells(0, 2), Shown(details, new Vector3(1, 0, 1)));
        Assert.Equal(Cells(2, 6), Shown(details, new Vector3(33, 0, 33)));
        Assert.Equal(Cells(3, 7), Shown(details, new Vector3(41, 0, 41)));
        // Twenty-five is one full window, so tufts that fell out of it were moved to new cells
        // instead of being joined by new ones.
        Assert.Equal(25, details.Object.ChildCount);
        Assert.Empty(Shown(details, new Vector3(float.PositiveInfinity)));
        // The key is x times 2 to the 32nd plus z with its sign, so (1, -1) is one less than 2 to
        // the 32nd.
        Assert.Equal((1L << 32) - 1, ZellTerrainDetails.GetKey(1, -1));
    }

    [GameFact]
    public void No_more_details_are_made_than_allowed_and_those_are_used_again()
    {
        var details = Meadow(most: 10);
        Assert.Equal(10, Shown(details, new Vector3(33, 0, 33)).Length);
        // From -99 no cell is in reach, which puts the ten tufts back; near the origin nine of
        // them are used again.
        Assert.Equal(Cells(0, 2), Shown(details, new Vector3(-99)).Concat(Shown(details, Vector3.One)));
        Assert.Equal(10, details.Object.ChildCount);
    }

    [GameFact]
    public void The_viewer_walks_on_the_ground_with_the_camera_behind()
    {
        // The box is 2 high around the origin, so its top, the ground to walk on, is at 1.
        new SceneObject("Ground").Add<BoxCollider>().Size = new Vector3(100, 2, 100);
        var viewer = new SceneObject("Viewer").Add<TerrainViewDummy>();
        viewer.mainCam = new SceneObject("Camera").Add<Camera>();
        Input.Current.KeyDown(Key.W);
        Input.Current.KeyDown(Key.D);
        test.Frames(10, 0.1f);

        // One second at 6 m a second; two keys at once must not make the viewer faster, so the way
        // is divided by the root of 2 on each axis.
        AssertNear(new Vector3(6 / MathF.Sqrt(2), 1, 6 / MathF.Sqrt(2)), viewer.Transform.Position);
        // The camera looks at a point 2 m above the viewer from 8 m behind that point.
        AssertNear(viewer.Transform.Position + new Vector3(0, 2, 0), viewer.mainCam.Transform.ToWorld(new Vector3(0, 0, 8)));
    }

    [GameFact]
    public void Water_is_drawn_from_below_its_surface_for_each_camera_but_not_on_the_lowest_quality()
    {
        var surface = Surface<ZellFoamWater>();
        var viewer = Viewer();
        List<(Camera Camera, Vector3 Place, Vector3 Ahead, bool IsInverted)> drawn = [];
        RenderState.Current.Drawer = camera =>
            drawn.Add((camera, camera.Transform.Position, camera.Transform.Forward, RenderState.Current.InvertsCulling));
        surface.Announce(viewer);
        // Another viewer needs a mirror camera of its own, while the repeated first one must get
        // its old one back: three drawings, two cameras.
        surface.Announce(Viewer());
        surface.Announce(viewer);

        var (mirror, place, ahead, isInverted) = drawn[0];
        // Mirroring turns the triangles round, so culling is inverted during the drawing and must
        // be back to normal afterwards.
        Assert.Equal((2, true, false), (drawn.DistinctBy(one => one.Camera).Count(), isInverted, RenderState.Current.InvertsCulling));
        // The viewer at 10 is mirrored at a plane 0.07 above the water: 0.14 - 10 = -9.86. Its
        // view 30 degrees down becomes one 30 degrees up, hence 0.5 below.
        AssertNear(new Vector3(0, -9.86f, 0), place);
        Assert.Equal(0.5f, ahead.Y, 0.001f);
        // Water is left out of the mask, so that the surface does not appear in its own
        // reflection.
        Assert.False(Layers.Has(mirror.Mask, Layers.Water));
        Assert.Same(mirror.Target, surface.Materials[0].GetTexture("_ReflectionTex"));
        // What stands above the water shows where its image would be, and what lies below it is cut off.
        Assert.Equal(viewer.ToViewport(new Vector3(2, -0.86f, 15)).Y, mirror.ToViewport(new Vector3(2, 1, 15)).Y, 0.001f);
        Assert.Equal(
            (true, false), (mirror.Sees(new Bounds(new(0, 1, 15), new(0.1f))), mirror.Sees(new Bounds(new(0, -1, 15), new(0.1f)))));

        // On level 0 announcing the camera must neither draw a fourth time nor leave a keyword
        // set.
        Quality.Current.Level = 0;
        surface.Announce(viewer);
        Assert.Equal(3, drawn.Count);
        Assert.Empty(RenderState.Current.Keywords);

        surface.Object.SetActive(false);
        // The mirror cameras are gone one frame after the surface is switched off, so they do not
        // pile up in the scene.
        test.Frames();
        Assert.All(drawn, one => Assert.True(one.Camera.Missing()));
    }

    [GameFact]
    public void A_portal_shows_its_layers_from_where_the_main_camera_stands()
    {
        var surface = Surface<PortalCam>();
        var viewer = Viewer();
        surface.Object.Get<PortalCam>()!.reflectLayers = 1 << Layers.Beyond;
        Camera? drawn = null;
        RenderState.Current.Drawer = camera => drawn = camera;
        surface.Announce(viewer);

        Assert.Equal((1 << Layers.Beyond, CameraClear.Color, 256), (drawn!.Mask, drawn.Clear, drawn.Target!.Width));
        // A point beyond has to fall on the same spot of the picture for both cameras, or the
        // portal would not fit what surrounds it.
        AssertNear(viewer.ToViewport(new Vector3(3, 1, 12)), drawn.ToViewport(new Vector3(3, 1, 12)));
        Assert.Same(drawn.Target, surface.Materials[0].GetTexture("_PortalTex"));
    }

    [GameFact]
    public void A_tree_sways_while_it_is_seen_and_in_finer_steps_from_near()
    {
        var item = new SceneObject("Tree");
        var crown = item.Add<MeshRenderer>();
        item.Add<LodGroup>();
        var tree = item.Add<Script_Tree>();
        Assert.Equal(0, Steps(detail: null));
        Assert.InRange(Steps(detail: 2), 8, 10);
        Assert.InRange(Steps(detail: 0), 25, 40);
        Assert.InRange(MathF.Abs(tree.currentTreeRotation), 0.0001f, 3);
        // Asked once more after the tree has swayed, to show that it stops when nobody sees it.
        Assert.Equal(0, Steps(detail: null));

        // How often the tree moves in the fourth second.
        int Steps(int? detail)
        {
            // Holds distinct rotations, so frames in which the tree stays as it is add nothing.
            // The 190 frames before 0 let it settle into the new detail and are not counted.
            HashSet<Quaternion> turns = [];
            for (var frame = -190; frame <= 60; frame++)
            {
                // Marks the crown as seen in the frame that is about to run; -9 lies far enough
                // back to count as unseen.
                crown.LastSeen = detail is null ? -9 : Time.Frame + 1;
                crown.SeenDetail = detail ?? 0;
                test.Frames();
                if (frame >= 0)
                    turns.Add(item.Transform.LocalRotation);
            }

            // The first rotation is where the counting starts and not a move.
            return turns.Count - 1;
        }
    }

    [GameFact]
    public void Skinned_meshes_are_merged_with_their_bones_in_a_row()
    {
        var body = new SceneObject("Body");
        foreach (var (bones, x) in new[] { (20, 0), (15, 2) })
        {
            var part = new SceneObject("Part", body).Add<SkinnedRenderer>();
            part.Transform.LocalPosition = new Vector3(x, 0, 0);
            // The vertex hangs on bone 14, the last of the fifteen in the second part, so a wrong
            // offset would show after merging.
            part.Mesh = new Mesh(
                [new Vertex(default, Vector3.UnitY, 0, 14)], [.. Enumerable.Range(0, bones).Select(bone => $"bone{bone}")]);
            part.Materials = [new Material("Standard") { Name = $"of{bones}" }];
        }

        body.Add<SkinMeshCombine>().Combine();
        var merged = Assert.Single(body.GetAllBelow<SkinnedRenderer>());
        Assert.Equal((35, "of20"), (merged.Mesh!.Bones.Length, Assert.Single(merged.Materials).Name));
        // The second part's bones follow the twenty of the first, which turns bone 14 into 34, and
        // its vertex keeps the part's shift of 2. Bones of the same name are not joined, hence 35.
        Assert.Equal([(14, 0f), (34, 2f)], merged.Mesh.Vertices.Select(corner => (corner.Bone, corner.Position.X)));
    }

    [GameFact]
    public void The_first_pattern_that_a_name_holds_replaces_it()
    {
        var replacer = new SceneObject("Replacer").Add<SceneObjReplacer>();
        replacer.replaceList.AddRange([new() { src = "oak" }, new() { src = "pine" }, new() { src = "old" }]);
        // The name holds both "pine" and "old"; the order of the list decides, not the order
        // within the name.
        Assert.Equal("pine", replacer.GetTemplate(new SceneObject("old pine").Transform)?.src);
        Assert.Null(replacer.GetTemplate(new SceneObject("birch").Transform));
    }

    static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} is not {expected}");

    static Renderer Surface<T>() where T : SurfaceView, new()
    {
        var surface = new SceneObject("Surface").Add<MeshRenderer>();
        surface.Materials = [new Material("Water")];
        // The view is added after the material is set, so that it finds one to give its texture
        // to.
        surface.Object.Add<T>();
        return surface;
    }

    static Camera Viewer()
    {
        var item = new SceneObject("Camera") { Tag = "MainCamera" };
        item.Transform.Position = new Vector3(0, 10, 0);
        item.Transform.Angles = new Vector3(30, 0, 0);
        return item.Add<Camera>();
    }

    /// <summary>Eight by eight cells of 8 m with one tuft each, of which five by five are shown.</summary>
    static ZellTerrainDetails Meadow(int most)
    {
        // Puts a tuft in the middle of its cell: cell 3 gets 3 * 8 + 4 = 28.
        var tufts = Cells(0, 7).Select(cell => $"|0,{cell.X * 8 + 4},0,{cell.Z * 8 + 4},0,1,1,0");
        Assert.True(ZellTerrainDetails.DetailInfo.TryParse("1,64,64,8,8" + string.Concat(tufts), out var data));
        // The component is filled on a detached object and only then instantiated, so the copy in
        // the world starts with its data complete.
        var template = SceneObject.Detached("Meadow");
        var details = template.Add<ZellTerrainDetails>();
        details.mDetailData = data;
        details.ActiveRange = 5;
        details.maxInstanceCount = most;
        details.prototypeList = [new Template(SceneObject.Detached("Tuft"))];
        return new Template(template).Instantiate().Get<ZellTerrainDetails>()!;
    }

    /// <summary>
    /// Both ends are included, and x changes slowest, which is the order that sorting gives the
    /// tuples in Shown.
    /// </summary>
    static (int X, int Z)[] Cells(int from, int to) =>
        [.. Enumerable.Range(from, to - from + 1).SelectMany(x => Enumerable.Range(from, to - from + 1).Select(z => (x, z)))];

    (int X, int Z)[] Shown(ZellTerrainDetails details, Vector3 viewer)
    {
        ZellTerrainDetails.RealTimeViewCenter = true;
        ZellTerrainDetails.ViewCenter = viewer;
        // Several frames are allowed because the window need not be filled within one.
        test.Frames(8);
        // Tufts out of use stay as inactive children and are passed over. Dividing by 8 and
        // cutting off the fraction leads from the middle back to the cell: 28 / 8 = 3.5 gives 3.
        return [.. details.Object.Children.Where(tuft => tuft.ActiveSelf)
            .Select(tuft => tuft.Transform.Position / 8).Select(cell => ((int)cell.X, (int)cell.Z)).Order()];
    }
}
