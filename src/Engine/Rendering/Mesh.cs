using System.Numerics;

namespace Engine;

/// <summary>A surface of triangles, three corners each, clockwise seen from outside.</summary>
public sealed class Mesh : Asset
{
    public Mesh(Vertex[] vertices, string[]? bones = null)
    {
        Vertices = vertices;
        Bones = bones ?? [];
        Measure();
    }

    public Vertex[] Vertices { get; private set; }

    /// <summary>The names of the bones that the corners follow; none for a stiff mesh.</summary>
    public string[] Bones { get; }

    public Bounds Bounds { get; private set; }

    /// <summary>Whether any corner mirrors light.</summary>
    public bool IsGlossy { get; private set; }

    /// <summary>Whether the wind moves most of it, as a crown.</summary>
    public bool Sways { get; private set; }

    /// <summary>The same shape with fewer triangles, for shadows and from afar.</summary>
    public Mesh? Simple { get; set; }

    /// <summary>Grows when the corners change, so that the drawing device takes them anew.</summary>
    public int Version { get; private set; }

    /// <summary>What the drawing device keeps for this mesh.</summary>
    public IDisposable? DeviceData { get; set; }

    public void Replace(Vertex[] vertices)
    {
        Vertices = vertices;
        Measure();
        Version++;
    }

    /// <summary>Whether the straight way from one point to another passes through the surface.</summary>
    public bool IsBetween(Vector3 from, Vector3 to)
    {
        if (!Bounds.IsBetween(from, to))
            return false;

        var way = to - from;
        var distance = 1f;
        for (var i = 0; i + 2 < Vertices.Length; i += 3)
        {
            if (Triangle.Cast(from, way, Vertices[i].Position, Vertices[i + 1].Position, Vertices[i + 2].Position, ref distance))
                return true;
        }

        return false;
    }

    protected override void OnUnloaded()
    {
        DeviceData?.Dispose();
        DeviceData = null;
        Simple?.Unload();
    }

    void Measure()
    {
        IsGlossy = false;
        var swaying = 0;
        Vector3 min = Vertices.Length > 0 ? Vertices[0].Position : Vector3.Zero, max = min;
        foreach (var vertex in Vertices)
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
            IsGlossy |= vertex.Surface >> 24 != 0;
            if ((vertex.Surface >> 16 & 255) > 0)
                swaying++;
        }

        Sways = swaying * 2 > Vertices.Length;

        Bounds = Bounds.Between(min, max);
    }
}
