using System.Diagnostics.CodeAnalysis;

namespace Zell.UI;

/// <summary>
/// Children that may come and go while they are called: a new one is still reached in the same round, one that has
/// left is not, and nobody is missed.
/// </summary>
public sealed class CtrlList<T> where T : class
{
    readonly List<T?> items = [];
    int rounds;
    bool hasGaps;

    public int Count => items.Count(item => item is not null);

    public void Add(T item) => items.Add(item);

    /// <summary>Takes the first mention of a child off the list.</summary>
    public void Remove(T item)
    {
        var index = items.IndexOf(item);
        if (index < 0)
            return;

        if (rounds == 0)
            items.RemoveAt(index);
        else
        {
            items[index] = null;
            hasGaps = true;
        }
    }

    public Round GetEnumerator() => new(this);

    void EndRound()
    {
        rounds--;
        if (rounds > 0 || !hasGaps)
            return;

        items.RemoveAll(item => item is null);
        hasGaps = false;
    }

    /// <summary>One walk through the children.</summary>
    public struct Round : IDisposable
    {
        readonly CtrlList<T> list;
        int index = -1;

        internal Round(CtrlList<T> list)
        {
            this.list = list;
            list.rounds++;
        }

        [AllowNull]
        public T Current { get; private set; }

        public bool MoveNext()
        {
            do
                index++;
            while (index < list.items.Count && list.items[index] is null);

            Current = index < list.items.Count ? list.items[index] : null;
            return Current is not null;
        }

        public readonly void Dispose() => list.EndRound();
    }
}
