using System.Numerics;

namespace Engine.Tests.Collisions;

public class TriggerTests : IDisposable
{
    readonly TestWorld world = new();
    readonly Listener listener;
    readonly SceneObject zone = new("zone");
    readonly SceneObject walker = new("walker") { Tag = "Player" };

    public TriggerTests()
    {
        zone.Transform.LocalAngles = new Vector3(0, 45, 0);
        var box = zone.Add<BoxCollider>();
        box.IsTrigger = true;
        box.Size = new Vector3(4);
        listener = zone.Add<Listener>();
        walker.Transform.Position = new Vector3(10, 0, 0);
        walker.Add<BoxCollider>();
        walker.Add<RigidBody>().IsKinematic = true;
    }

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_trigger_tells_once_who_enters_and_leaves()
    {
        Walk(10, 0);
        Assert.Equal("", listener.Heard);
        Walk(2.2f, 2.2f);
        Assert.Equal("", listener.Heard);
        Walk(2.2f, 0);
        Walk(0, 0);
        Assert.Equal("+Player", listener.Heard);
        Walk(5, 0);
        Assert.Equal("+Player-Player", listener.Heard);
    }

    [GameFact]
    public void Who_vanishes_in_a_trigger_has_left_it()
    {
        Walk(0, 0);
        walker.Destroy();
        world.Frames(3);
        Assert.Equal("+Player-Player", listener.Heard);
    }

    [GameFact]
    public void A_trigger_that_switches_itself_off_hears_nothing_more_and_stops_no_ray()
    {
        Assert.False(Physics.Current.Cast(new Ray(new Vector3(0, 10, 0), -Vector3.UnitY), out _));
        Assert.True(Physics.Current.Cast(new Ray(new Vector3(0, 10, 0), -Vector3.UnitY), out _, alsoTriggers: true));
        listener.SwitchesOff = true;
        Walk(0, 0);
        Walk(5, 0);
        Assert.Equal("+Player", listener.Heard);
    }

    void Walk(float x, float z)
    {
        walker.Transform.Position = new Vector3(x, 0, z);
        world.Frames(2);
    }

    sealed class Listener : Component, ITriggerListener
    {
        public string Heard { get; private set; } = "";

        public bool SwitchesOff { get; set; }

        public void OnEntered(Collider other)
        {
            Heard += "+" + other.Object.Tag;
            if (SwitchesOff)
                Object.SetActive(false);
        }

        public void OnLeft(Collider other) => Heard += "-" + other.Object.Tag;
    }
}
