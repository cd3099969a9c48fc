/*
 * Checks how a car on four wheels drives, steers, brakes and gets along with obstacles. The
 * constructor builds a box 2 wide and 4 long with its wheels, at the origin and facing along Z.
 * Drive sets the wheels and runs the world for a time, and tests then look at where the car is.
 * Place and speed carry over from one Drive to the next, so the order of calls matters within a
 * test.
 */
using System.Numerics;

namespace Engine.Tests.Collisions;

public class CarTests : IDisposable
{
    readonly TestWorld world = new();
    readonly SceneObject car = new("car");
    readonly List<Wheel> wheels = [];

    public CarTests()
    {
        car.Add<BoxCollider>().Size = new Vector3(2, 1.5f, 4);
        car.Add<RigidBody>().Mass = 5000;
        // The front pair comes first, as Drive steers the wheels at 0 and 1.
        foreach (var place in new Vector3[] { new(-1, 0, 1.4f), new(1, 0, 1.4f), new(-1, 0, -1.4f), new(1, 0, -1.4f) })
        {
            var item = new SceneObject("wheel", car);
            item.Transform.LocalPosition = place;
            wheels.Add(item.Add<Wheel>());
        }
    }

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Torque_drives_steering_turns_and_brakes_stop()
    {
        Drive(torque: 1500, seconds: 3);
        Assert.InRange(car.Transform.Position.Z, 5, 20);
        Assert.Equal(0, car.Transform.Position.X, 3);
        Assert.InRange(wheels[0].Rpm, 100, 300);
        wheels[0].GetPose(out var place, out _);
        Assert.Equal(car.Transform.ToWorld(new Vector3(-1, 0, 1.4f)), place);

        Drive(torque: 0, seconds: 0.5f, steer: 30);
        Assert.InRange(car.Transform.Angles.Y, 10, 120);
        Assert.True(car.Transform.Position.X > 0.1f);

        Drive(torque: 0, seconds: 2, brake: 500);
        Assert.Equal(0, wheels[0].Rpm);

        Drive(torque: -1500, seconds: 1);
        Assert.True(wheels[0].Rpm < 0);
    }

    [GameFact]
    public void A_wall_stops_the_car_and_it_can_back_away()
    {
        // The wall's near face is at 7.5 and the car reaches 2 ahead of its middle, so it can get
        // to 5.5 at most.
        var wall = new SceneObject("wall");
        wall.Transform.Position = new Vector3(0, 0, 8);
        wall.Add<BoxCollider>().Size = new Vector3(10, 3, 1);
        Drive(torque: 3000, seconds: 4);
        Assert.InRange(car.Transform.Position.Z, 5, 5.5f);
        Drive(torque: -3000, seconds: 2);
        Assert.True(car.Transform.Position.Z < 4);
    }

    /// <summary>What is narrow is passed without steering, on the side where less of it stands, and any wall along the way that the wheels point.</summary>
    [GameTheory]
    [InlineData(0.7f, 0.6f, 0, -1)]
    [InlineData(-0.7f, 0.6f, 0, 1)]
    [InlineData(0, 2.4f, 0, -1)]
    [InlineData(0, 0.6f, 30, 1)]
    [InlineData(0, 30, 30, 1)]
    [InlineData(0, 30, -30, -1)]
    public void A_car_that_pushes_works_itself_past_what_it_touches(float middle, float width, float steer, int side)
    {
        // The sign of side is where X must end up. In the first case the thing spans 0.4 to 1.0
        // and the car -1 to 1, so the left is the shorter way round. A thing in the very middle is
        // passed on the left as well. With steering the car may slide along a wall, so getting
        // beyond it is asked only without.
        var thing = new SceneObject("thing");
        thing.Transform.Position = new Vector3(middle, 0, 4);
        thing.Add<BoxCollider>().Size = new Vector3(width, 3, 0.6f);
        Drive(torque: 3000, seconds: 6, steer);
        Assert.True(car.Transform.Position.X * side > 0.3f);
        Assert.True(steer != 0 || car.Transform.Position.Z > 5);
    }

    [GameTheory]
    [InlineData(1, 20, 30)]
    [InlineData(0, 6, 16)]
    public void A_car_keeps_on_through_what_it_runs_over_as_fast_as_that_leaves_it(float rest, float least, float most)
    {
        var thing = new SceneObject("thing");
        thing.Transform.Position = new Vector3(0, 0, 6);
        thing.Add<BoxCollider>().Size = new Vector3(30, 3, 0.6f);
        // The collider is disabled at the first touch, so that it doesn't stand in the way
        // afterwards. With a rest of 0 the car must gain its speed again from the torque, hence
        // the lower range.
        car.Get<RigidBody>()!.RunsOver = (other, _) =>
        {
            other.Enabled = false;
            car.Get<RigidBody>()!.Slow(rest);
            return true;
        };
        Drive(torque: 3000, seconds: 3);
        Assert.InRange(car.Transform.Position.Z, least, most);
    }

    /// <summary>It turns on its back wheels, so that a tree can come to stand within its side.</summary>
    [GameFact]
    public void A_car_that_has_swung_against_a_tree_backs_past_it()
    {
        var tree = new SceneObject("tree");
        // The tree spans 0.8 to 1.4 across, while the car's side is at 1, so they overlap from the
        // start.
        tree.Transform.Position = new Vector3(1.1f, 0, -1.2f);
        tree.Add<BoxCollider>().Size = new Vector3(0.6f, 3, 0.6f);
        Drive(torque: -3000, seconds: 3);
        Assert.True(car.Transform.Position.Z < -3);
    }

    /// <summary>Pushing and turning it can get in deeper than it could back out, but it remembers its way.</summary>
    [GameFact]
    public void A_car_that_is_wedged_at_both_ends_backs_out_as_it_has_come()
    {
        Drive(torque: 3000, seconds: 3);
        var place = car.Transform.Position.Z;
        foreach (var side in (int[])[-1, 1])
        {
            var thing = new SceneObject("thing");
            // Each block begins 1.5 from the car's middle, half a unit inside its end, and covers
            // its whole width. The drive before gives the car a way to go back along.
            thing.Transform.Position = new Vector3(0.5f * side, 0, place + 2 * side);
            thing.Add<BoxCollider>().Size = new Vector3(6, 3, 1);
        }

        Drive(torque: 3000, seconds: 1);
        Assert.Equal(place, car.Transform.Position.Z, 1);
        Drive(torque: -3000, seconds: 3);
        Assert.True(car.Transform.Position.Z < place - 4);
    }

    /// <summary>
    /// Sets torque, brake and steering anew on all wheels, so nothing is left from the call before,
    /// then runs 60 frames for each second.
    /// </summary>
    void Drive(float torque, float seconds, float steer = 0, float brake = 0)
    {
        for (var i = 0; i < wheels.Count; i++)
        {
            wheels[i].MotorTorque = torque;
            wheels[i].BrakeTorque = brake;
            wheels[i].SteerAngle = i < 2 ? steer : 0;
        }

        world.Frames((int)(seconds * 60));
    }
}
