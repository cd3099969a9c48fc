/*
 * Checks what a copy made from a Template shares with its original and what it has for itself. A
 * detached lamp with a child is given references to its own parts and to an outside object, then
 * instantiated. Setup is not called on the copy, so its values come from the copying.
 */
using System.Numerics;

namespace Engine.Tests.Assets;

public class CopierTests
{
    [GameFact]
    public void A_copy_has_its_own_data_and_refers_to_its_own_parts()
    {
        using var world = new TestWorld();
        var outside = new SceneObject("outside");
        var original = SceneObject.Detached("lamp");
        var child = SceneObject.Detached("bulb");
        child.SetParentForTemplate(original);
        child.SetActive(false);
        child.Transform.LocalPosition = Vector3.UnitY;
        var lamp = original.Add<Lamp>();
        lamp.Setup(7, child, outside);
        // A listener belongs to the original alone, so the copy's event must be empty.
        lamp.Lit += () => { };

        var copy = new Template(original).Instantiate();
        var made = copy.Get<Lamp>()!;
        Assert.Equal("lamp(Clone)", copy.Name);
        Assert.Equal(Vector3.UnitY, copy[0].Transform.Position);
        Assert.False(copy[0].ActiveSelf);
        Assert.Equal(7, made.Watts);
        Assert.Same(copy[0], made.Bulb);
        Assert.Same(copy[0], made.Bulbs[0]);
        Assert.Same(copy[0].Transform, made.Places[0]);
        Assert.Same(outside, made.Wall);
        // Two references to one list must lead to one new list, not to two equal ones.
        Assert.Same(made.Bulbs, made.SameBulbs);
        Assert.NotSame(lamp.Bulbs, made.Bulbs);
        Assert.False(made.HasListener);
        Assert.Equal(0, made.Counter);
    }

    sealed class Lamp : Component
    {
        [NotCopied] int counter;

        public event Action? Lit;

        public int Watts { get; private set; }

        public SceneObject? Bulb { get; private set; }

        public SceneObject? Wall { get; private set; }

        public List<SceneObject> Bulbs { get; private set; } = [];

        public List<SceneObject>? SameBulbs { get; private set; }

        public Transform[] Places { get; private set; } = [];

        public bool HasListener => Lit is not null;

        public int Counter => counter;

        public void Setup(int watts, SceneObject bulb, SceneObject wall)
        {
            Watts = watts;
            Bulb = bulb;
            Wall = wall;
            // Differs from the 0 that a new Lamp starts with, so a counter copied in spite of
            // NotCopied would be noticed.
            counter = 5;
            Bulbs.Add(bulb);
            SameBulbs = Bulbs;
            Places = [bulb.Transform];
        }
    }
}
