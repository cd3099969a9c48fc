/*
 * Checks ground heights, the clipping of moves and the search for open cells on the grid that
 * Field.Make builds. By default this has 40 by 40 cells of 0.5 and spans -10 to 10, so cell i has
 * its centre at -9.75 + 0.5 * i, and the expected numbers follow from that. The tests close cells
 * with Block and then call the static GeometryExtensions, which find the grid through the current
 * world. A TestWorld must therefore exist first and is disposed after each test.
 */
using System.Numerics;
using Engine;
using Zell.Scene;

namespace Game.Tests.Scene;

public class GeometryExtensionsTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Ground_heights_come_from_the_grid_or_from_the_colliders()
    {
        // Without a grid or a collider the height passed in comes back.
        Assert.Equal(7, GeometryExtensions.GetGroundHeight(new Vector3(0, 7, 0)));
        // Each column is 0.25 higher than the one before, and columns are 0.5 apart: a slope of
        // one half.
        Field.Make(heights: [.. Enumerable.Range(0, 1600).Select(i => i % 40 * 0.25f)]);
        var slope = new Vector3(0.1f, 99, 0.2f);
        // Heights belong to cell centres and are blended between them. Column 0 has height 0 at x
        // = -9.75, so x = 0.1 gives 9.85 * 0.5 = 4.925. The 99 passed in plays no part.
        Assert.Equal((0.1f + 9.75f) * 0.5f, GeometryExtensions.GetGroundHeight(slope), 3);
        Assert.Equal(0, GeometryExtensions.GetGroundHeight(new Vector3(100, 7, 0)));

        var floor = new SceneObject("floor") { Layer = Layers.Terrain };
        floor.Add<BoxCollider>().Size = new Vector3(4, 1, 4);
        FieldSceneComponent.RealTimeGroundHeight = true;
        // The top of a box of height 1 around the origin. A point at -6, below the floor, keeps
        // its own height.
        Assert.Equal(0.5f, GeometryExtensions.GetGroundHeight(new Vector3(0, 0, 0)));
        Assert.Equal(-6, GeometryExtensions.GetGroundHeight(new Vector3(0, -6, 0)));
    }

    [GameFact]
    public void A_sub_grid_gives_heights_only_well_inside()
    {
        Field.Make(heights: new float[1600]);
        var item = new SceneObject("roof");
        item.SetActive(false);
        item.Transform.Position = new Vector3(0, 5, 0);
        item.Add<SubGridComponent>().Data = new GridData(10, 10, 0.5f, new float[100]);
        item.SetActive(true);
        // The sub grid reaches 2.5 from its middle, yet its height of 5 counts at 0.9 and no
        // longer at 1.1, where the field's 0 takes over.
        Assert.Equal(5, GeometryExtensions.SampleHeightExtension(new Vector3(0.9f, 0, 0)));
        Assert.Equal(0, GeometryExtensions.SampleHeightExtension(new Vector3(1.1f, 3, 0)));
        Assert.Single(Grids.Current.All);
        Assert.Equal(5, QxHeightMapManager.instance.GetHeightMap(new Vector3(0, 5, 0)).Bounds.Center.Y);
        item.SetActive(false);
        // The field is still active here, so these managers answer for the sub grid alone.
        // GetHeightMap must still return a map that can be sampled.
        Assert.Null(QxGridManager.instance.GetGrid(default));
        Assert.False(QxHeightMapManager.instance.areHeightMapsEnabled);
        Assert.True(QxHeightMapManager.instance.GetHeightMap(default).TrySampleHeight(default, out _));
    }

    [GameTheory]
    [InlineData(5, 1.7f)]
    [InlineData(1, 1)]
    [InlineData(1.7f, 1.7f)]
    public void A_clipped_move_ends_a_tenth_of_a_cell_before_a_closed_one(float asked, float moved)
    {
        var grid = Field.Make();
        // The wall begins at x = -3 and the start is at -4.75. That leaves 1.75, less a tenth of a
        // cell, 0.05: at most 1.7.
        grid.Block(14, 0, 14, 39);
        var move = new Vector3(asked, 0, 0);
        var start = grid.CellAt(10, 10).Position;
        GeometryExtensions.FixupMoveAmount(ref move, start, 0);
        Assert.Equal(moved, move.X, 3);
        Assert.Equal(asked <= 1.7f, GeometryExtensions.CanMoveAmount(new Vector3(asked, 0, 0), start, 0));
        var away = new Vector3(2, 0, 0);
        // A start outside the grid allows no move at all.
        GeometryExtensions.FixupMoveAmount(ref away, new Vector3(500, 0, 0), 0);
        Assert.Equal(Vector3.Zero, away);
    }

    [GameTheory]
    [InlineData(1.1E-07f, -6.06667f, -1.8335753E-07f, -3)]
    [InlineData(-1E-07f, -4, 2.3f, 0)]
    public void A_move_on_the_border_of_cells_isnt_held_there(float fromX, float fromZ, float x, float z)
    {
        Field.Make();
        var move = new Vector3(x, 0, z);
        GeometryExtensions.FixupMoveAmount(ref move, new Vector3(fromX, 0, fromZ), 0);
        Assert.Equal(new Vector3(x, 0, z).Length(), move.Length(), 3);
    }

    [GameFact]
    public void A_clipped_move_never_leads_back_from_a_wall()
    {
        var grid = Field.Make();
        grid.Block(14, 0, 14, 39);
        // Only 0.02 remains to the wall, less than the 0.05 to be kept. Subtracting it would give
        // -0.03, a step backwards, so the result has to be zero.
        var start = grid.CellAt(13, 10).Position + new Vector3(0.23f, 0, 0);
        var move = new Vector3(1, 0, 0);
        GeometryExtensions.FixupMoveAmount(ref move, start, 0);
        Assert.Equal(Vector3.Zero, move);
        Assert.False(GeometryExtensions.CanMoveAmount(new Vector3(0.01f, 0, 0), start, 0));
    }

    [GameFact]
    public void A_clipped_move_doesnt_end_on_the_tip_of_a_corner()
    {
        var grid = Field.Make();
        grid.Block(10, 11, 10, 11);
        var start = grid.CellAt(10, 10).Position + new Vector3(0.2f, 0, 0.2f);
        // Ends at 0.247 and 0.252 from the centre, with the cell's edges at 0.25: just 0.002
        // inside the closed cell and right beside its corner, where rounding can pick the wrong
        // cell.
        var move = new Vector3(0.047f, 0, 0.052f);
        Assert.False(GeometryExtensions.IsWalkable(start + move));
        GeometryExtensions.FixupMoveAmount(ref move, start, 0);
        Assert.True(GeometryExtensions.IsWalkable(start + move));
    }

    [GameTheory]
    [InlineData(0.15f, 0, 3, 2, 0, 2)]
    [InlineData(0.05f, 0, 3, 2, 3, 2)]
    [InlineData(0.15f, 0.15f, 4, 3, 0, -5)]
    [InlineData(0.15f, 0.15f, 3, 2.9f, 0, 0)]
    [InlineData(0.15f, 0, -3, 2, -3, 2)]
    public void A_walker_stops_before_closed_cells_and_slips_past_their_ends(
        float x, float z, float vx, float vz, float fixedX, float fixedZ)
    {
        var grid = Field.Make();
        grid.Block(11, 10, 11, 12);
        grid.Block(10, 11, 10, 11);
        if (z == 0)
            grid.CellAt(10, 11).SetBlocked(false);
        world.Frames();
        var place = grid.CellAt(10, 10).Position + new Vector3(x, 0, z);
        var velocity = GeometryExtensions.FixFootStepBaseOnCell(place, new Vector3(vx, 0, vz));
        Assert.Equal((fixedX, fixedZ), (velocity.X, velocity.Z));
    }

    [GameTheory]
    [InlineData(1 / 120f)]
    [InlineData(1 / 60f)]
    [InlineData(1 / 20f)]
    [InlineData(1 / 5f)]
    public void Walking_along_walls_is_the_same_at_every_frame_rate(float seconds)
    {
        var grid = Field.Make();
        grid.Block(25, 0, 25, 39);
        var place = new Vector3(0, 0, -5);
        // FixFootStep takes the way of one frame, not a velocity. Along the wall at x = 2.5 only
        // the 3 per second in z remain, so two seconds lead from -5 to about 1.
        for (var time = 0f; time < 2; time += seconds)
        {
            place += GeometryExtensions.FixFootStep(place, new Vector3(4, 0, 3) * seconds, seconds);
            Assert.True(GeometryExtensions.IsWalkable(place));
        }

        Assert.InRange(place.X, 2.25f, 2.5f);
        // The longest step covers 0.6 in z, and adding up seconds may give one step more or less,
        // hence the wide tolerance.
        Assert.Equal(1, place.Z, 0.7f);
    }

    [GameFact]
    public void Whoever_stands_on_a_closed_cell_is_led_to_the_nearest_open_one()
    {
        var grid = Field.Make();
        grid.Block(10, 10, 14, 14);
        world.Frames();
        // The nearest open cell is (9, 12), two to the left. The direction asked for is given up,
        // but the speed of 3 is kept.
        var way = GeometryExtensions.FixFootStepBaseOnCell(grid.CellAt(11, 12).Position, new Vector3(0, 0, 3));
        Assert.Equal(new Vector3(-3, 0, 0), way);
        world.Expect("当前位置不可走！");
        Assert.Equal(Vector3.Zero, GeometryExtensions.FixFootStepBaseOnCell(new Vector3(500, 0, 0), Vector3.One));
    }

    [GameFact]
    public void Whoever_is_shut_in_finds_the_nearest_place_from_which_he_can_walk_about()
    {
        var grid = Field.Make();
        grid.Block(10, 10, 14, 14);
        grid.CellAt(12, 12).SetBlocked(false);
        grid.CellAt(12, 13).SetBlocked(false);
        // The two open cells form a pocket, so (12, 12) doesn't count although it is nearest. (12,
        // 15) is two cells away, the other sides three or more.
        Assert.Equal(grid.CellAt(12, 15).Position, GeometryExtensions.GetWayOut(grid.CellAt(12, 13).Position));
        Assert.Equal(Vector3.Zero, GeometryExtensions.GetWayOut(Vector3.Zero));
    }

    [GameFact]
    public void Open_places_are_found_near_closed_ones()
    {
        var grid = Field.Make();
        grid.Block(10, 10, 12, 12);
        var middle = grid.CellAt(11, 11).Position;
        GeometryExtensions.GetNearestWalkablePos(grid.CellAt(3, 3).Position, out var place);
        Assert.Equal(grid.CellAt(3, 3).Position, place);
        grid.CellAt(11, 12).SetBlocked(false);
        grid.CellAt(12, 11).SetBlocked(false);
        GeometryExtensions.GetNearestWalkablePos(middle, out place);
        // The place lies on the side facing the start, 0.225 from the centre and so 0.025 inside
        // the edge.
        Assert.Equal(grid.CellAt(11, 12).Position - new Vector3(0, 0, 0.225f), place);

        var target = middle + new Vector3(0.1f, 0, 0);
        GeometryExtensions.GetNearestWalkablePosFrom(middle + new Vector3(5, 0, 0), target, 1, out place);
        // This time the side facing the first argument is taken. That place is 0.625 from the
        // target, within 1 but not within 0.3, and with 0.3 the centre is returned instead.
        Assert.Equal(grid.CellAt(12, 11).Position + new Vector3(0.225f, 0, 0), place);
        GeometryExtensions.GetNearestWalkablePosFrom(middle + new Vector3(5, 0, 0), target, 0.3f, out place);
        Assert.Equal(grid.CellAt(12, 11).Position, place);

        var unit = new GeometryExtensions.ModelProps(0.5f, 0);
        Assert.Equal(grid.CellAt(12, 11), GeometryExtensions.GetNearestWalkableCell(grid, middle, middle + Vector3.UnitX, false, 3, unit));
        // Only (13, 11) is open and shares a side. Diagonally three more are open, but (11, 12)
        // could be reached only between two closed cells, which fits the count of 3.
        Assert.Single(GeometryExtensions.GetWalkableNeighbours(grid, grid.CellAt(12, 11), unit, true));
        Assert.Equal(3, GeometryExtensions.GetWalkableNeighbours(grid, grid.CellAt(12, 11), unit, false).Count());
    }

    [GameFact]
    public void A_random_place_lies_in_the_first_open_directions()
    {
        var grid = Field.Make();
        Assert.True(Vector3.Distance(GeometryExtensions.GetRandomWalkablePos(default, 3), default) > 2.9f);
        grid.Block(0, 20, 39, 39);
        // The result is random, so it is tried repeatedly: all cells from z = 0 on are closed and
        // must never be chosen.
        for (var i = 0; i < 20; i++)
        {
            var place = GeometryExtensions.GetRandomWalkablePos(new Vector3(0, 0, -1), 3);
            Assert.True(place.Z < 0 && GeometryExtensions.IsWalkable(place));
        }

        grid.Block(0, 0, 39, 39);
        Assert.Equal(Vector3.One, GeometryExtensions.GetRandomWalkablePos(Vector3.One, 3));
    }

    [GameFact]
    public void Walking_on_the_ground_allocates_nothing()
    {
        var grid = Field.Make(heights: new float[1600]);
        grid.Block(25, 0, 25, 39);
        world.Frames();
        // A first walk lets one-time allocations happen before counting. The counter covers this
        // thread only, so other threads don't disturb it.
        Walk();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Walk();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        static void Walk()
        {
            var move = new Vector3(3, 0, 1);
            GeometryExtensions.FixupMoveAmount(ref move, default, -3);
            // Leads from 2.2 to 2.4, close to the wall at 2.5, so that the handling of walls is
            // measured too.
            GeometryExtensions.FixFootStep(new Vector3(2.2f, 0, 0), new Vector3(0.2f, 0, 0.1f), 0.05f);
            GeometryExtensions.GetGroundHeight(move);
        }
    }
}
