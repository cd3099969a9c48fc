using System.Numerics;

namespace Engine;

/// <summary>The points that are still to be walked to, the next one first. It can be made by hand as well.</summary>
public sealed class GridPath(params Vector3[] points)
{
    int taken;

    public int Count => points.Length - taken;

    public Vector3 Next => this[0];

    public Vector3 Last => points[^1];

    /// <summary>Looks ahead: 0 is the next point.</summary>
    public Vector3 this[int index] => points[taken + index];

    /// <summary>Takes the next point off the path.</summary>
    public Vector3 TakeNext() => points[taken++];

    /// <summary>Uses the path again, with one point left.</summary>
    internal GridPath LeadTo(Vector3 end)
    {
        points[^1] = end;
        taken = points.Length - 1;
        return this;
    }
}
