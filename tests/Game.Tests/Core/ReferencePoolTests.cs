/*
 * Checks that ReferencePool clears and reuses released objects, and that its counters keep step.
 */
using Zell;

namespace Game.Tests.Core;

public class ReferencePoolTests
{
    [GameFact]
    public void Released_objects_come_back_cleared_and_only_once()
    {
        var first = ReferencePool.Acquire<Hit>();
        first.Damage = 5;
        ReferencePool.Release(first);
        ReferencePool.Release(first);
        ReferencePool.Release(null);
        Assert.Same(first, ReferencePool.Acquire(typeof(Hit)));
        Assert.Equal(0, first.Damage);
        Assert.NotSame(first, ReferencePool.Acquire<Hit>());
        var pool = ReferencePool.GetReferenceCollection(typeof(Hit));
        // Two objects were made for three acquisitions, and both are out. The second release of
        // the same object and the release of null are not counted.
        Assert.Equal((2, 2, 3, 1),
            (pool.AddReferenceCount, pool.UsingReferenceCount, pool.AcquireReferenceCount, pool.ReleaseReferenceCount));

        ReferencePool.Add(typeof(Hit), 3);
        // Asking for more than there is removes just the three unused ones.
        ReferencePool.Remove(typeof(Hit), 10);
        Assert.Equal((0, 3), (pool.UnusedReferenceCount, pool.RemoveReferenceCount));
        // A type must be a concrete class that implements IReference; the interface itself and
        // string are refused.
        Assert.Throws<ArgumentException>(() => ReferencePool.Acquire(typeof(IReference)));
        Assert.Throws<ArgumentException>(() => ReferencePool.Acquire(typeof(string)));
    }

    sealed class Hit : IReference
    {
        public int Damage { get; set; }

        public void Clear() => Damage = 0;
    }
}
