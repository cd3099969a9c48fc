namespace Engine;

/// <summary>Hands out the cheapest node first. Among equal ones the nearest to the goal comes first.</summary>
sealed class NodeHeap
{
    Entry[] entries = new Entry[1024];

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public void Push(int node, int cost, int distance)
    {
        if (Count == entries.Length)
            Array.Resize(ref entries, Count * 2);

        var entry = new Entry((long)(cost + distance) << 32 | (uint)distance, node);
        var place = Count++;
        while (place > 0)
        {
            var above = (place - 1) / 4;
            if (entries[above].Key <= entry.Key)
                break;

            entries[place] = entries[above];
            place = above;
        }

        entries[place] = entry;
    }

    public int Pop()
    {
        var node = entries[0].Node;
        var last = entries[--Count];
        var place = 0;
        while (true)
        {
            var first = place * 4 + 1;
            if (first >= Count)
                break;

            var least = first;
            for (var i = first + 1; i < Math.Min(first + 4, Count); i++)
            {
                if (entries[i].Key < entries[least].Key)
                    least = i;
            }

            if (last.Key <= entries[least].Key)
                break;

            entries[place] = entries[least];
            place = least;
        }

        entries[place] = last;
        return node;
    }

    readonly record struct Entry(long Key, int Node);
}
