using System.Numerics;

namespace Engine.Tests.Paths;

public class NavMeshTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void An_agent_walks_to_its_destination_and_looks_where_it_goes()
    {
        var map = new GridMap("""
            ...#...
            .a.#.b.
            ...#...
            ......c
            """);
        var agent = Agent(map['a']);
        agent.Destination = map['b'];
        Assert.True(agent.PathPending);
        world.Frames(2);
        Assert.False(agent.PathPending);
        Assert.InRange(agent.RemainingDistance, 4, 8);
        Assert.Equal(agent.Speed, agent.Velocity.Length(), 3);

        agent.IsStopped = true;
        var place = agent.Transform.Position;
        world.Frames(10);
        Assert.Equal((place, Vector3.Zero), (agent.Transform.Position, agent.Velocity));

        agent.IsStopped = false;
        world.Until(() => agent.RemainingDistance < 0.25f, "the agent arrives", seconds: 0.05f);
        Assert.Equal(map['b'].X, agent.Transform.Position.X, 0.3f);
        Assert.InRange(agent.Transform.Angles.Y, 0, 90);
        world.Frames(30);
        Assert.False(agent.HasPath);
    }

    [GameFact]
    public void Agents_with_one_destination_keep_apart()
    {
        var map = new GridMap(string.Join('\n', Enumerable.Repeat(new string('.', 30), 30)));
        var agents = Enumerable.Range(0, 12).Select(i => Agent(new Vector3(i - 6, 0, -10))).ToArray();
        foreach (var agent in agents)
            agent.Destination = new Vector3(0, 0, 8);
        world.Frames(600, 1 / 30f);
        var pairs = from a in agents from b in agents where a.Id < b.Id select Vector3.Distance(a.Transform.Position, b.Transform.Position);
        var closest = pairs.Min();
        Assert.True(closest > 0.4f, $"{closest}");
        Assert.All(agents, agent => Assert.True(Vector3.Distance(agent.Transform.Position, new Vector3(0, 0, 8)) < 4));
    }

    [GameFact]
    public void The_mesh_is_only_where_a_builder_made_it()
    {
        var map = new GridMap("""
            ....
            .a#.
            ....
            """);
        Assert.False(NavMesh.Current.SamplePosition(map['a'], 0.5f, out _));
        new SceneObject("player").Add<NavMeshBuilder>();
        Assert.True(NavMesh.Current.SamplePosition(map['a'], 0.5f, out var place));
        Assert.Equal(map['a'], place);
        Assert.False(NavMesh.Current.SamplePosition(map['#'], 0.4f, out _));
        Assert.True(NavMesh.Current.SamplePosition(map['#'], 0.6f, out place));
        Assert.True(map.Grid.GetCell(place).IsWalkable(0));
    }

    [GameFact]
    public void Ways_bend_around_obstacles_that_carve()
    {
        var map = new GridMap(string.Join('\n', Enumerable.Repeat(new string('.', 40), 40)));
        List<Vector3> corners = [];
        Assert.True(NavMesh.Current.CalculatePath(new Vector3(-15, 0, 0), new Vector3(15, 0, 0), corners));
        Assert.Equal(2, corners.Count);

        var obstacle = new SceneObject("camp").Add<NavObstacle>();
        obstacle.Radius = 5;
        obstacle.Carving = true;
        NavMesh.Current.CalculatePath(new Vector3(-15, 0, 0), new Vector3(15, 0, 0), corners);
        Assert.InRange(corners.Count, 3, 8);
        Assert.All(corners, corner => Assert.True(corner.Length() > 4.9f));

        obstacle.Transform.Position = new Vector3(0, 0, 15);
        world.Frames();
        NavMesh.Current.CalculatePath(new Vector3(-15, 0, 0), new Vector3(15, 0, 0), corners);
        Assert.Equal(2, corners.Count);
    }

    [GameFact]
    public void A_grid_is_baked_from_the_colliders_of_a_scene()
    {
        var ground = new SceneObject("ground") { Layer = Layers.Terrain };
        ground.Transform.Position = new Vector3(-4, 0, -4);
        ground.Add<TerrainCollider>().Heights = new HeightField(1, 1, 8, [0, 8, 0, 8]);
        var hut = new SceneObject("hut") { Layer = Layers.Obstacles };
        hut.Transform.Position = new Vector3(1, 5, 1);
        hut.Add<BoxCollider>().Size = new Vector3(2, 4, 2);
        var data = GridBaker.Bake(default, 10, 8, 1);
        Assert.Equal(20, data.Blocked.Count(blocked => blocked));
        Assert.Equal(3.5f, data.Heights![4], 3);
        Assert.True(data.Blocked[4 * 10 + 5]);
        Assert.False(data.Blocked[4 * 10 + 4]);

        var grid = new PathGrid(data, default);
        Grids.Current.Add(grid);
        hut.DestroyNow();
        world.World.Get<Background>().LiftsBudgets = false;
        var isDone = false;
        Grids.Current.Update(grid.Bounds, 0, false, () => isDone = true);
        Assert.False(isDone);
        world.Until(() => isDone, "all cells are looked at");
        Assert.True(grid.CellAt(5, 4).IsWalkable(0));
    }

    [GameFact]
    public void Frames_with_walkers_and_triggers_allocate_nothing()
    {
        _ = new GridMap(string.Join('\n', Enumerable.Repeat(new string('.', 200), 40)));
        for (var i = 0; i < 30; i++)
        {
            var agent = Agent(new Vector3(-90, 0, i - 15));
            agent.Object.Add<BoxCollider>();
            agent.Object.Add<RigidBody>();
            agent.Destination = new Vector3(90, 0, i - 15);
            var zone = new SceneObject("zone").Add<BoxCollider>();
            zone.IsTrigger = true;
            zone.Size = new Vector3(400, 1, 1);
        }

        world.Frames(60);
        var before = GC.GetAllocatedBytesForCurrentThread();
        world.Frames(60);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    static NavAgent Agent(Vector3 place)
    {
        var item = new SceneObject("agent");
        item.Transform.Position = place;
        return item.Add<NavAgent>();
    }
}
