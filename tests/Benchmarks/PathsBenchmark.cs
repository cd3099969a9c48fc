/*
 * Measures path finding and wall sliding on one grid that SetUp fills with obstacles. The ways are
 * chosen once, and both benchmarks go through the same list. ThousandPaths queues them all with
 * this object as consumer and runs frames until none waits, while ConsumePathResult counts the
 * complete ones.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>A thousand ways of 60 cells on 200 x 200 cells, a fifth of them closed by walls and scattered things.</summary>
[MemoryDiagnoser]
public class PathsBenchmark : IPathConsumer
{
    const int Count = 1000;

    readonly PathUnit unit = new(0.5f);
    readonly List<(Vector3 From, Vector3 To)> ways = [];
    World world = null!;
    PathGrid grid = null!;
    int complete;

    [GlobalSetup]
    public void SetUp()
    {
        world = new World();
        var data = new GridData(200, 200, 0.5f);
        for (var i = 0; i < 450; i++)
            Block(data, world.Random.Range(0, 200), world.Random.Range(0, 200), world.Random.Range(1, 5), world.Random.Range(1, 5));
        // Long walls, 24 cells by 1, in turn along x and along z.
        for (var i = 0; i < 60; i++)
            Block(data, world.Random.Range(0, 200), world.Random.Range(0, 200), i % 2 == 0 ? 24 : 1, i % 2 == 0 ? 1 : 24);
        grid = new PathGrid(data, default);
        Grids.Current.Add(grid);
        while (ways.Count < Count)
        {
            int x = world.Random.Range(0, 200), z = world.Random.Range(0, 200);
            var angle = world.Random.Range(0, MathF.Tau);
            var from = grid.CellAt(x, z);
            var to = grid.CellAt(x + (int)(MathF.Cos(angle) * 60), z + (int)(MathF.Sin(angle) * 60));
            // Ways that leave the grid or touch a closed cell at either end are drawn again: from
            // x = 150 at angle 0 the goal would be x = 210, outside the 200 cells. A path between
            // the ends is not ensured.
            if (to.Exists && from.IsWalkable(0) && to.IsWalkable(0))
                ways.Add((from.Position, to.Position));
        }
    }

    [Benchmark]
    public int ThousandPaths()
    {
        complete = 0;
        foreach (var (from, to) in ways)
            PathService.Current.Queue(new PathRequest(from, to, unit, this));
        // A large budget lets a frame work through many requests, so that the searches outweigh
        // the frames.
        PathService.Current.MillisecondsPerFrame = 1000;
        while (PathService.Current.WaitingCount > 0)
            world.Frame(1 / 60f);
        return complete;
    }

    [Benchmark]
    public float ThousandClippedSteps()
    {
        var sum = 0f;
        // Each step is a hundredth of its way, about 0.6 of a cell. The sum is returned so that
        // the calls can't be optimized away.
        foreach (var (from, to) in ways)
            sum += grid.Slide(from, (to - from) * 0.01f, unit).X;
        return sum;
    }

    public void ConsumePathResult(PathResult result) => complete += result.Status == PathStatus.Complete ? 1 : 0;

    /// <summary>
    /// Closes a rectangle and cuts it at the far edges: x = 198 with width 4 closes only 198 and
    /// 199. Cells lie row by row, so (3, 2) is index 2 * 200 + 3 = 403.
    /// </summary>
    static void Block(GridData data, int x, int z, int width, int depth)
    {
        for (var j = z; j < Math.Min(z + depth, data.SizeZ); j++)
        {
            for (var i = x; i < Math.Min(x + width, data.SizeX); i++)
                data.Blocked[j * data.SizeX + i] = true;
        }
    }
}
