using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Stops a player who walks a long way without looking, while he can still choose.</summary>
public sealed class Caution
{
    /// <summary>Metres within which the player looks out for whoever stands on his way.</summary>
    const float Range = 12;

    /// <summary>Metres within which he would pass him, and somebody whom a wall or a house still hides from him.</summary>
    const float Berth = 5, BlindBerth = 2.5f;

    /// <summary>Metres by which he stops before somebody great would see him, whom the picture needn't show yet.</summary>
    const float Respect = 2;

    /// <summary>
    /// Metres from the place that he has clicked within which somebody is meant himself, whose dot he saw there, unless a thing has its mark there.
    /// </summary>
    const float Dot = 4;

    /// <summary>The part of the screen at its edges in which the player overlooks somebody.</summary>
    const float Corner = 0.06f;

    /// <summary>Those for whom the player has stopped already. He knows of them when he goes on.</summary>
    readonly HashSet<int> seen = [];

    /// <summary>Whether somebody stands on the player's way for whom he had better stop. He can go round him, up to him or back.</summary>
    /// <param name="clicked">The place on the bare map to which he goes; null for none.</param>
    public bool Meets(MainPlayerComponent player, Vector3? clicked = null)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            var mob = mobs[i];
            if (mob is not { IsAlive: true, CProperty: { Faction: EFaction.Monster, CombatSight: > 0, Name: var name } }
                || mob is MonsterComponent { IsAggressive: false } || seen.Contains(mob.Srl)
                || clicked?.HorizonDistance(mob.Position) < Dot
                || !(LeadsPast(player, mob.Position) || LeadsToGreatOne(player, mob)))
                continue;

            seen.Add(mob.Srl);
            ShowTip("txt_walk_stops", name);
            return true;
        }

        return false;
    }

    static bool LeadsPast(MainPlayerComponent player, Vector3 place) => place.HorizonDistance(player.Position) <= Range && IsSeen(place)
        && LeadsTowards(player, place) && Odds.IsWorthAHalt(place);

    /// <summary>The way leads to where somebody great would see the player, and run up from outside the picture.</summary>
    static bool LeadsToGreatOne(MainPlayerComponent player, ICharacterUnit mob) => mob.CProperty is MonsterProperty { IsGreat: true } great
        && Odds.SightOf(mob, great) is var sight && mob.Position.HorizonDistance(player.Position) <= sight + Respect
        && ComesNearer(player, mob.Position, out var nearest) && nearest <= sight
        && GeometryExtensions.IsInTheClear(player.Position, mob.Position) && Odds.IsHuntWorthAHalt(mob.Position);

    /// <summary>The way passes near somebody. Whoever is nearest to its beginning is left behind.</summary>
    static bool LeadsTowards(MainPlayerComponent player, Vector3 place) => ComesNearer(player, place, out var nearest)
        && nearest <= (GeometryExtensions.IsInTheClear(player.Position, place) ? Berth : BlindBerth);

    public static bool ComesNearer(MainPlayerComponent player, Vector3 place, out float nearest)
    {
        const float Approach = 0.5f;
        nearest = player.DistanceOfWay(place);
        return nearest < place.HorizonDistance(player.Position) - Approach;
    }

    public static bool IsSeen(Vector3 place) =>
        Camera.Main?.ToViewport(place) is { X: > Corner and < 1 - Corner, Y: > Corner and < 1 - Corner, Z: > 0 };
}
