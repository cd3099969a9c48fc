using System.Diagnostics;
using System.Numerics;

namespace Engine;

/// <summary>Looks for the cheapest way over the cells. It can pause when a frame's time is used up, and reuses its memory.</summary>
sealed class PathSearch
{
    const int None = -1;
    const int MostSteps = 100_000;
    const int MostRings = 64;
    const int MostDeadEnds = 1000;

    /// <summary>Right, far, left, near: a step to the right and the next one make the slanting step between them.</summary>
    static readonly (int X, int Z)[] Sides = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    readonly NodeHeap open = new();
    readonly List<GridCell> trail = [];
    readonly PathSmoother smoother = new();

    /// <summary>Nodes from which no way leads nearer to a goal: whoever waits at a wall asks again and again.</summary>
    readonly HashSet<(int From, int Goal, Passage Passage, PathOptions Options)> deadEnds = new(MostDeadEnds);

    Node[] nodes = [];
    int run;
    int version;
    int changes;
    int steps;
    PathRequest request = null!;
    MoveCost? costs;
    GridCell goal;
    PathGrid grid = null!;
    Passage passage;
    Passage firstPassage;
    Bounds? within;
    Roadblock? roadblock;
    int goalX;
    int goalZ;
    int nearest;
    int nearestDistance;
    bool reachesGoal;

    PathResult? Result { get; set; }

    int GoalNode => goal.Grid.FirstNode + goal.Index;

    /// <summary>Prepares the search for a request. It may be answered already afterwards.</summary>
    public void Begin(PathRequest asked, MoveCost? moveCosts)
    {
        request = asked;
        costs = moveCosts;
        Result = null;
        if (changes != Grids.Current.Changes || deadEnds.Count == MostDeadEnds)
            deadEnds.Clear();
        changes = Grids.Current.Changes;
        version = Grids.Current.Version;
        if (Grids.Current.GetGrid(asked.From) is not { } first)
        {
            Result = new PathResult(asked, PathStatus.StartOutsideGrid);
            return;
        }

        if (Grids.Current.GetGrid(asked.To) is not { } last)
        {
            Result = new PathResult(asked, PathStatus.EndOutsideGrid);
            return;
        }

        var options = asked.Options;
        var start = first.FindNearest(first.GetCell(asked.From), asked.From, first.PassageFor(asked.Unit), options.EscapeCells);
        goal = last.FindNearest(last.GetCell(asked.To), asked.To, last.PassageFor(asked.Unit), options.NearestReachable ? MostRings : 0);
        if (!start.Exists || !goal.Exists)
        {
            Result = new PathResult(asked, start.Exists ? PathStatus.DestinationBlocked : PathStatus.NoRouteExists);
            return;
        }

        reachesGoal = goal == last.GetCell(asked.To) && goal.HasRoom(asked.Unit);
        Reset();
        Enter(start.Grid);
        firstPassage = passage;
        if (deadEnds.Contains((start.Grid.FirstNode + start.Index, GoalNode, firstPassage, options)))
        {
            Result = new PathResult(asked, PathStatus.NoRouteExists);
            return;
        }

        roadblock = options.IgnoresRoadblock ? null : Grids.Current.Roadblock;
        within = options.Within is { } ground && ground.Contains(start.Position) ? ground : null;
        nearestDistance = int.MaxValue;
        Open(start.X, start.Z, None, 0);
    }

    /// <summary>Goes on until the answer is found, or until a time by the stopwatch; true when there is an answer.</summary>
    public bool Run(long until)
    {
        if (Result is null && version != Grids.Current.Version)
            Begin(request, costs);

        while (Result is null)
        {
            if (open.Count == 0 || steps == MostSteps)
            {
                GiveUp();
                break;
            }

            var node = open.Pop();
            if (nodes[node].IsClosed)
                continue;

            nodes[node].IsClosed = true;
            if (node == GoalNode)
                Result = Answer(PathStatus.Complete, node);
            else
                Expand(node);
            if (++steps % 128 == 0 && Stopwatch.GetTimestamp() > until)
                break;
        }

        return Result is not null;
    }

    /// <summary>Hands the answer over, and lets go of who asked and of his ground.</summary>
    public PathResult TakeResult()
    {
        var result = Result!;
        Result = null;
        request = null!;
        grid = null!;
        goal = default;
        return result;
    }

    void Reset()
    {
        open.Clear();
        steps = 0;
        run++;
        if (nodes.Length < Grids.Current.NodeCount)
            nodes = new Node[Grids.Current.NodeCount];
    }

    void Enter(PathGrid next)
    {
        grid = next;
        passage = next.PassageFor(request.Unit);
        next.Locate(goal.Position, out goalX, out goalZ);
    }

    void Expand(int node)
    {
        if ((uint)(node - grid.FirstNode) >= (uint)grid.CellCount)
            Enter(Grids.Current.CellOf(node).Grid);

        var (z, x) = Math.DivRem(node - grid.FirstNode, grid.SizeX);
        var cost = nodes[node].Cost;
        var free = 0;
        for (var i = 0; i < 4; i++)
        {
            var (dx, dz) = Sides[i];
            if (!CanStep(x, z, dx, dz))
                continue;

            free |= 1 << i;
            Open(x + dx, z + dz, node, cost + 10);
        }

        if (request.Options.Diagonals && free != 0)
        {
            for (var i = 0; i < 4; i++)
            {
                var next = i + 1 & 3;
                var sides = (free >> i & 1) + (free >> next & 1);
                int dx = Sides[i].X + Sides[next].X, dz = Sides[i].Z + Sides[next].Z;
                if (sides + (request.Options.CornerCutting ? 1 : 0) >= 2 && CanStep(x, z, dx, dz))
                    Open(x + dx, z + dz, node, cost + 14);
            }
        }

        foreach (var portal in grid.Portals)
        {
            var other = portal.Pass(grid, grid.PositionOf(node - grid.FirstNode));
            if (other.Exists && other.HasRoom(request.Unit))
                Cross(node, other, cost + 10);
        }
    }

    bool CanStep(int x, int z, int dx, int dz) => grid.CanStep(x, z, dx, dz, passage)
        && roadblock?.Bars(PlaceOf(z * grid.SizeX + x), PlaceOf((z + dz) * grid.SizeX + x + dx)) != true;

    /// <summary>Where somebody stands in a cell: in its middle, and in the last one at the end of his way.</summary>
    Vector3 PlaceOf(int index) => reachesGoal && grid.FirstNode + index == GoalNode ? request.To : grid.PositionOf(index);

    void Cross(int node, GridCell to, int cost)
    {
        var here = grid;
        Enter(to.Grid);
        Open(to.X, to.Z, node, cost);
        Enter(here);
    }

    void Open(int x, int z, int from, int cost)
    {
        var index = z * grid.SizeX + x;
        ref var node = ref nodes[grid.FirstNode + index];
        if ((node.Run == run && node.IsClosed) || within?.Contains(grid.PositionOf(index)) == false)
            return;

        if (costs is not null && from != None)
            cost = nodes[from].Cost + costs.GetMoveCost(Grids.Current.CellOf(from), new GridCell(grid, index));
        if (node.Run == run && node.Cost <= cost)
            return;

        var distance = costs?.GetHeuristic(new GridCell(grid, index), goal) ?? Distance(x, z);
        node = new Node { Run = run, Cost = cost, From = from };
        open.Push(grid.FirstNode + index, cost, distance);
        if (distance < nearestDistance)
        {
            nearest = grid.FirstNode + index;
            nearestDistance = distance;
        }
    }

    int Distance(int x, int z)
    {
        int dx = Math.Abs(x - goalX), dz = Math.Abs(z - goalZ);
        return 10 * (dx + dz) - 6 * Math.Min(dx, dz);
    }

    void GiveUp()
    {
        reachesGoal = false;
        var moves = nodes[nearest].From != None;
        if (steps == MostSteps)
            Result = Answer(PathStatus.CompletePartial, nearest);
        else if (request.Options.NearestReachable && moves)
            Result = Answer(PathStatus.Complete, nearest);
        else
            Result = new PathResult(request, PathStatus.NoRouteExists);
        if (!moves && steps < MostSteps && changes == Grids.Current.Changes)
            deadEnds.Add((nearest, GoalNode, firstPassage, request.Options));
    }

    PathResult Answer(PathStatus status, int end)
    {
        trail.Clear();
        for (var node = end; node != None; node = nodes[node].From)
            trail.Add(Grids.Current.CellOf(node));
        trail.Reverse();
        var points = smoother.Lay(trail, request, reachesGoal ? request.To : trail[^1].Position, roadblock, costs);
        return new PathResult(request, status, new GridPath(points), nodes[end].Cost);
    }

    struct Node
    {
        public int Run;
        public int Cost;
        public int From;
        public bool IsClosed;
    }
}
