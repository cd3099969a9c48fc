using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

partial class GeometryExtensions
{
    /// <summary>Metres up to which one reaches round the end of a wall.</summary>
    const float ArmsLength = 2.5f;

    const int Walls = 1 << Layers.Default | 1 << Layers.Obstacles;

    /// <summary>
    /// Whether a blow reaches past the end of a wall. The grid closes whole cells, which is more than a wall fills: whoever stands in a gap
    /// wouldn't reach those right beside it.
    /// </summary>
    public static bool CanReachPastCorner(Vector3 from, Vector3 to)
    {
        var way = (to - from).HorizonDirection();
        Vector3 aside = new(way.X, 0, 0), ahead = new(0, 0, way.Z);
        return way.Length() <= ArmsLength && (Leads(aside, ahead) || Leads(ahead, aside)) && !CrossesWall(from, way);

        bool Leads(Vector3 first, Vector3 then) =>
            CanMoveAmount(first, from, OverLowThings) && CanMoveAmount(then, from + first, OverLowThings);
    }

    /// <summary>Looks back from the far end, because a wall in which a ray begins doesn't stop it.</summary>
    static bool CrossesWall(Vector3 from, Vector3 way)
    {
        var end = from + way + Vector3.UnitY * GridData.WallHeight;
        return Physics.Current.Cast(new Ray(end, -way.Normalized()), out var hit, way.Length(), Walls)
            && hit.Object.GetAbove<HomeUnitInfra>()?.IsOpenAt(hit.Point) != true;
    }
}
