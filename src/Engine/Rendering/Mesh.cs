using System.Numerics;

namespace Engine;

/// <summary>A surface of triangles, three corners each, clockwise seen from outside.</summary>
public sealed class Mesh : Asset
{
    public Mesh(Vertex[] vertices, string[]? bones = null)
    {
        Vertices = vertices;
        Bones = bones ?? [];
        Bounds = Measure(vertices);
    }

    public Vertex[] Vertices { get; private set; }

    /// <summary>The names of the bones that the corners follow; none for a stiff mesh.</summary>
    public string[] Bones { get; }

    public Bounds Bounds { get; private set; }

    /// <summary>The same shape with fewer triangles, for shadows and from afar.</summary>
    public Mesh? Simple { get; set; }

    /// <summary>Grows when the corners change, so that the drawing device takes them anew.</summary>
    public int Version { get; private set; }

    /// <summary>What the drawing device keeps for this mesh.</summary>
    public IDisposable? DeviceData { get; set; }

    public void Replace(Vertex[] vertices)
    {
        Vertices = vertices;
        Bounds = Measure(vertices);
        Version++;
    }

    protected override void OnUnloaded()
    {
        DeviceData?.Dispose();
        DeviceData = null;
        Simple?.Unload();
    }

    static Bounds Measure(Vertex[] vertices)
    {
        if (vertices.Length == 0)
            return default;

        Vector3 min = vertices[0].Position, max = min;
        foreach (var vertex in vertices)
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }

        return Bounds.Between(min, max);
    }
}
