/*
 * Keeps solid colliders and triggers in two trees and answers ray and box questions through small
 * visitor structs, which apply the layer mask and the collider's own test. Moved colliders wait in
 * a shared list, and Settle must bring their leaves up to date before a tree is searched. Two
 * world steps, registered on construction, drive the cars in the fixed stage and update the
 * trigger contacts in the frame stage, both from the same list of bodies.
 */
namespace Engine;

/// <summary>
/// Answers what a ray hits and what stands in a box, tells triggers who enters them, and moves cars. Nothing else pushes or falls.
/// </summary>
public sealed class Physics
{
    const float Far = 1e6f;

    readonly BoxTree solids = new();
    readonly BoxTree triggers = new();
    readonly List<Collider> moved = [];
    readonly List<RigidBody> bodies = [];
    readonly TriggerContacts contacts = new();

    public Physics()
    {
        World.Current.AddStep(FrameStage.Fixed, DriveCars);
        World.Current.AddStep(FrameStage.Frame, UpdateTriggers);
    }

    public static Physics Current => World.Current.Get<Physics>();

    /// <summary>Finds the first collider on a ray. Colliders in which the ray begins don't count.</summary>
    public bool Cast(Ray ray, out RayHit hit, float length = Far, int mask = Layers.Everything, bool alsoTriggers = false)
    {
        Settle();
        var nearest = new Nearest(ray, mask);
        length = MathF.Min(length, Far);
        solids.Cast(ray, length, ref nearest);
        // Triggers are searched only as far as the nearest solid hit: with a wall at 5, a trigger
        // at 3 replaces it and one at 8 is not reported.
        if (alsoTriggers)
            triggers.Cast(ray, nearest.Collider is null ? length : nearest.Distance, ref nearest);
        hit = nearest.Collider is { } collider ? new RayHit(collider, ray.At(nearest.Distance), nearest.Distance) : default;
        return nearest.Collider is not null;
    }

    /// <summary>Lists everything on a ray, the nearest first.</summary>
    public void CastAll(Ray ray, List<RayHit> hits, float length = Far, int mask = Layers.Everything, bool alsoTriggers = false)
    {
        Settle();
        hits.Clear();
        var all = new All(ray, mask, hits);
        length = MathF.Min(length, Far);
        solids.Cast(ray, length, ref all);
        if (alsoTriggers)
            triggers.Cast(ray, length, ref all);
        // Triggers were appended after the solids, so the sort is what puts the hits in order;
        // equal distances come in no fixed order.
        hits.Sort((a, b) => a.Distance.CompareTo(b.Distance));
    }

    /// <summary>Lists the colliders that touch a box along the world's axes.</summary>
    public void FindTouching(Bounds box, List<Collider> found, int mask = Layers.Everything, bool alsoTriggers = false)
    {
        found.Clear();
        Collect(box, new TurnedBox(box), found, mask, solids);
        if (alsoTriggers)
            Collect(box, new TurnedBox(box), found, mask, triggers);
    }

    internal void FindTouching(Collider collider, List<Collider> found, int mask)
    {
        found.Clear();
        Collect(collider.Bounds, collider.Box, found, mask, solids);
    }

    internal void FindTriggers(Collider collider, List<Collider> found)
    {
        found.Clear();
        if (triggers.Count > 0)
            Collect(collider.Bounds, collider.Box, found, Layers.Everything, triggers);
    }

    internal void Add(Collider collider) => TreeOf(collider).Add(collider);

    internal void Remove(Collider collider)
    {
        if (collider.Leaf >= 0)
            TreeOf(collider).Remove(collider);
    }

    internal void Add(RigidBody body) => bodies.Add(body);

    internal void Remove(RigidBody body) => bodies.Remove(body);

    internal void NoteMove(Collider collider)
    {
        collider.HasMoved = true;
        moved.Add(collider);
    }

    /// <summary>
    /// Goes by IsTrigger as it is now, so a collider must be removed before the flag changes and
    /// added again after it, or the wrong tree is asked to move or remove it.
    /// </summary>
    BoxTree TreeOf(Collider collider) => collider.IsTrigger ? triggers : solids;

    /// <summary>
    /// The bounds pick candidates from the tree and the turned box decides in Touching, so a tilted
    /// box doesn't catch what only its bounds reach.
    /// </summary>
    void Collect(Bounds bounds, in TurnedBox box, List<Collider> found, int mask, BoxTree tree)
    {
        Settle();
        var touching = new Touching(box, mask, found);
        tree.Visit(bounds, ref touching);
    }

    /// <summary>Takes the moves since the last question into account.</summary>
    void Settle()
    {
        foreach (var collider in moved)
        {
            collider.HasMoved = false;
            // A collider that was queued but is in no tree by now has no leaf to move.
            if (collider.Leaf >= 0)
                TreeOf(collider).Move(collider);
        }

        moved.Clear();
    }

    void UpdateTriggers()
    {
        Settle();
        contacts.Update(this, bodies);
    }

    void DriveCars()
    {
        // Bodies without a car are passed over. Counting by index lets the loop go on if a step
        // changes the list, where a foreach would throw.
        for (var i = 0; i < bodies.Count; i++)
            bodies[i].Car?.Step(World.FixedStep);
    }

    struct Nearest(Ray ray, int mask) : IRayVisitor
    {
        public Collider? Collider { get; private set; }

        public float Distance { get; private set; }

        public float Visit(Collider collider, float length)
        {
            if (!Layers.Has(mask, collider.Object.Layer) || !collider.Cast(ray, length, out var distance))
                return length;

            // Replaces the earlier hit without comparing, so it relies on the returned distance
            // being the length of the next visit: after a hit at 5, the next collider is asked
            // only up to 5.
            Collider = collider;
            return Distance = distance;
        }
    }

    readonly struct All(Ray ray, int mask, List<RayHit> hits) : IRayVisitor
    {
        public float Visit(Collider collider, float length)
        {
            if (Layers.Has(mask, collider.Object.Layer) && collider.Cast(ray, length, out var distance))
                hits.Add(new RayHit(collider, ray.At(distance), distance));
            // The length stays whole, so a near hit doesn't hide those behind it.
            return length;
        }
    }

    readonly struct Touching(TurnedBox box, int mask, List<Collider> found) : IBoxVisitor
    {
        public void Visit(Collider collider)
        {
            if (Layers.Has(mask, collider.Object.Layer) && collider.Touches(box))
                found.Add(collider);
        }
    }
}
