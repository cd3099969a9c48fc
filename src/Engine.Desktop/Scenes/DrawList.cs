using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>What one view draws, in order: solid things batch by batch, then clear ones from the farthest to the nearest.</summary>
sealed class DrawList : IDisposable
{
    /// <summary>Things that fill less of the picture's height than this are drawn with fewer triangles.</summary>
    const float SmallSize = 0.05f;

    readonly InstanceStream stream = new();
    readonly List<Batch> solid = [];
    readonly List<ClearThing> clear = [];
    readonly List<DrawCall> calls = [];

    public ReadOnlySpan<DrawCall> All => CollectionsMarshal.AsSpan(calls);

    public uint Instances => stream.Buffer;

    public void Clear()
    {
        stream.Clear();
        solid.Clear();
        clear.Clear();
        calls.Clear();
    }

    /// <summary>Takes in a thing that the view sees.</summary>
    public void Add(RenderItem item, View view)
    {
        var distance = Vector3.Dot(item.Center - view.Eye, view.Ahead);
        var isSmall = item.Radius * view.Zoom < SmallSize * distance;
        foreach (ref readonly var part in item.Parts)
        {
            var batch = isSmall ? part.Far : part.Near;
            if (batch.Look.IsClear)
                clear.Add(new ClearThing(batch, part.Instance, batch.Look.Queue, distance));
            else
                Add(batch, part.Instance);
        }
    }

    public void Add(Batch batch, in Instance instance)
    {
        if (batch.Count == 0)
            solid.Add(batch);
        batch.Add(instance);
    }

    public void AddClear(Batch batch, in Instance instance, float distance) =>
        clear.Add(new ClearThing(batch, instance, batch.Look.Queue, distance));

    /// <summary>Puts everything in order and sends it to the drawing device.</summary>
    public void Send()
    {
        solid.Sort(CompareSolid);
        foreach (var batch in solid)
        {
            calls.Add(new DrawCall(batch.Mesh, batch.Look, stream.Count, batch.Count));
            stream.Add(batch.Instances);
            batch.Clear();
        }

        clear.Sort(CompareClear);
        for (var i = 0; i < clear.Count; i++)
        {
            var thing = clear[i];
            if (i > 0 && clear[i - 1].Batch == thing.Batch)
                calls[^1] = calls[^1] with { Count = calls[^1].Count + 1 };
            else
                calls.Add(new DrawCall(thing.Batch.Mesh, thing.Batch.Look, stream.Count, 1));
            var instance = thing.Instance;
            stream.Add(new ReadOnlySpan<Instance>(in instance));
        }

        stream.Send();
    }

    public void Dispose() => stream.Dispose();

    /// <summary>Large things such as the ground come last, because most of them lies behind others.</summary>
    static int CompareSolid(Batch a, Batch b)
    {
        var order = a.Look.Queue.CompareTo(b.Look.Queue);
        return order != 0 ? order : a.Mesh.Bounds.Extents.LengthSquared().CompareTo(b.Mesh.Bounds.Extents.LengthSquared());
    }

    static int CompareClear(ClearThing a, ClearThing b)
    {
        var order = a.Queue.CompareTo(b.Queue);
        return order != 0 ? order : b.Distance.CompareTo(a.Distance);
    }

    readonly record struct ClearThing(Batch Batch, Instance Instance, int Queue, float Distance);
}
