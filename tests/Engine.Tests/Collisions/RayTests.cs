/*
 * Checks rays and touch queries of Physics against boxes and ground. Each test places colliders
 * through scene objects and compares the answers with positions worked out by hand, with a plain
 * search through all boxes, or with the height field itself. The queries go to Physics.Current, so
 * they need the TestWorld that the class holds until Dispose.
 */
using System.Numerics;

namespace Engine.Tests.Collisions;

public class RayTests : IDisposable
{
    readonly TestWorld world = new();

    static Physics Physics => Physics.Current;

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_ray_finds_the_nearest_box_of_its_layers_and_everything_in_order()
    {
        var near = Box(new Vector3(0, 0, 5), Layers.Units);
        var far = Box(new Vector3(0, 0, 9), Layers.Obstacles);
        var ray = new Ray(Vector3.Zero, Vector3.UnitZ);

        Assert.True(Physics.Cast(ray, out var hit));
        Assert.Equal((near, 4.5f), (hit.Collider, hit.Distance));
        Assert.True(Physics.Cast(ray, out hit, mask: Layers.Mask("Obstacles")));
        Assert.Equal((far, new Vector3(0, 0, 8.5f)), (hit.Collider, hit.Point));
        // The near box begins at 4.5, just out of reach.
        Assert.False(Physics.Cast(ray, out _, length: 4));

        var hits = new List<RayHit>();
        Physics.CastAll(ray, hits);
        Assert.Equal([near, far], hits.Select(item => item.Collider));
    }

    /// <summary>
    /// No frame runs between a change and the next ray, except after Destroy, so moves, scaling and
    /// disabling must take effect at once.
    /// </summary>
    [GameFact]
    public void Boxes_follow_their_objects_at_once()
    {
        var box = Box(new Vector3(0, 0, 5));
        var parent = new SceneObject("parent");
        box.Object.SetParent(parent);
        Assert.True(Hits(0));

        parent.Transform.Position = new Vector3(50, 0, 0);
        Assert.False(Hits(0));
        Assert.True(Hits(50));

        parent.Transform.LocalAngles = new Vector3(0, 45, 0);
        // Turned by 45 degrees, the box lies 5 * sqrt(0.5) to the side, which this shift cancels.
        // Its corner now reaches about 0.71 from the middle, so a ray at 0.6 hits, as it would not
        // with the box unturned.
        parent.Transform.Position = new Vector3(-5 * MathF.Sqrt(0.5f), 0, 0);
        Assert.True(Hits(0.6f));
        parent.Transform.LocalScale = Vector3.Zero;
        Assert.False(Hits(0.6f));
        parent.Transform.LocalScale = Vector3.One;
        Assert.True(Hits(0.6f));
        box.Enabled = false;
        Assert.False(Hits(0.6f));
        box.Enabled = true;
        parent.Destroy();
        world.Frames();
        Assert.False(Hits(0.6f));

        static bool Hits(float x) => Physics.Cast(new Ray(new Vector3(x, 0, 0), Vector3.UnitZ), out _, 100);
    }

    /// <summary>
    /// Boxes are moved and switched on or off between rounds, so the search must keep up with
    /// changes. The expected side asks each enabled box by itself, and sorted ids make the order of
    /// the answers irrelevant while a box found twice still fails.
    /// </summary>
    [GameFact]
    public void Thousands_of_boxes_answer_like_a_search_through_all_of_them()
    {
        var random = world.World.Random;
        List<BoxCollider> boxes = [];
        for (var i = 0; i < 3000; i++)
        {
            boxes.Add(Box(Place(100)));
            boxes[i].Size = new Vector3(random.Range(1f, 6f));
        }

        for (var round = 0; round < 20; round++)
        {
            for (var i = 0; i < 100; i++)
                boxes[random.Range(0, boxes.Count)].Transform.Position = Place(100);
            for (var i = 0; i < 20; i++)
                boxes[random.Range(0, boxes.Count)].Enabled ^= true;

            var start = Place(100);
            var ray = new Ray(start, (Place(100) - start).Normalized());
            var hits = new List<RayHit>();
            Physics.CastAll(ray, hits, 1000);
            Assert.Equal(Ids(boxes.Where(box => box.Enabled && box.Cast(ray, 1000, out _))), Ids(hits.Select(hit => hit.Collider)));

            var room = new Bounds(start, new Vector3(10));
            var found = new List<Collider>();
            Physics.FindTouching(room, found);
            Assert.Equal(Ids(boxes.Where(box => box.Enabled && box.Bounds.Touches(room))), Ids(found));
        }

        static IEnumerable<int> Ids(IEnumerable<Collider> colliders) => colliders.Select(collider => collider.Id).Order();

        Vector3 Place(float reach) => new(random.Range(-reach, reach), random.Range(-10f, 10f), random.Range(-reach, reach));
    }

    [GameFact]
    public void Ground_is_hit_where_its_height_says()
    {
        // Ten by twenty cells need one more height each way. With cells of 2 the ground measures
        // 20 by 40, and its object shifts it by -10, 5 and -20, which the checks below add or take
        // away.
        var heights = new float[11 * 21];
        for (var i = 0; i < heights.Length; i++)
            heights[i] = MathF.Sin(i * 0.7f) * 2;
        var field = new HeightField(10, 20, 2, heights);
        var ground = new SceneObject("ground");
        ground.Add<TerrainCollider>().Heights = field;
        ground.Transform.Position = new Vector3(-10, 5, -20);
        for (var i = 0; i < 200; i++)
        {
            float x = world.World.Random.Range(0f, 20f), z = world.World.Random.Range(0f, 40f);
            Assert.True(Physics.Cast(new Ray(new Vector3(x - 10, 100, z - 20), -Vector3.UnitY), out var hit));
            Assert.Equal(field.HeightAt(x, z) + 5, hit.Point.Y, 0.001f);

            var slanted = new Vector3(world.World.Random.Range(-1f, 1f), -1, world.World.Random.Range(-1f, 1f)).Normalized();
            // Starts 3 before a point known to be on the ground, so it must hit after 3 at the
            // latest, or sooner where a slope is in the way.
            Assert.True(Physics.Cast(new Ray(hit.Point - slanted * 3, slanted), out var second));
            Assert.True(second.Distance <= 3.01f);
            Assert.Equal(field.HeightAt(second.Point.X + 10, second.Point.Z + 20) + 5, second.Point.Y, 0.01f);
        }

        // The ground ends at X = 10.
        Assert.False(Physics.Cast(new Ray(new Vector3(11, 100, 0), -Vector3.UnitY), out _));
    }

    /// <summary>
    /// The size is left at its default of one unit, so a box at Z = 5 is first hit at 4.5.
    /// </summary>
    BoxCollider Box(Vector3 position, int layer = Layers.Default)
    {
        var item = new SceneObject("box") { Layer = layer };
        item.Transform.Position = position;
        return item.Add<BoxCollider>();
    }
}
