using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Tells where water covers the ground, and where near it somebody can fill a flask.</summary>
public static class Waters
{
    /// <summary>Metres of water that make a pool of a puddle.</summary>
    const float Pool = 0.2f;

    /// <summary>The part of a full bar below which a player looks for water.</summary>
    const float Thirst = 0.6f;

    public static bool IsThirsty => NetData.Instance.MainPlayerData is { csvData.iMaxThirsty: var most } player && player.CurThirsty < Thirst * most;

    /// <summary>How deep the ground lies under water, which is level; 0 where there is none.</summary>
    public static float DepthAt(Vector3 ground)
    {
        var depth = 0f;
        foreach (var renderer in World.Current.Get<RenderList>().Renderers)
        {
            if (renderer.Object.Layer == Layers.Water && renderer.Bounds is var water
                && MathF.Abs(ground.X - water.Center.X) < water.Extents.X && MathF.Abs(ground.Z - water.Center.Z) < water.Extents.Z)
                depth = MathF.Max(depth, renderer.Transform.Position.Y - ground.Y);
        }

        return depth;
    }

    public static bool IsPoolAt(Vector3 place) => DepthAt(GeometryExtensions.OnGround(place)) > Pool;

    /// <summary>Where a player sees that he can fill something, within some metres; null for nowhere.</summary>
    public static FarmResUnit? FindShallows(Vector3 from, float metres) =>
        FarmResUtil.GetSafePoints(from, metres, GivesWater).Find(static pool => Tools.IsInViewport(pool.Position));

    /// <summary>The nearest place on the map where he could fill something now, seen or not; null where there is none.</summary>
    public static Vector3? FindFarShallows(Vector3 from) => NetData.Instance.FarmMapResource?.mAllUnits.Values.OfType<NetFarmResProperty>()
        .Where(static point => point is { IsDone: false, CollectData: { } row } && GivesWater(row))
        .MinBy(point => point.SpawnPos.HorizonDistance(from))?.SpawnPos;

    static bool GivesWater(CSVMapCollectPoint row) => NetFarmResProperty.DropsOf(row).Any(
        static item => LocalData.Instance.ItemAll.GetValueOrDefault(item) is { iItemType: (int)ItemTypes.Water });
}
