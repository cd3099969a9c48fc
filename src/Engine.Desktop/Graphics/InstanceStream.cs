using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The instances of one view, sent to the drawing device in one go.</summary>
sealed unsafe class InstanceStream : IDisposable
{
    readonly uint buffer = Rlgl.LoadVertexBuffer(null, sizeof(Instance), true);
    Instance[] items = new Instance[1024];

    public int Count { get; private set; }

    public uint Buffer => buffer;

    public void Clear() => Count = 0;

    public void Add(ReadOnlySpan<Instance> instances)
    {
        if (Count + instances.Length > items.Length)
            Array.Resize(ref items, Math.Max(items.Length * 2, Count + instances.Length));
        instances.CopyTo(items.AsSpan(Count));
        Count += instances.Length;
    }

    public void Send()
    {
        Rlgl.EnableVertexBuffer(buffer);
        OpenGl.FillVertexBuffer<Instance>(items.AsSpan(0, Count));
    }

    public void Dispose() => Rlgl.UnloadVertexBuffer(buffer);
}
