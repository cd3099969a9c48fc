using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A mesh's copy on the drawing device, in which equal corners are kept once.</summary>
sealed unsafe class DeviceMesh : DeviceResource
{
    const int Float = 0x1406;
    const int UnsignedByte = 0x1401;
    const uint FirstOfInstance = 4;

    readonly uint array;
    readonly uint vertices;
    readonly uint indices;
    readonly int cornerCount;

    DeviceMesh(Mesh mesh)
    {
        Version = mesh.Version;
        cornerCount = mesh.Vertices.Length;
        var order = new uint[cornerCount];
        var corners = Merge(mesh.Vertices, order);
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* first = corners)
            vertices = Rlgl.LoadVertexBuffer(first, corners.Length * sizeof(Vertex), false);
        Describe(0, 3, Float, sizeof(Vertex), 0, 0);
        Describe(1, 3, Float, sizeof(Vertex), 12, 0);
        Describe(2, 4, UnsignedByte, sizeof(Vertex), 24, 0);
        Describe(3, 4, UnsignedByte, sizeof(Vertex), 28, 0);
        fixed (uint* first = order)
            indices = Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(uint), false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>The version of the mesh that the device has.</summary>
    public int Version { get; }

    /// <summary>The device's copy of a mesh as it is now.</summary>
    public static DeviceMesh Of(Mesh mesh)
    {
        if (mesh.DeviceData is DeviceMesh known && known.Version == mesh.Version)
            return known;

        mesh.DeviceData?.Dispose();
        var made = new DeviceMesh(mesh);
        mesh.DeviceData = made;
        return made;
    }

    /// <summary>Draws the mesh once for each instance; the instances stand in the given buffer from a place on.</summary>
    public void Draw(uint instances, int first, int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(instances);
        var offset = first * sizeof(Instance);
        for (uint i = 0; i < 4; i++)
            Describe(FirstOfInstance + i, 4, Float, sizeof(Instance), offset + (int)i * 16, 1);
        Describe(FirstOfInstance + 4, 1, Float, sizeof(Instance), offset + 64, 1);
        for (uint i = 0; i < 3; i++)
            Describe(FirstOfInstance + 5 + i, 4, UnsignedByte, sizeof(Instance), offset + 68 + (int)i * 4, 1);
        OpenGl.DrawInstances(cornerCount, count);
    }

    protected override void Free()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        Rlgl.UnloadVertexBuffer(indices);
    }

    static void Describe(uint place, int numbers, int type, int stride, int offset, int divisor)
    {
        Rlgl.SetVertexAttribute(place, numbers, type, type == UnsignedByte, stride, offset);
        Rlgl.EnableVertexAttribute(place);
        Rlgl.SetVertexAttributeDivisor(place, divisor);
    }

    /// <summary>Keeps equal corners once and writes which corner stands where.</summary>
    static ReadOnlySpan<Vertex> Merge(Vertex[] corners, uint[] order)
    {
        var known = new Dictionary<Vertex, uint>(corners.Length);
        var kept = new List<Vertex>(corners.Length);
        for (var i = 0; i < corners.Length; i++)
        {
            if (!known.TryGetValue(corners[i], out order[i]))
            {
                known[corners[i]] = order[i] = (uint)kept.Count;
                kept.Add(corners[i]);
            }
        }

        return CollectionsMarshal.AsSpan(kept);
    }
}
