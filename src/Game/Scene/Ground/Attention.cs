using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Tells which of several things around him the player means: what he faces, and of that the nearest.</summary>
static class Attention
{
    /// <summary>What lies straight ahead seems half as far as it is, and what lies behind two and a half times as far.</summary>
    const float Aside = 1.5f;

    /// <summary>Metres: of what lies at his feet only the direction counts.</summary>
    const float AtHand = 0.3f;

    /// <summary>
    /// Metres: at home a player beside a body means that, whatever furniture is nearer. In peace he has to face it, or to stand on it.
    /// </summary>
    const float BodyLength = 1.7f, Underfoot = 0.8f;

    /// <summary>
    /// Metres: somebody who has called the player for his present comes first when he stands beside him, and so does what a friend has laid down at a
    /// home. An emptied chest is offered no farther away.
    /// </summary>
    const float Beside = 1.6f;

    /// <summary>The cosine of half a right angle.</summary>
    const float Ahead = 0.7f;

    /// <summary>
    /// What lies there for the taking seems so much nearer: nobody fells the next tree before he has the wood of the last. So does the sack of
    /// somebody who has just fallen.
    /// </summary>
    const float Fallen = 0.1f;

    /// <summary>The same for what comes before all else: of several such things the nearest still comes first.</summary>
    const float AtOnce = 0.01f;

    /// <summary>Metres within which the player touches a building. What he touches comes before what he would have to step up to.</summary>
    const float ArmsLength = 1.25f;

    /// <summary>Metres from the middle of what one sits on before a piano to its side.</summary>
    const float Stool = 0.5f;

    /// <summary>By so many metres a building seems farther that the player doesn't touch.</summary>
    const float OutOfReach = 2;

    /// <summary>By so many metres loot seems farther that he has seen and left, so that he can work at what he faces beside it.</summary>
    const float Declined = 1;

    /// <summary>By so many metres loot seems farther to which he has to step up.</summary>
    const float StepsAway = 1;

    /// <summary>By so many metres a bed seems farther: whoever has anything else before him is rarely tired.</summary>
    const float Unhurried = 3;

    /// <summary>The same for a bed that the player stands at and faces: he doesn't mean what is behind him.</summary>
    const float Tired = 1;

    /// <summary>By so many metres somebody who trades seems farther: he has time, and the rock beside him is worked meanwhile.</summary>
    const float Patient = 1.5f;

    /// <summary>
    /// At least so many metres the luggage of the player's own vehicle seems away: he opens what others have left beside it first, and then the
    /// luggage, if he had no room for that.
    /// </summary>
    const float Luggage = 1;

    /// <summary>
    /// What is of no use to him now, such as a fence that is whole or a bed in a fight or after a sleep, seems so many metres farther away, so that
    /// anything else in reach comes first.
    /// </summary>
    const float Spent = 100;

    /// <summary>
    /// A light for which somebody comes is put out before anything is picked up beside it. A fire asks first, so it comes after what lies there, as
    /// long as the player has his hands free for that.
    /// </summary>
    const float Urgent = -1, Pressing = 0.1f;

    /// <summary>Somebody is after the player, or at his home.</summary>
    public static bool IsFight => (AreLateAfterHim && NetData.Instance.ZWaveContext is { IsQuiet: false }) || !Danger.Current.HasPassed;

    /// <summary>The late are at his home, and don't spare him for his weakness.</summary>
    static bool AreLateAfterHim => NetData.Instance.ZWaveContext is { Walking: > 0, SparesHost: false };

    static bool IsAtHome => NetData.Instance.HomeData is not null;

    /// <summary>
    /// Nobody opens an emptied chest again that he has just closed, nor one that he looks past, for what lies farther on. Nor does he ask for the bag
    /// of somebody who has given him all that was in it.
    /// </summary>
    public static bool IsMeant(IGroundFocus thing, Vector3 from) => thing switch
    {
        NpcExchangeProperty { IsUnlocked: true, Empty: true } or MapChest { IsLever: true, IsEmptied: true } => false,
        MapChest { IsEmptied: true, IsLeft: var isLeft } =>
            !isLeft && thing.Center.HorizonDistance(from) < Beside && Faces(thing, from),
        _ => true,
    };

    /// <summary>How far a thing seems to the player. A building counts from its side, not from that of its square, which it needn't fill.</summary>
    /// <param name="thing">What he may mean.</param>
    /// <param name="from">Where he stands, or soon will.</param>
    public static float DistanceTo(IGroundFocus thing, Vector3 from)
    {
        if (thing is HomeNetBuildProp building)
        {
            var gap = GapTo(building, from);
            if (building.BuildInfo.CanBePutOut)
                return building.BuildInfo is NetHomeBuildProduction && SceneUnitContainer.MainPlayer is MainPlayerComponent { IsBeset: false }
                    ? Pressing
                    : Urgent;

            return MathF.Max(gap, AtHand) * FactorOf(thing.Center, from) + (gap > ArmsLength ? OutOfReach : 0)
                + building.BuildInfo switch
                {
                    NetHomeBuildFixable { IsBroken: false } => Spent,
                    NetHomeBuildBed when Danger.Current.IsNear => Spent,
                    NetHomeBuildBed when gap < ArmsLength && Faces(thing, from) => Tired,
                    NetHomeBuildBed => SleepersSun.IsFresh ? Spent : Unhurried,
                    var bench when CanWait(bench) => Spent,
                    _ => 0,
                };
        }

        // Nobody turns from the last to fall to his potatoes, though the sack lies a few steps behind him. While others come he mends his walls.
        if (thing is ResBag { IsFresh: true, IsLeft: false } && IsAtHome && NetData.Instance.ZWaveContext is not { Walking: > 0 })
            return DistanceTo(thing.Center, from) * AtOnce;

        if (thing is NetFarmInMapBox sack && NetFarmMapResource.IsStepsAway(sack, from))
            return DistanceTo(thing.Center, from) + StepsAway;

        var distance = IsLoot(thing)
            ? MathF.Max(thing.Center.HorizonDistance(from), AtHand) * (Aside - 1)
            : DistanceTo(thing.Center, from) + (thing is NetFarmInMapBox { IsLeft: true } ? Declined : 0)
                + (thing is NpcExchangeProperty ? Patient : 0);
        if (IsOfNoUse(thing))
            return distance + Spent;
        if (thing is GroundAttrs.CellAttr { IsDropped: true, CollectId: var item } && HasRoomFor(item))
            return distance * Fallen;
        if (thing is ResBag { IsFresh: true, IsLeft: false })
            return distance * Fallen;

        if (thing is MapCar)
            return MathF.Max(distance, Luggage);

        return thing.Center.HorizonDistance(from) < PrecedenceOf(thing, from) ? distance * AtOnce : distance;
    }

    /// <summary>
    /// While the late are about benches and crates wait until they have gone: the player means sacks, walls and lamps, and what heals him.
    /// </summary>
    public static bool CanWait(NetHomeBuild building) => AreLateAfterHim
        && building is { CanBeMended: false, CanBePutOut: false } and not NetHomeBuildFixable { IsBroken: true }
        && building.ModelData.iFunctionType is not NetHomeBuild.functype_health;

    /// <summary>Nobody looks into a crate while he fights, unless he clicks it.</summary>
    public static bool HasToWait(NetHomeBuild building) => building is NetHomeBuildBox { CanBeMended: false } && IsFight;

    /// <summary>Whether the player looks at a thing.</summary>
    public static bool Faces(IGroundFocus thing, Vector3 from) => FactorOf(thing.Center, from) < Aside - Ahead;

    /// <summary>Whether the player has a building at hand whose body, which needn't fill its squares, doesn't lie behind him.</summary>
    public static bool StandsBefore(HomeNetBuildProp building, Vector3 from) => Touches(building, from)
        && SceneUnitContainer.GetUnit<HomeUnit>(building.UnitSrl) is { mBound.Center: var middle } && FactorOf(middle, from) < Aside;

    /// <summary>Whether the player has a thing at hand.</summary>
    public static bool Touches(IGroundFocus thing, Vector3 from) => thing switch
    {
        HomeNetBuildProp building => GapTo(building, from) < ArmsLength,
        MapChest chest when FarmResUtil.FindPoint(chest.ResSrl) is { mBound: { Extents.X: > 0 } body } => GapTo(body, from) < ArmsLength,
        _ => thing.Center.HorizonDistance(from) < Beside,
    };

    /// <summary>Which of two things seems nearer to the player; the first when there is no second.</summary>
    public static IGroundFocus? Nearer(IGroundFocus? first, IGroundFocus? second, Vector3 from) =>
        first is null || (second is not null && DistanceTo(second, from) < DistanceTo(first, from)) ? second : first;

    /// <summary>What can be taken counts as if he faced it: nobody begins to dig beside a full sack.</summary>
    static bool IsLoot(IGroundFocus thing) => thing is ResBag or NpcPlayerBag or MapChest && thing is NetFarmInMapBox { IsLeft: false };

    /// <summary>An emptied chest, or a rock before somebody without a pick.</summary>
    static bool IsOfNoUse(IGroundFocus thing) => thing switch
    {
        MapChest chest => chest.IsEmptied,
        GroundAttrs.CellAttr { Tools: { Count: > 0 } tools } => NetData.Instance.MainPlayerData?.LackingTool(tools) > 0,
        _ => false,
    };

    /// <summary>Within so many metres a thing comes before all others, wherever the player faces.</summary>
    static float PrecedenceOf(IGroundFocus thing, Vector3 from) => thing switch
    {
        NetMapFarmEvent => Beside,
        UdpCreateGroundFocus when IsAtHome => Beside,
        NetFarmInMapBox { IsLeft: false } when IsAtHome => IsFight || Faces(thing, from) ? BodyLength : Underfoot,
        _ => 0,
    };

    static bool HasRoomFor(int itemId) => NetData.Instance.MainPlayerData?.Inventory is { } bags
        && (bags.Pocket.CanAddItem(itemId) || bags.ExtraBag.CanAddItem(itemId));

    /// <summary>How far a place seems to the player.</summary>
    /// <param name="place">The middle of what is there.</param>
    /// <param name="from">Where he stands, or soon will.</param>
    public static float DistanceTo(Vector3 place, Vector3 from) => MathF.Max(place.HorizonDistance(from), AtHand) * FactorOf(place, from);

    /// <summary>By how much farther a place seems than it is, for the way the player faces.</summary>
    static float FactorOf(Vector3 place, Vector3 from)
    {
        var way = ((place - from) with { Y = 0 }).Normalized();
        return Aside - (SceneUnitContainer.MainPlayer is MainPlayerComponent player ? Vector3.Dot(way, player.Direction) : 0);
    }

    /// <summary>
    /// Metres to the side of a building, or to that of its square until it is seen. A piano fills only the back of its squares, in whose middle one sits.
    /// </summary>
    static float GapTo(HomeNetBuildProp building, Vector3 from)
    {
        // A garage is a room, whose largest body is its back wall.
        var body = building.BuildInfo is NetGarageData
            ? new Bounds(building.Center, new Vector3(building.Radius / 2))
            : SceneUnitContainer.GetUnit<HomeUnit>(building.UnitSrl)?.mBound ?? default;
        if (body.Extents == Vector3.Zero)
            return building.Center.HorizonDistance(from) - building.Radius / 2;

        var gap = GapTo(body, from);
        return GapTo(body, building.Center) > 0 ? MathF.Min(gap, building.Center.HorizonDistance(from) - Stool) : gap;
    }

    static float GapTo(in Bounds body, Vector3 from)
    {
        var way = Vector3.Max(Vector3.Abs(from - body.Center) - body.Extents, Vector3.Zero);
        return (way with { Y = 0 }).Length();
    }
}
