using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The corners of the interface on the drawing device, four for each rectangle.</summary>
sealed unsafe class WidgetMesh : IDisposable
{
    // An index has 16 bits, so more corners than this need another array over the same buffer.
    const int PartSize = 0x10000;
    const int Float = 0x1406;
    const int Byte = 0x1401;

    readonly List<uint> parts = [];
    readonly uint indices;
    uint buffer;
    int capacity;

    public WidgetMesh()
    {
        var numbers = new ushort[PartSize / 4 * 6];
        for (int i = 0, corner = 0; i < numbers.Length; i += 6, corner += 4)
        {
            numbers[i] = numbers[i + 3] = (ushort)corner;
            numbers[i + 1] = (ushort)(corner + 1);
            numbers[i + 2] = numbers[i + 4] = (ushort)(corner + 2);
            numbers[i + 5] = (ushort)(corner + 3);
        }

        fixed (ushort* first = numbers)
            indices = Rlgl.LoadVertexBufferElement(first, numbers.Length * sizeof(ushort), false);
    }

    public void Fill(ReadOnlySpan<WidgetVertex> corners)
    {
        if (corners.Length > capacity)
            Grow(corners.Length);
        fixed (WidgetVertex* first = corners)
        {
            if (first != null)
                Rlgl.UpdateVertexBuffer(buffer, first, corners.Length * sizeof(WidgetVertex), 0);
        }
    }

    /// <summary>Draws some of the corners and tells in how many calls.</summary>
    public int Draw(int start, int count)
    {
        var calls = 0;
        for (var end = start + count; start < end; calls++)
        {
            var part = start / PartSize;
            var last = Math.Min(end, (part + 1) * PartSize);
            Rlgl.EnableVertexArray(parts[part]);
            Rlgl.DrawVertexArrayElements(start % PartSize / 4 * 6, (last - start) / 4 * 6, null);
            start = last;
        }

        Rlgl.DisableVertexArray();
        return calls;
    }

    public void Dispose()
    {
        Free();
        Rlgl.UnloadVertexBuffer(indices);
    }

    void Grow(int needed)
    {
        Free();
        capacity = Math.Max(needed * 3 / 2, PartSize / 4);
        buffer = Rlgl.LoadVertexBuffer(null, capacity * sizeof(WidgetVertex), true);
        for (var start = 0; start < capacity; start += PartSize)
            parts.Add(LoadPart(start * sizeof(WidgetVertex)));
    }

    uint LoadPart(int start)
    {
        var part = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(part);
        Rlgl.EnableVertexBuffer(buffer);
        Attribute(0, 2, Float, start);
        Attribute(1, 2, Float, start + 8);
        Attribute(3, 4, Byte, start + 16);
        Attribute(2, 4, Byte, start + 20);
        Rlgl.EnableVertexBufferElement(indices);
        Rlgl.DisableVertexArray();
        return part;
    }

    static void Attribute(uint place, int count, int type, int start)
    {
        Rlgl.SetVertexAttribute(place, count, type, type == Byte, sizeof(WidgetVertex), start);
        Rlgl.EnableVertexAttribute(place);
    }

    void Free()
    {
        foreach (var part in parts)
            Rlgl.UnloadVertexArray(part);
        parts.Clear();
        if (buffer != 0)
            Rlgl.UnloadVertexBuffer(buffer);
        buffer = 0;
    }
}
