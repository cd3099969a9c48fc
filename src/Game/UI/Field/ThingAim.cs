using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells which thing a click means, as <see cref="Aim"/> does for people.</summary>
static class ThingAim
{
    /// <summary>Metres between the place of a click and the middle of a small thing that is meant.</summary>
    const float Near = 0.8f;

    const float RayLength = 100;

    /// <summary>Metres within which somebody who is after the player leaves him no time to search the fallen.</summary>
    const float Fray = 7;

    /// <summary>Metres above the ground up to which one sees a sack or a trap, what grows or lies there and has no body, and a person.</summary>
    const float Sack = 0.5f, Plant = 1, Person = 1.5f;

    /// <summary>Metres above the ground at which a thing may have been clicked: one sees the crown of a tree far behind its trunk.</summary>
    static readonly float[] heights = [0, 0.5f, 1, 1.5f, 2, 2.5f, 3];

    /// <summary>The late are at the player's home or at his host's, or will be in a moment.</summary>
    public static bool IsOnGuard => NetData.Instance is { ZWaveContext.Walking: > 0 } or { ZWaveState.AreAtHand: true } || HostsNight.Current.IsOn;

    /// <summary>Where the pointer is, so many metres above the ground on which the player stands.</summary>
    public static Vector3 PlaceAt(Ray ray, MainPlayerComponent player, float height) =>
        ray.At((player.Position.Y + height - ray.Origin.Y) / ray.Direction.Y);

    /// <summary>
    /// The building whose sign was clicked: that of its damage, wherever it stands, or what hangs over the one at which the player stands, unless
    /// another is seen there; null for none. Beside a sign a sack is meant.
    /// </summary>
    public static HomeNetBuildProp? FindBySign(MainPlayerComponent player, Ray ray)
    {
        const float SignRadius = 0.7f, OnSign = 0.3f, WordsHeight = 1.6f;
        HomeNetBuildProp? found = null;
        var least = IsOnSack(ray) ? OnSign : SignRadius;
        foreach (var building in HomeSceneContainer.NetBuildings.Values)
        {
            if (SceneUnitContainer.GetUnit<HomeUnit>(building.UnitSrl) is not { } unit)
                continue;

            if (building.BuildInfo is { CanBeMended: true } or NetHomeBuildFixable { WantsMending: true } || IsBeaten(unit))
                Consider(building, unit.SignPlace);
            else if (player.mCurFocus == building && !IsBeforeAnother(building, ray))
                Consider(building, unit.Position + Vector3.UnitY * WordsHeight);
        }

        return found;

        void Consider(HomeNetBuildProp building, Vector3 sign)
        {
            var distance = Vector3.Cross(sign - ray.Origin, ray.Direction).Length();
            if (distance >= least)
                return;

            least = distance;
            found = building;
        }
    }

    static bool IsBeforeAnother(HomeNetBuildProp building, Ray ray) =>
        HomeSceneContainer.NetBuildings.Values.Any(other => other != building && DistanceTo(other, ray) < RayLength) || IsOnSack(ray);

    /// <summary>The late are at it, and a sign calls the player there, unless he has them after him.</summary>
    static bool IsBeaten(HomeUnit unit)
    {
        const double SignTime = 6;
        return NetData.Instance.ZWaveContext is { Walking: > 0 } && Time.Now - unit.LastBlow < SignTime && !Danger.IsHunted();
    }

    /// <summary>
    /// The thing that was clicked. Of several it is the one whose middle is nearest to the pointer. While the late call at his home a player who
    /// clicks beside something takes up his position there: then only its middle counts, and what the fallen have left waits while somebody is near.
    /// </summary>
    public static IGroundFocus? Find(MainPlayerComponent player, Ray ray)
    {
        var isOnGuard = IsOnGuard;
        var leavesSacks = NetData.Instance.ZWaveContext is { Walking: > 0, IsQuiet: false } && Danger.FindPursuer(Fray) is not null;
        var isHidden = HouseWay.FindHidden(ray);
        var isOnSack = IsOnSack(ray);
        var toOrnament = FindOrnament(ray) is { } ornament ? DistanceTo(ornament, ray) : float.MaxValue;
        return (
            from height in heights
            let place = PlaceAt(ray, player, height)
            from thing in player.FindAt(place)
            let block = BlockOf(thing)
            where height <= (block is null ? HeightOf(thing) : block.Bounds.Size.Y)
            let isOn = block?.Cast(ray, RayLength, out _) == true
            let distance = MathF.Min(thing.Center.HorizonDistance(place), isOn ? Near / 2 : float.MaxValue)
            where BodyOf(thing) is { } body
                ? body.IsBetween(ray.Origin, place) || IsParkedIn(thing, ray)
                : distance < (IsPerson(thing) ? Near : MathF.Max(Near, thing.Radius / 2))
            where (distance < Near || !isOnGuard) && !(leavesSacks && thing is ResBag)
            where (thing is RobHomeWall || !isHidden(thing.Center)) && !IsSnare(thing, isOnGuard)
                && !(thing is HomeNetBuildProp own && (IsHosts(own) || DistanceTo(own, ray) > toOrnament))
            orderby thing is RobHomeWall || (isOnSack && thing is HomeNetBuildProp), distance
            select thing).FirstOrDefault();
    }

    /// <summary>
    /// Whether the pointer is right on a sack into which nobody has looked yet. What stands before that is seen through, and not meant.
    /// </summary>
    static bool IsOnSack(Ray ray)
    {
        const float SackReach = 0.4f, TrunkReach = 0.5f;
        return NetData.Instance.FarmMapResource?.mCollectableRes.Values.Any(box => box is ResBag { IsReady: true, IsLeft: false, IsGreat: var isTrunk }
            && Vector3.Cross(box.Center + Vector3.UnitY * (isTrunk ? Sack : 0) - ray.Origin, ray.Direction).Length()
                < (isTrunk ? TrunkReach : SackReach)) == true;
    }

    /// <summary>Whether the pointer is right on a thing, and not beside it.</summary>
    public static bool IsOn(IGroundFocus thing, Ray ray) =>
        BlockOf(thing)?.Cast(ray, RayLength, out _) ?? Vector3.Cross(thing.Center - ray.Origin, ray.Direction).Length() < Near / 2;

    /// <summary>The first ornament that the pointer is on; null for none. Whoever clicks a piano doesn't mean the table behind it.</summary>
    public static HomeNetBuildProp? FindOrnament(Ray ray)
    {
        var isHidden = HouseWay.FindHidden(ray);
        return HomeSceneContainer.NetBuildings.Values
            .Where(thing => SceneryRemarks.IsOrnament(thing) && DistanceTo(thing, ray) < RayLength && !isHidden(thing.Center))
            .MinBy(thing => DistanceTo(thing, ray));
    }

    /// <summary>Metres from the eye to a building under the pointer.</summary>
    static float DistanceTo(HomeNetBuildProp building, Ray ray) =>
        SceneUnitContainer.GetUnit<HomeUnit>(building.UnitSrl)?.mBoxBound is { } body && body.Cast(ray, RayLength, out var distance)
            ? distance
            : float.MaxValue;

    /// <summary>Whether something at a friend's home is for its owner alone. Guests can use his notice board.</summary>
    public static bool IsHosts(HomeNetBuildProp building) => NetData.Instance.MainPlayerData is { IsFriendHome: true }
        && building.ModelData is { iType: not NetHomeBuild.type_base, iFunctionType: not NetHomeBuild.Functype_Board };

    /// <summary>Whoever clicks the vehicle in a garage means the garage, and not its floor.</summary>
    static bool IsParkedIn(IGroundFocus thing, Ray ray) =>
        thing is HomeNetBuildProp { UnitSrl: var srl } && SceneUnitContainer.GetUnit<HomeUnitGarage>(srl)?.IsVehicleAt(ray) == true;

    /// <summary>
    /// Nobody means to go to what hurts him in a stranger's home, nor looks into his own traps while the late are there, unless one is broken.
    /// </summary>
    static bool IsSnare(IGroundFocus thing, bool isOnGuard) =>
        thing is HomeNetBuildProp { BuildInfo: (NetHomeBuildTrap or NetHomeBuildMine or NetHomeBuildFence) and var snare }
        && (NetData.Instance.HomeData is { IsMyHome: false } || (isOnGuard && snare is not NetHomeBuildFixable { IsBroken: true }));

    /// <summary>Where a tree stands that was clicked, at its trunk or its crown, though it only belongs to the scenery; null for none.</summary>
    public static Vector3? FindUselessTree(MainPlayerComponent player, Ray ray)
    {
        const float Crown = 2, TrunkReach = 0.2f, CrownReach = 0.7f;
        foreach (var height in heights)
        {
            var place = PlaceAt(ray, player, height) with { Y = player.Position.Y + 1 };
            if (Script_Tree.StandsAt(place, height < Crown ? TrunkReach : CrownReach))
                return place;
        }

        return null;
    }

    /// <summary>A wreck, a rock, a chest: what one can click at its end as well. Null for any other thing, such as a tree with its crown.</summary>
    static BoxCollider? BlockOf(IGroundFocus thing)
    {
        const float Trunk = 2;
        var serial = thing switch
        {
            GroundAttrs.CellAttr { ResSrl: var srl } => srl,
            MapChest { ResSrl: var srl } => srl,
            _ => 0,
        };
        return FarmResUtil.FindPoint(serial)?.mBoxBound is { Bounds.Size.Y: < Trunk } box ? box : null;
    }

    static bool IsPerson(IGroundFocus thing) => thing is PlacedMerchant or NpcExchangeProperty or NetMapFarmEvent;

    static float HeightOf(IGroundFocus thing) => thing switch
    {
        ResBag { IsGreat: true } => Plant,
        ResBag or NpcPlayerBag or GroundAttrs.CellAttr { IsDropped: true } => Sack,
        UdpCreateGroundFocus { NetSrl: var srl } when UdpUnitWrapper.Find<BattleDropItemUnit>(srl) is not null => Sack,
        HomeNetBuildProp { BuildInfo: NetHomeBuildTrap or NetHomeBuildMine } => Sack,
        GroundAttrs.CellAttr { Tools.Count: 0 } => Plant,
        _ when IsPerson(thing) => Person,
        _ => heights[^1],
    };

    /// <summary>
    /// A building or a pool, and a little around it: a building stands in the middle of its square, and who clicks the ground beside it means that.
    /// But nobody pays for a repair that he hasn't clicked. Null for any other thing.
    /// </summary>
    static Bounds? BodyOf(IGroundFocus thing)
    {
        const float Rim = 0.35f;
        var body = thing switch
        {
            HomeNetBuildProp { UnitSrl: var srl } => SceneUnitContainer.GetUnit<HomeUnit>(srl)?.mBound,
            GroundAttrs.CellAttr { IsDropped: false, Tools.Count: 0, ResSrl: var srl } => FarmResUtil.FindPoint(srl)?.mBound,
            _ => null,
        };
        var rim = thing is HomeNetBuildProp { BuildInfo.CanBeMended: true } ? 0 : Rim;
        return body is { Size.Y: > 0 } bound ? bound with { Extents = bound.Extents + new Vector3(rim) } : null;
    }
}
