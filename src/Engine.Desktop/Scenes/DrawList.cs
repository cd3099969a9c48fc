using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>What one view draws, in order: solid things batch by batch, then clear ones from the farthest to the nearest.</summary>
sealed class DrawList : IDisposable
{
    /// <summary>Things that fill less of the picture's height than this are drawn with fewer triangles.</summary>
    const float SmallSize = 0.05f;

    /// <summary>Ghostly things within so many metres of depth are drawn batch by batch, since little shows through them.</summary>
    const float GhostLayer = 8;

    readonly InstanceStream stream = new();
    readonly List<Batch> solid = [];
    readonly List<ClearThing> clear = [];
    readonly List<Instance> clearInstances = [];
    readonly List<DrawCall> calls = [];

    public ReadOnlySpan<DrawCall> All => CollectionsMarshal.AsSpan(calls);

    public uint Instances => stream.Buffer;

    public void Clear()
    {
        stream.Clear();
        solid.Clear();
        clear.Clear();
        clearInstances.Clear();
        calls.Clear();
    }

    /// <summary>Takes in a thing that the view sees, and tells in how much detail.</summary>
    public int Add(RenderItem item, View view)
    {
        var distance = Vector3.Dot(item.Center - view.Eye, view.Ahead);
        var size = item.Radius * view.Zoom;
        var isSmall = size < SmallSize * distance;
        foreach (ref readonly var part in view.IsPlain ? item.Parts[..1] : item.Parts)
        {
            if (!view.IsPlain || !part.Near.Look.IsClear)
                Add(isSmall || view.IsPlain ? part.Far : part.Near, part.Instance, distance);
        }

        return !isSmall ? 0 : size < SmallSize / 2 * distance ? 2 : 1;
    }

    /// <summary>Takes in one instance, so far ahead of the view.</summary>
    public void Add(Batch batch, in Instance instance, float distance)
    {
        if (batch.Look.IsClear)
        {
            AddClear(batch, batch.Look.Kind.NearestOnly ? MathF.Ceiling(distance / GhostLayer) * GhostLayer : distance);
            clearInstances.Add(instance);
            return;
        }

        if (batch.Count == 0)
            solid.Add(batch);
        batch.Add(instance);
    }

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
        Batch? last = null;
        foreach (var thing in clear)
        {
            if (thing.Batch == last)
                calls[^1] = calls[^1] with { Count = calls[^1].Count + thing.Count };
            else
                calls.Add(new DrawCall(thing.Batch.Mesh, thing.Batch.Look, stream.Count, thing.Count));
            stream.Add(CollectionsMarshal.AsSpan(clearInstances).Slice(thing.First, thing.Count));
            last = thing.Batch;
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

    /// <summary>At the same distance, flat things lie under tall ones.</summary>
    static int CompareClear(ClearThing a, ClearThing b)
    {
        var order = (a.Queue, b.Distance, a.Batch.Mesh.Bounds.Extents.Y).CompareTo((b.Queue, a.Distance, b.Batch.Mesh.Bounds.Extents.Y));
        return order != 0 ? order : a.Batch.Number.CompareTo(b.Batch.Number);
    }

    /// <summary>Instances of the same thing, such as the particles of an effect, stay together.</summary>
    void AddClear(Batch batch, float distance)
    {
        if (clear.Count > 0 && clear[^1] is var last && last.Batch == batch && last.Distance == distance)
            clear[^1] = last with { Count = last.Count + 1 };
        else
            clear.Add(new ClearThing(batch, clearInstances.Count, 1, batch.Look.Queue, distance));
    }

    readonly record struct ClearThing(Batch Batch, int First, int Count, int Queue, float Distance);
}
