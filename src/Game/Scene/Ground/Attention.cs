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

    /// <summary>Metres: at home a player who stands on a parcel or a body means that, whatever furniture he faces.</summary>
    const float Underfoot = 0.7f, BodyLength = 1.2f;

    /// <summary>Metres: somebody who has called the player for his present comes first when he stands beside him.</summary>
    const float Beside = 1.6f;

    /// <summary>What is of no use to him now seems so many metres farther away, so that anything else in reach comes first.</summary>
    const float Spent = 100;

    static bool IsAtHome => NetData.Instance.HomeData is not null;

    /// <summary>How far a thing seems to the player. A building counts from its side.</summary>
    /// <param name="thing">What he may mean.</param>
    /// <param name="from">Where he stands, or soon will.</param>
    public static float DistanceTo(IGroundFocus thing, Vector3 from)
    {
        var distance = IsLoot(thing)
            ? MathF.Max(thing.Center.HorizonDistance(from), AtHand) * (Aside - 1)
            : DistanceTo(thing.Center, from, thing is HomeNetBuildProp ? thing.Radius / 2 : 0);
        if (IsOfNoUse(thing))
            return distance + Spent;

        return thing.Center.HorizonDistance(from) < PrecedenceOf(thing) ? 0 : distance;
    }

    /// <summary>Which of two things seems nearer to the player; the first when there is no second.</summary>
    public static IGroundFocus? Nearer(IGroundFocus? first, IGroundFocus? second, Vector3 from) =>
        first is null || (second is not null && DistanceTo(second, from) < DistanceTo(first, from)) ? second : first;

    /// <summary>What can be taken counts as if he faced it: nobody begins to dig beside a full sack.</summary>
    static bool IsLoot(IGroundFocus thing) => thing is ResBag or NpcPlayerBag or MapChest;

    /// <summary>An emptied chest, or a rock before somebody without a pick.</summary>
    static bool IsOfNoUse(IGroundFocus thing) => thing switch
    {
        MapChest chest => chest.IsEmptied,
        GroundAttrs.CellAttr { Tools: { Count: > 0 } tools } => NetData.Instance.MainPlayerData?.LackingTool(tools) > 0,
        _ => false,
    };

    /// <summary>Within so many metres a thing comes before all others, wherever the player faces.</summary>
    static float PrecedenceOf(IGroundFocus thing) => thing switch
    {
        NetMapFarmEvent => Beside,
        UdpCreateGroundFocus when IsAtHome => Underfoot,
        NetFarmInMapBox when IsAtHome => BodyLength,
        _ => 0,
    };

    /// <summary>How far a place seems to the player.</summary>
    /// <param name="place">The middle of what is there.</param>
    /// <param name="from">Where he stands, or soon will.</param>
    /// <param name="size">Metres from that middle to its side.</param>
    public static float DistanceTo(Vector3 place, Vector3 from, float size = 0)
    {
        var way = (place - from) with { Y = 0 };
        var ahead = SceneUnitContainer.MainPlayer is MainPlayerComponent player ? Vector3.Dot(way.Normalized(), player.Direction) : 0;
        return MathF.Max(way.Length() - size, AtHand) * (Aside - ahead);
    }
}
