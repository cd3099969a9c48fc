/*
 * Checks what shuts or prices the cells of a grid, and how scenery answers to whoever comes near.
 * Field.Make lays the grid, a component or CoveredCells closes cells on it, and IsWalkable is then
 * asked with different arguments, since a closed cell can still let some through. Closing has to
 * be undone exactly, so most of the obstacle tests also open the cells again and look once more.
 * The later tests move a player or a vehicle and let frames pass before they look at activation,
 * material or scale.
 */
using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Game.Tests.Scene;

public class ObstacleTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_thing_to_attack_closes_its_cells_to_those_without_other_attributes()
    {
        var grid = Field.Make();
        var item = new SceneObject("crate");
        item.Add<BoxCollider>();
        // Two colliders sit on the same crate, yet a single DisableObstacles has to make the cell
        // walkable again.
        item.Add<BoxCollider>().Size = new Vector3(0.2f);
        var obstacle = item.Add<AttackEntityObstacle>();
        var cell = grid.GetCell(new Vector3(0.1f));
        // The same closed cell refuses 0 and 2 but lets 1 and -1 through, so the answer depends on
        // who asks and not on the cell alone.
        Assert.Equal((false, false, true, true), (cell.IsWalkable(0), cell.IsWalkable(2), cell.IsWalkable(1), cell.IsWalkable(-1)));
        Assert.True(grid.GetCell(new Vector3(0.6f)).IsWalkable(0));
        obstacle.DisableObstacles();
        Assert.True(cell.IsWalkable(0));
    }

    [GameTheory]
    [InlineData(0.6f, true)]
    [InlineData(2, false)]
    public void A_blow_passes_over_a_chest_but_not_through_a_tree(float height, bool passes)
    {
        var grid = Field.Make(heights: new float[1600]);
        var box = new SceneObject("thing").Add<BoxCollider>();
        box.Size = new Vector3(1, height, 1);
        // Lifts the box by half its height so that it stands on the ground: a height of 2 reaches
        // from 0 to 2, not from -1 to 1.
        box.Center = Vector3.UnitY * height / 2;
        var covered = new CoveredCells();
        covered.Close(grid, [box]);
        var cell = grid.GetCell(new Vector3(0.1f));
        // Walking is barred at both heights; only the query with -3, the blow, tells the low box
        // from the high one.
        Assert.Equal((false, passes), (cell.IsWalkable(0), cell.IsWalkable(-3)));
        covered.Open();
        Assert.True(cell.IsWalkable(0));
    }

    [GameFact]
    public void A_blow_passes_a_turned_locker_beside_its_corner_but_not_through_its_side()
    {
        var grid = Field.Make(heights: new float[1600]);
        var box = new SceneObject("locker").Add<BoxCollider>();
        box.Size = new Vector3(0.8f, 1.9f, 0.5f);
        box.Transform.Position = new Vector3(0.4f, 0.95f, 0);
        box.Transform.Rotation = Rotation.Yaw(30);
        new CoveredCells().Close(grid, [box]);
        // Seen along the locker's own axes, the corner point is 0.44 from its middle plane, beyond
        // the half depth of 0.25, while the side point is 0.12 from it and so inside. The box
        // still touches the first point's cell, which is why walking is barred there although a
        // blow gets by.
        GridCell corner = grid.GetCell(new Vector3(-0.05f, 0, -0.25f)), side = grid.GetCell(new Vector3(0.6f, 0, -0.25f));
        Assert.Equal((false, true, false), (corner.IsWalkable(0), corner.IsWalkable(-3), side.IsWalkable(-3)));
    }

    [GameFact]
    public void A_dynamic_obstacle_stands_in_one_place_at_a_time_and_goes_with_its_grid()
    {
        var grid = Field.Make();
        var obstacle = new SceneObject("gate").Add<QxDynamicObstacle>();
        obstacle.supportDynamicGrids = true;
        obstacle.exceptionsMask = (int)AttributeExtType.MonsterPassOnly;
        // Lets the obstacle start before ToggleRange is called on it.
        world.Frames();
        GridCell first = grid.GetCell(new Vector3(0.1f)), second = grid.GetCell(new Vector3(5));
        // The bounds are 0.2 wide around the cell's own position, so that they close this cell and
        // leave its neighbours alone.
        obstacle.ToggleRange(true, new Bounds(first.Position, new Vector3(0.2f)));
        Assert.Equal((false, true), (first.IsWalkable(0), first.IsWalkable(4)));
        // No call switches the first range off: moving to the second must free the first cell by
        // itself.
        obstacle.ToggleRange(true, new Bounds(second.Position, new Vector3(0.2f)));
        Assert.Equal((true, false, true), (first.IsWalkable(0), second.IsWalkable(0), obstacle.IsBlocking));

        var component = world.World.Scenes.Find<GridComponent>()!;
        // When the grid goes, the obstacle has to forget its range, and a toggle without a grid
        // must not count as blocking. After Initialize the same call works again.
        component.Disable();
        Assert.Equal((true, false), (second.IsWalkable(0), obstacle.IsBlocking));
        obstacle.ToggleRange(true, new Bounds(second.Position, new Vector3(0.2f)));
        Assert.False(obstacle.IsBlocking);
        component.Initialize();
        obstacle.ToggleRange(true, new Bounds(second.Position, new Vector3(0.2f)));
        Assert.True(obstacle.IsBlocking);
        obstacle.Object.DestroyNow();
        Assert.True(second.IsWalkable(0));
    }

    [GameFact]
    public void An_obstacle_off_the_grid_says_so()
    {
        // No grid is made here and supportDynamicGrids is left as it is, so starting must log the
        // hint expected below.
        new SceneObject("gate").Add<QxDynamicObstacle>();
        world.Frames();
        world.Expect("'supportDynamicGrids' set to true");
    }

    [GameFact]
    public void Costs_are_read_column_by_column_and_bend_ways()
    {
        Field.Make();
        var factory = new SceneObject("costs").Add<QxCostFactory>();
        factory._sizeX = 2;
        factory._sizeZ = 3;
        // The costs run along z first, so the index is x * 3 + z, with cells of 0.5. The point
        // (0.7, 1.2) is in column 1, row 2, which gives index 5 and the cost 500; (0.5, 0) gives
        // index 3.
        factory._costInfo = [0, 1, 2, 3, 4, 500];
        Assert.Equal(500, factory.GetCost(new Vector3(0.7f, 0, 1.2f)));
        Assert.Equal(3, factory.GetCost(new Vector3(0.5f, 0, 0)));
        // Points outside cost nothing. -0.1 has to be rounded down to column -1, since cutting it
        // to 0 would find the cost 2, and 1.5 is already row 3 of rows 0 to 2.
        Assert.Equal((0, 0), (factory.GetCost(new Vector3(-0.1f, 0, 1)), factory.GetCost(new Vector3(0, 0, 1.5f))));

        var requester = new PathResultRequester();
        // The line runs at z = 1.25 straight through the cell that costs 500, so a cheap way needs
        // extra corners. The result is still null right after the call because the search finishes
        // in a later frame.
        requester.RequestRouteResult(0.5f, new Vector3(-4.25f, 0, 1.25f), new Vector3(4.25f, 0, 1.25f));
        Assert.Null(requester.RequestResult);
        world.Until(() => requester.RequestResult is not null, "the way around the dear cell");
        Assert.InRange(requester.RequestResult!.Path!.Count, 3, 5);
        // Destroying the factory must take its costs along: the same way is then a straight line
        // of two points.
        factory.Object.DestroyNow();
        var display = new QxPathRequester();
        display.RequsteDisplayRoute(0.5f, new Vector3(-4.25f, 0, 1.25f), new Vector3(4.25f, 0, 1.25f));
        world.Until(() => display.RequestResult is not null, "the straight way");
        Assert.Equal(2, display.RequestResult!.Count);
    }

    [GameFact]
    public void Children_wake_near_the_player_and_everywhere_for_the_bird()
    {
        var player = Field.Player();
        var scenery = new SceneObject("scenery");
        var near = new SceneObject("near", scenery);
        var far = new SceneObject("far", scenery);
        // Along x the far child is 50.5 away from the player at 2, then 49.7 at 2.8 and 49.4 at
        // 3.1. The second place is still not enough to wake it, the third is.
        far.Transform.Position = new Vector3(52.5f, 30, 0);
        scenery.Add<DynamicActivater>();
        player.Position = new Vector3(2, 0, 0);
        world.Frames();
        Assert.Equal((true, false), (near.ActiveSelf, far.ActiveSelf));
        player.Position = new Vector3(2.8f, 0, 0);
        world.Frames();
        Assert.False(far.ActiveSelf);
        player.Position = new Vector3(3.1f, 0, 0);
        world.Frames();
        Assert.True(far.ActiveSelf);
        player.Position = new Vector3(-60, 0, 0);
        world.Frames();
        Assert.Equal((false, false), (near.ActiveSelf, far.ActiveSelf));
        // At -62 both children are farther away than before, so nothing but the bird view can have
        // woken them.
        DynamicActivater.useBirdView = true;
        player.Position = new Vector3(-62, 0, 0);
        world.Frames();
        Assert.Equal((true, true), (near.ActiveSelf, far.ActiveSelf));
    }

    [GameFact]
    public void A_plant_bends_away_from_the_player_for_a_while()
    {
        var player = Field.Player();
        player.Velocity = new Vector3(0, 0, 4);
        var plant = new SceneObject("plant");
        plant.Add<BoxCollider>().IsTrigger = true;
        var material = new Material("Plant");
        var renderer = plant.Add<MeshRenderer>();
        renderer.Materials = [material];
        plant.Add<PlantDistort>();
        // The trigger is touched by this tagged body, while the direction and strength of the bend
        // come from the velocity of the player made above.
        var walker = new SceneObject("walker") { Tag = "Player" };
        walker.Add<BoxCollider>();
        walker.Add<RigidBody>();
        world.Frames();
        world.Frames(2, 0.1f);
        Assert.Equal(2, renderer.Materials[0].GetVector("_Force").Z, 0.01f);
        // The renderer must get a material of its own while the plant bends; a force set on the
        // shared one would bend whatever else uses it. Two seconds later the shared one is back.
        Assert.NotSame(material, renderer.Materials[0]);
        world.Frames(20, 0.1f);
        Assert.Same(material, renderer.Materials[0]);
    }

    [GameFact]
    public void What_a_vehicle_presses_flat_stands_upright_where_it_is_streamed_to()
    {
        Field.Player();
        var plant = new SceneObject("plant");
        plant.Add<BoxCollider>().IsTrigger = true;
        plant.Add<Trampled>();
        var vehicle = new SceneObject("van");
        vehicle.Add<BoxCollider>();
        vehicle.Add<RigidBody>();
        // Without a ChariotComponent the van may stand on the plant for a second and press
        // nothing.
        world.Frames(10, 0.1f);
        Assert.Equal(1, plant.Transform.LocalScale.Y);
        // The component is added switched off and must still mark the van as a vehicle.
        vehicle.Add<ChariotComponent>().Enabled = false;
        // The van drives off and returns so that it enters the trigger anew, this time as a
        // vehicle.
        vehicle.Transform.Position = Vector3.UnitX * 9;
        world.Frames(2, 0.1f);
        vehicle.Transform.Position = Vector3.Zero;
        world.Frames(10, 0.1f);
        Assert.Equal(0.2f, plant.Transform.LocalScale.Y, 0.01f);
        // Switching the plant off must undo the pressing at once, without a frame in between, or
        // it would come back flat at its next place.
        plant.SetActive(false);
        Assert.Equal(1, plant.Transform.LocalScale.Y);
    }
}
