/*
 * Keeps one combined delegate per number in a table of the running thread. AddListener and
 * RemoveListener replace that entry, and Post looks it up and calls it at once on the caller's
 * thread. A listener is therefore reached only by posts from the thread that added it. Cleanup
 * drops the entries whose numbers were not given to MarkAsPermanent on that thread.
 */
namespace Zell.Messages;

/// <summary>
/// Calls the listeners of a number, with up to three arguments. All listeners of a number take the same types; a post with other types
/// reaches nobody. A listener who comes or goes during a post counts from the next one on.
/// </summary>
public static class Messenger
{
    /// <summary>
    /// Neither field has an initializer, since that would run for one thread only; the properties
    /// below create the collections at each thread's first use.
    /// </summary>
    [ThreadStatic] static Dictionary<int, Delegate>? eventTable;
    [ThreadStatic] static List<int>? permanentMessages;

    static Dictionary<int, Delegate> EventTable => eventTable ??= [];

    static List<int> PermanentMessages => permanentMessages ??= [];

    public static void AddListener(int code, Action listener) => Add(code, listener);

    public static void AddListener<T>(int code, Action<T> listener) => Add(code, listener);

    public static void AddListener<T, U>(int code, Action<T, U> listener) => Add(code, listener);

    public static void AddListener<T, U, V>(int code, Action<T, U, V> listener) => Add(code, listener);

    public static void AddListener(IEnumerable<KeyValuePair<int, Delegate>> listeners)
    {
        foreach (var (code, listener) in listeners)
            EventTable[code] = Delegate.Combine(EventTable.GetValueOrDefault(code), listener);
    }

    public static void RemoveListener(int code, Action listener) => Remove(code, listener);

    public static void RemoveListener<T>(int code, Action<T> listener) => Remove(code, listener);

    public static void RemoveListener<T, U>(int code, Action<T, U> listener) => Remove(code, listener);

    public static void RemoveListener<T, U, V>(int code, Action<T, U, V> listener) => Remove(code, listener);

    public static void RemoveListener(IEnumerable<KeyValuePair<int, Delegate>> listeners)
    {
        foreach (var (code, listener) in listeners)
            Store(code, Delegate.Remove(EventTable.GetValueOrDefault(code), listener));
    }

    public static void Post(int code) => Find<Action>(code)?.Invoke();

    /// <summary>
    /// T comes from the declared type of the argument: Post(5, 1) looks for an Action of int, so a
    /// listener that takes a long isn't called.
    /// </summary>
    public static void Post<T>(int code, T first) => Find<Action<T>>(code)?.Invoke(first);

    public static void Post<T, U>(int code, T first, U second) => Find<Action<T, U>>(code)?.Invoke(first, second);

    public static void Post<T, U, V>(int code, T first, U second, V third) => Find<Action<T, U, V>>(code)?.Invoke(first, second, third);

    /// <summary>Keeps the listeners of a number when the others are dropped.</summary>
    public static void MarkAsPermanent(int code) => PermanentMessages.Add(code);

    public static void Cleanup()
    {
        // ToArray finishes the selection first, so that no key is removed while the keys are still
        // being walked.
        foreach (var code in EventTable.Keys.Except(PermanentMessages).ToArray())
            EventTable.Remove(code);
    }

    static T? Find<T>(int code) where T : Delegate => EventTable.GetValueOrDefault(code) as T;

    /// <summary>
    /// The cast throws when the number already has a listener of an unrelated type. A listener that
    /// is added twice runs twice per post.
    /// </summary>
    static void Add<T>(int code, T listener) where T : Delegate =>
        EventTable[code] = Delegate.Combine((T?)EventTable.GetValueOrDefault(code), listener);

    /// <summary>
    /// Finds the listener by method and target and takes out its last entry only; one that was
    /// never added changes nothing.
    /// </summary>
    static void Remove<T>(int code, T listener) where T : Delegate =>
        Store(code, Delegate.Remove((T?)EventTable.GetValueOrDefault(code), listener));

    static void Store(int code, Delegate? left)
    {
        if (left is null)
            EventTable.Remove(code);
        else
            EventTable[code] = left;
    }
}
