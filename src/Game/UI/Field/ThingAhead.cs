using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// What a player at home means a few steps away when he has nothing to use at hand: what one of the fallen has left there, or else, of the
/// buildings in sight, the one that he faces or the nearest. An ornament he only means when he has it at hand.
/// </summary>
public sealed class ThingAhead
{
    /// <summary>Metres that the player goes for it.</summary>
    const float StepsAway = 7;

    /// <summary>By so many metres an ornament seems farther that is behind him: he rather means the crate two steps ahead.</summary>
    const float Behind = 2.5f;

    /// <summary>Seconds from one look around to the next.</summary>
    const double Pause = 0.25;

    double lastLook = double.NegativeInfinity;

    /// <summary>Null for none.</summary>
    public IGroundFocus? Current { get; private set; }

    /// <summary>The same when the player stands before an ornament with which nothing is to be done; null for anything else.</summary>
    public HomeNetBuildProp? Ornament =>
        Current is HomeNetBuildProp { BuildInfo: { CanBeMended: false, CanBePutOut: false } } building && SceneryRemarks.IsOrnament(building)
            ? building
            : null;

    /// <summary>Answers whether it is another than before.</summary>
    /// <param name="isFree">The player has nothing at hand, and nobody is near.</param>
    public bool Update(bool isFree)
    {
        var player = isFree && NetData.Instance.HomeData is { IsMyHome: true } ? SceneUnitContainer.MainPlayer as MainPlayerComponent : null;
        if (player is not null && Time.Now - lastLook < Pause)
            return false;

        lastLook = player is null ? double.NegativeInfinity : Time.Now;
        var before = Current;
        Current = player is null ? null
            : NetData.Instance.FarmMapResource?.FindSack(player.Position, NetFarmMapResource.SackInSight) ?? (IGroundFocus?)FindBuilding(player);
        return Current != before;
    }

    /// <summary>What grows or lies nearer comes first.</summary>
    static HomeNetBuildProp? FindBuilding(MainPlayerComponent player)
    {
        var from = player.Position;
        HomeNetBuildProp? nearest = null;
        var least = float.MaxValue;
        foreach (var building in HomeSceneContainer.NetBuildings.Values)
        {
            var isOfUse = IsOfUse(building);
            if (building.Center.HorizonDistance(from) > StepsAway || !IsSeen(building, player)
                || !(isOfUse || (SceneryRemarks.IsOrnament(building) && Attention.Touches(building, from))))
                continue;

            var distance = Attention.DistanceTo(building, from) + (isOfUse || Attention.StandsBefore(building, from) ? 0 : Behind);
            if (distance >= least)
                continue;

            nearest = building;
            least = distance;
        }

        return nearest is not null && FarmResUtil.GetUsefulPointNear(from, StepsAway) is { Position: var point }
            && Attention.DistanceTo(point, from) < Attention.DistanceTo(nearest.Center, from) ? null : nearest;
    }

    static bool IsOfUse(HomeNetBuildProp building) => building.BuildInfo switch
    {
        { CanBeMended: true } or { CanBePutOut: true } => true,
        NetHomeBuildFixable { IsBroken: false } or NetHomeBuildMine => false,
        var bench when Attention.CanWait(bench) => false,
        _ => building.ModelData.iFunctionType != NetHomeBuild.functype_normal,
    };

    /// <summary>Nobody means what is behind a wall.</summary>
    static bool IsSeen(HomeNetBuildProp building, MainPlayerComponent player) => Tools.IsInViewport(building.Center)
        && HomeSceneContainer.Ground?.IsWallBetween(player.Position, building) == false;
}
