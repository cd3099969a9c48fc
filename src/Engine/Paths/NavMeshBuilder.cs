using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps a navigation mesh around its object. The grid always knows the present obstacles, so agents only have to look again.
/// </summary>
[Element("NavMeshBuilder")]
public sealed class NavMeshBuilder : Component
{
    /// <summary>How far the mesh reaches to all sides.</summary>
    public float Reach { get; set; } = 40;

    /// <summary>Lets the agents on the mesh look for their ways anew.</summary>
    public void Rebuild() => NavMesh.Current.Reroute(this);

    internal bool Covers(Vector3 point)
    {
        var way = Vector3.Abs(point - Transform.Position);
        return way.X <= Reach && way.Z <= Reach;
    }

    protected override void OnShown() => NavMesh.Current.Add(this);

    protected override void OnHidden() => NavMesh.Current.Remove(this);
}
