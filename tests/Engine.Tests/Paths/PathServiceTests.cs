using System.Numerics;

namespace Engine.Tests.Paths;

public class PathServiceTests : IDisposable, IPathConsumer
{
    const string Rooms = """
        ..........
        .a..#.....
        ....#..b..
        ....#.....
        ....####..
        ....#.c#..
        ....#..#..
        ....####..
        ..........
        """;

    readonly TestWorld world = new();
    readonly List<PathResult> results = [];

    public void Dispose() => world.Dispose();

    public void ConsumePathResult(PathResult result) => results.Add(result);

    [GameFact]
    public void A_path_is_answered_in_a_later_frame_and_leads_around_walls()
    {
        var map = new GridMap(Rooms);
        PathService.Current.Queue(Request(map['a'], map['b']));
        Assert.Empty(results);
        world.Frames();
        Assert.Equal(PathStatus.Complete, results[0].Status);
        var path = results[0].Path!;
        Assert.Equal((map['a'], map['b']), (path.Next, path.Last));
        Assert.InRange(path.Count, 3, 4);
        for (var i = 1; i < path.Count; i++)
            Assert.Equal(path[i] - path[i - 1], map.Grid.Clip(path[i - 1], path[i] - path[i - 1], new PathUnit(0)));
    }

    [GameTheory]
    [InlineData('a', 'c', false, PathStatus.NoRouteExists)]
    [InlineData('a', 'c', true, PathStatus.Complete)]
    [InlineData('a', '#', false, PathStatus.DestinationBlocked)]
    [InlineData('a', '#', true, PathStatus.Complete)]
    [InlineData('#', 'a', false, PathStatus.NoRouteExists)]
    public void What_cannot_be_reached_fails_or_is_approached(char from, char to, bool nearest, PathStatus status)
    {
        var map = new GridMap(Rooms);
        var result = PathService.Current.Find(Request(map[from], map[to], new PathOptions { NearestReachable = nearest }));
        Assert.Equal(status, result.Status);
        Assert.Equal(status == PathStatus.Complete, result.Path is not null);
        if (result.Path is { } path)
            Assert.InRange((path.Last - map[to]).Length(), 0.9f, 2.5f);
    }

    [GameTheory]
    [InlineData("a wall falls")]
    [InlineData("a door opens")]
    [InlineData("a building is moved")]
    public void A_walker_who_waits_at_a_wall_goes_on_when_a_way_opens_and_stops_when_it_closes(string change)
    {
        var map = new GridMap("""
            ....#....
            ...a....b
            .........
            """);
        GridCell wall = map.Grid.CellAt(4, 2), door = map.Grid.CellAt(4, 1), building = map.Grid.CellAt(4, 0);
        var box = new Box();
        door.SetBlockMask(1);
        building.AddObstacle(box);
        var request = new PathRequest(map['a'], map['b'], new PathUnit(0.5f, 1), this) { Options = new() { NearestReachable = true } };
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal([PathStatus.NoRouteExists, PathStatus.NoRouteExists], [Ask(), Ask()]);
            Change(true);
            Assert.Equal([map['b'], map['b']], [PathService.Current.Find(request).Path!.Last, PathService.Current.Find(request).Path!.Last]);
            Change(false);
        }

        PathStatus Ask() => PathService.Current.Find(request).Status;

        void Change(bool opens)
        {
            if (change == "a wall falls")
                wall.SetBlocked(!opens);
            else if (change == "a door opens")
                door.SetBlockMask(opens ? 0 : 1);
            else
                Move(opens ? building : map.Grid.CellAt(7, 0), opens ? map.Grid.CellAt(7, 0) : building);
        }

        void Move(GridCell from, GridCell to)
        {
            from.RemoveObstacle(box);
            to.AddObstacle(box);
        }
    }

    [GameFact]
    public void Who_asks_what_he_can_walk_to_hears_of_doors_that_have_opened_since()
    {
        var map = new GridMap("""
            ....#...b
            .a..#....
            ....####.
            ....#c...
            """);
        var area = new WalkableArea(new PathUnit(0.5f));
        Assert.Equal([true, false, false], Reaches(0.5f));
        Assert.Equal([true, false, true], Reaches(2));
        map.Grid.CellAt(4, 2).SetBlocked(false);
        Assert.Equal([true, true, true], Reaches(0.5f));
        map.Grid.CellAt(4, 2).SetBlocked(true);
        Assert.Equal([true, false, false], Reaches(0.5f));
        Assert.True(area.Leads(map['b'], map['c'], 0.5f));
        Assert.False(area.Leads(map['a'], new Vector3(100, 0, 0), 0.5f));

        bool[] Reaches(float near) => [.. "abc".Select(place => area.Leads(map['a'], map[place], near))];
    }

    [GameFact]
    public void Who_keeps_to_a_piece_of_ground_goes_a_longer_way_or_stops_at_its_edge()
    {
        var map = new GridMap("""
            ......c
            ...#...
            ...#...
            a..#..b
            d......
            """);
        var ground = Bounds.Between(map['a'] - Vector3.One / 2, map['c'] + Vector3.One / 2);
        Assert.Equal(map['d'].Z, LowestRow('a', null));
        Assert.Equal(map['a'].Z, LowestRow('a', ground));
        Assert.Equal(map['a'].Z, LowestRow('d', ground));

        float LowestRow(char to, Bounds? within)
        {
            var options = new PathOptions { Smoothing = false, NearestReachable = true, Within = within };
            var path = PathService.Current.Find(Request(map['b'], map[to], options)).Path!;
            return Enumerable.Range(0, path.Count).Min(i => path[i].Z);
        }
    }

    [GameFact]
    public void What_stands_askew_in_the_only_short_way_is_walked_round_and_may_leave_none()
    {
        var map = new GridMap(Rooms);
        var up = Vector3.UnitZ * MathF.Sign(map['a'].Z - map['c'].Z);
        var gap = map['a'] + new Vector3(3, 0, 0) + up;
        var shortest = Find(new PathOptions()).Cost;

        var block = new Roadblock(gap, new Vector3(0.6f, 0, 0.8f), new Vector2(0.5f, 1));
        Grids.Current.Roadblock = block;
        var round = Find(new PathOptions());
        Assert.True(round.Cost > shortest);
        for (var i = 1; i < round.Path!.Count; i++)
            Assert.False(block.Crosses(round.Path[i - 1], round.Path[i]));

        Grids.Current.Roadblock = block with { Half = new Vector2(1, 20) };
        Assert.Equal(PathStatus.NoRouteExists, Find(new PathOptions()).Status);
        Assert.Equal(shortest, Find(new PathOptions { IgnoresRoadblock = true }).Cost);

        PathResult Find(PathOptions options) => PathService.Current.Find(Request(map['a'], map['b'], options));
    }

    [GameFact]
    public void Places_beside_the_grid_are_told_apart()
    {
        var map = new GridMap(Rooms);
        var away = new Vector3(100, 0, 0);
        Assert.Equal(PathStatus.StartOutsideGrid, PathService.Current.Find(Request(away, map['a'])).Status);
        Assert.Equal(PathStatus.EndOutsideGrid, PathService.Current.Find(Request(map['a'], away)).Status);
    }

    [GameFact]
    public void A_blocked_start_is_left_over_the_nearest_open_cell()
    {
        var map = new GridMap("""
            .......
            .###...
            .#a#..b
            .###...
            .......
            """);
        map.Grid.GetCell(map['a']).SetBlocked(true);
        Assert.Equal(PathStatus.NoRouteExists, Escape(1));
        Assert.Equal(PathStatus.Complete, Escape(2));

        PathStatus Escape(int cells) =>
            PathService.Current.Find(Request(map['a'], map['b'], new PathOptions { EscapeCells = cells })).Status;
    }

    [GameFact]
    public void Straight_steps_cost_10_and_slanting_ones_14()
    {
        var map = new GridMap("""
            ......b
            .......
            a......
            """);
        var result = PathService.Current.Find(Request(map['a'], map['b']));
        Assert.Equal(2 * 14 + 4 * 10, result.Cost);
        Assert.Equal(2, result.Path!.Count);
        result = PathService.Current.Find(Request(map['a'], map['b'], new PathOptions { Diagonals = false }));
        Assert.Equal(80, result.Cost);
    }

    [GameFact]
    public void Dear_ground_is_walked_around_also_after_smoothing()
    {
        var map = new GridMap("""
            .........
            ....m....
            a...m...b
            ....m....
            .........
            """);
        PathService.Current.Costs = new Mud(map['m'].X);
        var path = PathService.Current.Find(Request(map['a'], map['b'])).Path!;
        var points = Enumerable.Range(0, path.Count).Select(i => path[i]).ToArray();
        Assert.Contains(points, point => MathF.Abs(point.Z) > 1.5f);
        Assert.DoesNotContain(points, point => MathF.Abs(point.X) < 0.5f && MathF.Abs(point.Z) < 1.5f);
        Assert.InRange(path.Count, 3, 5);
    }

    [GameFact]
    public void Old_requests_decay_and_a_spent_frame_leaves_the_rest_for_the_next()
    {
        var map = new GridMap(Rooms);
        world.World.Get<Background>().LiftsBudgets = false;
        PathService.Current.MillisecondsPerFrame = 0;
        for (var i = 0; i < 3; i++)
            PathService.Current.Queue(Request(map['a'], map['b'], lifetime: i == 2 ? 0.5f : 0));
        world.Frames(1, 0.3f);
        Assert.Single(results);
        world.Frames(2, 0.3f);
        Assert.Equal([PathStatus.Complete, PathStatus.Complete, PathStatus.Decayed], results.Select(result => result.Status));
        Assert.Equal(0, PathService.Current.WaitingCount);
    }

    [GameFact]
    public void A_destroyed_requester_gets_no_answer_and_a_failing_one_stops_nobody()
    {
        var map = new GridMap(Rooms);
        var asker = new SceneObject("asker").Add<FailingAsker>();
        PathService.Current.Queue(new PathRequest(map['a'], map['b'], new PathUnit(0.5f), asker));
        PathService.Current.Queue(Request(map['a'], map['b']));
        world.Until(() => results.Count == 1, "the second answer");
        world.Expect("its answer could not be used");

        PathService.Current.Queue(new PathRequest(map['a'], map['b'], new PathUnit(0.5f), asker));
        asker.Object.DestroyNow();
        world.Frames(2);
    }

    [GameFact]
    public void Wide_units_need_room_where_the_grid_minds_it()
    {
        var data = new GridData(20, 9, 0.5f) { UsesClearance = true };
        for (var z = 0; z < 9; z++)
            data.Blocked[z * 20 + 10] = z is not (4 or 5);
        var grid = new PathGrid(data, default);
        Grids.Current.Add(grid);
        Vector3 left = grid.CellAt(3, 4).Position, right = grid.CellAt(16, 4).Position;
        Assert.Equal(PathStatus.Complete, Find(0.25f));
        Assert.Equal(PathStatus.NoRouteExists, Find(1));

        PathStatus Find(float radius) => PathService.Current.Find(new PathRequest(left, right, new PathUnit(radius), this)).Status;
    }

    PathRequest Request(Vector3 from, Vector3 to, PathOptions? options = null, float lifetime = 0) =>
        new(from, to, new PathUnit(0.5f), this) { Options = options ?? PathOptions.Default, Lifetime = lifetime };

    sealed class Box : IGridObstacle
    {
        public int Exceptions => 0;
    }

    sealed class FailingAsker : Component, IPathConsumer
    {
        public void ConsumePathResult(PathResult result) => throw new InvalidOperationException("on purpose");
    }

    sealed class Mud(float x) : DiagonalMoveCost(10)
    {
        public override int GetMoveCost(GridCell current, GridCell other) =>
            base.GetMoveCost(current, other) + (MathF.Abs(other.Position.X - x) < 0.1f && MathF.Abs(other.Position.Z) < 1.5f ? 100 : 0);
    }
}
