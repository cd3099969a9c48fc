using System.Numerics;

namespace Engine.Tests.Paths;

public class GridTests : IDisposable
{
    static readonly PathUnit Walker = new(0.5f);

    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [GameTheory]
    [InlineData(0, 0, true)]
    [InlineData(0, 5, true)]
    [InlineData(2, 0, false)]
    [InlineData(2, 2, false)]
    [InlineData(2, 1, true)]
    [InlineData(2, -1, true)]
    [InlineData(2, -3, true)]
    [InlineData(2, 3, true)]
    public void A_cell_is_closed_to_whom_its_mask_covers(int mask, int attributes, bool walkable)
    {
        var cell = new GridMap("...").Grid.CellAt(1, 0);
        cell.SetBlockMask(mask);
        Assert.Equal(walkable, cell.IsWalkable(attributes));
        cell.SetBlocked(true);
        Assert.False(cell.IsWalkable(attributes));
        cell.SetBlocked(false);
        Assert.Equal(walkable, cell.IsWalkable(attributes));
    }

    [GameFact]
    public void Obstacles_close_cells_while_they_stand_there_and_mark_the_section()
    {
        var grid = new GridMap("...").Grid;
        var cell = grid.CellAt(1, 0);
        List<GridSection> sections = [];
        grid.GetSections(grid.Bounds, sections);
        Assert.Equal(-1, Assert.Single(sections).ChangedAt);

        Obstacle first = new(0), second = new(4);
        Assert.True(cell.AddObstacle(first));
        Assert.False(cell.AddObstacle(second));
        Assert.False(cell.IsWalkable(4));
        Assert.True(cell.RemoveObstacle(first));
        Assert.True(cell.IsWalkable(4));
        Assert.False(cell.IsWalkable(0));
        Assert.True(cell.RemoveObstacle(second));
        Assert.False(cell.RemoveObstacle(second));
        Assert.True(cell.IsWalkable(0));
        Assert.Equal(Time.Real, sections[0].ChangedAt);
    }

    [GameFact]
    public void A_box_covers_the_cells_that_it_does_not_merely_touch()
    {
        var grid = new GridMap(string.Join('\n', Enumerable.Repeat(new string('.', 8), 8)), 0.5f).Grid;
        List<GridCell> cells = [];
        grid.GetCells(new Bounds(new Vector3(0.5f, 50, 0), new Vector3(0.5f, 1, 0.1f)), cells);
        Assert.Equal([(4, 3), (5, 3), (4, 4), (5, 4)], cells.Select(cell => (cell.X, cell.Z)));
    }

    [GameFact]
    public void Heights_slope_from_cell_to_cell()
    {
        var map = new GridMap("""
            2468
            0246
            0a46
            """);
        Assert.True(map.Grid.TrySampleHeight(map['a'] + new Vector3(0.25f, 7, 0.4f), out var height));
        Assert.Equal(0.25f * 4 + 0.4f * 2, height, 4);
        Assert.True(map.Grid.TrySampleHeight(map['a'] + new Vector3(0.25f, 0, -0.1f), out height));
        Assert.Equal(0.25f * 4, height, 4);
        Assert.False(map.Grid.TrySampleHeight(map['a'] - new Vector3(0, 0, 1), out _));
        Assert.False(map.Grid.CellAt(1, 0).CanStep(1, 0, new PathUnit(0.5f, 0, new ClimbLimits(45, 3, 3))));
        Assert.True(map.Grid.CellAt(1, 0).CanStep(1, 0, new PathUnit(0.5f, 0, new ClimbLimits(45, 5, 0))));
    }

    [GameFact]
    public void Moves_end_before_closed_cells_however_long_the_frame()
    {
        var map = new GridMap("""
            #########
            #.......#
            #.a.#...#
            #.......#
            #########
            """, 0.5f);
        Assert.Equal(0.75f - 0.005f, map.Grid.Clip(map['a'], new Vector3(50, 0, 0), Walker).X, 4);
        foreach (var seconds in new[] { 1 / 120f, 1 / 60f, 1 / 20f, 1f })
        {
            var place = map['a'];
            for (var i = 0; i < 500; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 0.7f);
                place += map.Grid.Slide(place, new Vector3(sin, 0, cos) * 6 * seconds, Walker);
                Assert.True(map.Grid.GetCell(place).IsWalkable(0), $"{place} after {i} steps of {seconds} s");
            }
        }
    }

    [GameFact]
    public void A_walker_slides_along_a_wall_at_its_own_pace()
    {
        var map = new GridMap("""
            ##########
            .a........
            ..........
            """);
        var place = map['a'];
        for (var i = 0; i < 20; i++)
            place += map.Grid.Slide(place, new Vector3(3, 0, 3) / 20, Walker);
        Assert.Equal(map['a'].X + 3, place.X, 0.01f);
        Assert.Equal(map['a'].Z + 0.5f, place.Z, 0.02f);
    }

    [GameFact]
    public void Clipping_allocates_nothing()
    {
        var map = new GridMap("""
            a....#
            ......
            """);
        var place = map['a'];
        map.Grid.Slide(place, new Vector3(20, 0, -3), Walker);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            map.Grid.Slide(place, new Vector3(20, 0, -3), Walker);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [GameFact]
    public void Baked_grids_and_grounds_come_back_from_an_archive()
    {
        var data = new GridData(5, 3, 0.5f, [.. Enumerable.Range(0, 15).Select(i => i * 0.37f - 2)]) { UsesClearance = true };
        data.Blocked[7] = data.Blocked[14] = data.Frail[14] = true;
        var writer = new ArchiveWriter();
        writer.Add("field", data);
        writer.Add("ground", new HeightField(1, 2, 4, [1, 2, 3, 4, 5, 6]));
        var file = Path.GetTempFileName();
        writer.Save(file);
        var archive = AssetArchive.Open(file)!;
        var copy = archive.Load<GridData>("field")!;
        Assert.Equal(4.5f, archive.Load<HeightField>("ground")!.HeightAt(2, 6));
        archive.Unload();
        File.Delete(file);
        Assert.Equal((5, 3, 0.5f, true), (copy.SizeX, copy.SizeZ, copy.CellSize, copy.UsesClearance));
        Assert.Equal(data.Blocked, copy.Blocked);
        Assert.Equal(data.Frail, copy.Frail);
        for (var i = 0; i < 15; i++)
            Assert.Equal(data.Heights![i], copy.Heights![i], 0.006f);
    }

    sealed record Obstacle(int Exceptions) : IGridObstacle;
}
