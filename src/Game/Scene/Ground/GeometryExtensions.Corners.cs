using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

partial class GeometryExtensions
{
    /// <summary>Metres up to which one reaches round the end of a wall.</summary>
    public const float ArmsLength = 2.5f;

    /// <summary>Metres: one strikes over a wall of this height, but doesn't reach down behind it.</summary>
    const float ChestHeight = 1.1f;

    /// <summary>What reckoning a distance may add to it.</summary>
    const float Slack = 0.001f;

    /// <summary>The layers of what nobody reaches through.</summary>
    public const int Walls = 1 << Layers.Default | 1 << Layers.Obstacles;

    /// <summary>Whether no wall is between two places, or only the end of one.</summary>
    public static bool IsInTheClear(Vector3 from, Vector3 to) =>
        CanMoveAmount((to - from).HorizonDirection(), from, OverLowThings) || CanReachPastCorner(from, to);

    /// <summary>
    /// Whether a blow reaches past the end of a wall. The grid closes whole cells, which is more than a wall fills: whoever stands in a gap
    /// wouldn't reach those right beside it.
    /// </summary>
    public static bool CanReachPastCorner(Vector3 from, Vector3 to)
    {
        var way = (to - from).HorizonDirection();
        Vector3 aside = new(way.X, 0, 0), ahead = new(0, 0, way.Z);
        return way.Length() <= ArmsLength + Slack && (Leads(aside, ahead) || Leads(ahead, aside)) && !CrossesWall(from, way);

        bool Leads(Vector3 first, Vector3 then) =>
            CanMoveAmount(first, from, OverLowThings) && CanMoveAmount(then, from + first, OverLowThings);
    }

    /// <summary>
    /// Looks from both ends, because a wall in which a ray begins doesn't stop it. Whoever stands under an awning is within its bounds, and strikes
    /// out of them as others strike in; and the corner of a stall is too little to hide behind. What the player has built is a wall from either end.
    /// </summary>
    static bool CrossesWall(Vector3 from, Vector3 way)
    {
        var height = Vector3.UnitY * GridData.WallHeight;
        var hasFar = MeetsWall(from + way + height, -way, out var far);
        var hasNear = MeetsWall(from + height, way, out var near);
        return (hasFar && IsBuilt(far)) || (hasNear && IsBuilt(near))
            || (hasFar && hasNear
                && (near.Collider != far.Collider || IsBeforeOrBehind(far.Collider, near.Point) == IsBeforeOrBehind(far.Collider, far.Point)));

        static bool IsBuilt(in RayHit hit) => hit.Object.GetAbove<HomeUnit>() is not null;
    }

    /// <summary>Whether a yard wall, or something as high, is between a place and a thing of the map.</summary>
    public static bool IsWalledOff(FarmResUnit? thing, Vector3 from) => thing is not null
        && MeetsWall(from + Vector3.UnitY * ChestHeight, (thing.Position - from).HorizonDirection(), out var wall)
        && wall.Object.GetAbove<FarmResUnit>() != thing;

    static bool MeetsWall(Vector3 from, Vector3 way, out RayHit hit) =>
        Physics.Current.Cast(new Ray(from, way.Normalized()), out hit, way.Length(), Walls)
        && hit.Object.GetAbove<HomeUnitInfra>()?.IsOpenAt(hit.Point) != true;

    /// <summary>On which of two neighbouring sides of a thing a point lies.</summary>
    static bool IsBeforeOrBehind(Collider thing, Vector3 point)
    {
        var box = thing.LocalBounds;
        var place = Vector3.Abs(thing.Transform.ToLocal(point) - box.Center) / box.Extents;
        return place.Z > place.X;
    }
}
