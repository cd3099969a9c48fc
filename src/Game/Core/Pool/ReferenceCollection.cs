/*
 * Keeps idle objects of one class in a first-in, first-out queue and makes new ones by reflection
 * when it is empty. Acquire takes from the queue or calls Make, and Release clears an object and
 * puts it back. Add and Remove change the stock without touching the acquire and release counts. A
 * set beside the queue tells what is waiting there, so the two have to be changed together.
 */
namespace Zell;

/// <summary>The kept objects of one class, with counts of what became of them.</summary>
public sealed class ReferenceCollection(Type referenceType)
{
    readonly Queue<IReference> m_References = new();
    /// <summary>
    /// Compares by identity, so two objects that are equal by their own Equals still count as two.
    /// It finds a repeated release by one lookup instead of a walk through the queue.
    /// </summary>
    readonly HashSet<IReference> queued = new(ReferenceEqualityComparer.Instance);

    public Type ReferenceType { get; } = referenceType;

    public int UnusedReferenceCount => m_References.Count;

    /// <summary>
    /// Rises with Acquire and falls with each release that is not ignored: three acquires and one
    /// release leave 2.
    /// </summary>
    public int UsingReferenceCount { get; private set; }

    public int AcquireReferenceCount { get; private set; }

    public int ReleaseReferenceCount { get; private set; }

    /// <summary>How many objects had to be made.</summary>
    public int AddReferenceCount { get; private set; }

    /// <summary>How many kept objects were given up.</summary>
    public int RemoveReferenceCount { get; private set; }

    public IReference Acquire()
    {
        UsingReferenceCount++;
        AcquireReferenceCount++;
        if (m_References.Count > 0)
            return Take();

        // Reached only with an empty queue. After Add(2), three calls of Acquire take two kept
        // objects and make one, so AddReferenceCount ends at 3.
        AddReferenceCount++;
        return Make();
    }

    public void Release(IReference reference, bool onlyOnce)
    {
        // Clearing comes before the check for a repeat, so a second release that is ignored still
        // clears the object again.
        reference.Clear();
        // The call of Add has to stand first, because it also records the object when onlyOnce is
        // false. In that mode a repeat passes and is queued and counted once more.
        if (!queued.Add(reference) && onlyOnce)
            return;

        m_References.Enqueue(reference);
        ReleaseReferenceCount++;
        UsingReferenceCount--;
    }

    public void Add(int count)
    {
        AddReferenceCount += count;
        for (; count > 0; count--)
        {
            var made = Make();
            queued.Add(made);
            m_References.Enqueue(made);
        }
    }

    public void Remove(int count)
    {
        // With 3 kept and a request for 10, only 3 go and are counted. Without this limit Dequeue
        // would throw on the empty queue.
        count = Math.Min(count, m_References.Count);
        RemoveReferenceCount += count;
        for (; count > 0; count--)
            Take();
    }

    public void RemoveAll() => Remove(m_References.Count);

    /// <summary>
    /// Acquire hands the result out, while Remove drops it and leaves the object to the garbage
    /// collector.
    /// </summary>
    IReference Take()
    {
        var reference = m_References.Dequeue();
        queued.Remove(reference);
        return reference;
    }

    /// <summary>
    /// Needs a public constructor without parameters; Activator throws a MissingMethodException if
    /// the class has none.
    /// </summary>
    IReference Make() => (IReference)Activator.CreateInstance(ReferenceType)!;
}
