/*
 * Finds the ReferenceCollection for a class and passes each request on to it, making the
 * collection on first use. An object goes round from Acquire to its user and by Release back to
 * the queue of its runtime class. The collections and the strict setting belong to the current
 * thread, so nothing is locked, and an object released on another thread lands in that thread's
 * pool.
 */
namespace Zell;

/// <summary>Keeps cleared objects of each class, to be used again instead of making new ones.</summary>
public static class ReferencePool
{
    /// <summary>
    /// An initialiser on a ThreadStatic field runs on one thread only, so the field starts as null
    /// elsewhere and Collections fills it on first use.
    /// </summary>
    [ThreadStatic] static Dictionary<Type, ReferenceCollection>? s_ReferenceCollections;
    /// <summary>
    /// Stored the other way round because the field is false on each new thread, which makes the
    /// strict check on by default there. Setting EnableStrictCheck changes only the calling thread.
    /// </summary>
    [ThreadStatic] static bool skipsStrictCheck;

    /// <summary>The number of classes that have been pooled.</summary>
    public static int Count => Collections.Count;

    /// <summary>Whether classes are checked and a second release of the same object is ignored.</summary>
    public static bool EnableStrictCheck
    {
        get => !skipsStrictCheck;
        set => skipsStrictCheck = !value;
    }

    static Dictionary<Type, ReferenceCollection> Collections => s_ReferenceCollections ??= [];

    /// <summary>
    /// The constraints let the compiler see to what CheckReferenceType tests at run time, so that
    /// check is not called here.
    /// </summary>
    public static T Acquire<T>() where T : class, IReference, new() => (T)GetReferenceCollection(typeof(T)).Acquire();

    public static IReference Acquire(Type type)
    {
        CheckReferenceType(type);
        return GetReferenceCollection(type).Acquire();
    }

    /// <summary>Clears an object and keeps it for later.</summary>
    public static void Release(IReference? reference)
    {
        if (reference is null)
            return;

        // Uses the runtime class and not the type of the caller's variable, so an object held as a
        // base class still returns to its own collection.
        CheckReferenceType(reference.GetType());
        GetReferenceCollection(reference.GetType()).Release(reference, EnableStrictCheck);
    }

    public static void Add(Type type, int count) => GetReferenceCollection(type).Add(count);

    public static void Remove(Type type, int count) => GetReferenceCollection(type).Remove(count);

    public static void RemoveAll<T>() where T : class, IReference => RemoveAll(typeof(T));

    public static void RemoveAll(Type type) => GetReferenceCollection(type).RemoveAll();

    public static void ClearAll()
    {
        // Emptying a collection leaves the dictionary alone, so the loop may run over it. Clearing
        // afterwards drops the collections with their counts, and the next request starts a new
        // one at zero.
        foreach (var collection in Collections.Values)
            collection.RemoveAll();
        Collections.Clear();
    }

    /// <summary>
    /// Looking up is enough to make a collection: even Remove for a class not seen before adds an
    /// empty one, and Count goes up by one.
    /// </summary>
    public static ReferenceCollection GetReferenceCollection(Type type)
    {
        if (type is null)
            throw new ArgumentException("ReferenceType is invalid.");

        if (!Collections.TryGetValue(type, out var collection))
            Collections[type] = collection = new ReferenceCollection(type);
        return collection;
    }

    static void CheckReferenceType(Type type)
    {
        if (!EnableStrictCheck)
            return;

        if (type is null)
            throw new ArgumentException("Reference type is invalid.");
        // Turns away interfaces and structs by the first test and abstract classes by the second,
        // since none of them can be made and kept as a class object.
        if (!type.IsClass || type.IsAbstract)
            throw new ArgumentException("Reference type is not a non-abstract class type.");
        if (!typeof(IReference).IsAssignableFrom(type))
            throw new ArgumentException($"Reference type '{type.FullName}' is invalid.");
    }
}
