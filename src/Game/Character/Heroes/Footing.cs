using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// Finds a hero a place of his own in a fight: beside an enemy or behind him, out of the player's blows, and where everybody is to be seen.
/// </summary>
public sealed class Footing(HeroComponent hero)
{
    /// <summary>Metres that he keeps from everybody, and the degrees round an enemy that belong to a player who fights him.</summary>
    const float Elbow = 1, Sector = 50;

    /// <summary>Whoever stands south of somebody hides him, so that metres from south to north count less than others.</summary>
    const float Depth = 0.5f;

    /// <summary>Metres from the player at which an enemy is his to strike, and up to which a hero behind him would strike through him.</summary>
    const float InHand = 3.5f, Behind = 2;

    /// <summary>What a new place is better by, or he would soon have to leave it as well: metres and degrees.</summary>
    const float Room = 0.2f, Clearance = 10;

    /// <summary>The part of his reach from which he strikes, and metres beyond which nobody has to keep an enemy.</summary>
    const float Nearest = 0.65f, AtEase = 0.85f, Clear = 2.5f;

    /// <summary>
    /// Metres within which nobody lets an enemy come who has a gun, those at which he then takes his stand, where most of his pellets strike, and
    /// those that he wants between the player and the line of his shot.
    /// </summary>
    const float Breast = 2.6f, FirstRank = 3.6f, LastRank = 5, Line = 0.6f;

    /// <summary>Degrees from one place round an enemy that is tried to the next, and how far round he goes.</summary>
    const int Turn = 20, Farthest = 140;

    /// <summary>Whether he stands in somebody, in the way of the player's blows or, with a gun, where he can't shoot.</summary>
    public bool IsInTheWay(ICharacterUnit foe) => !IsFree(hero.Position, foe, 0, 0) || (hero.HasGun && !IsClear(hero.Position, foe));

    /// <summary>Whether an enemy has come too near to somebody with a gun.</summary>
    public bool IsPressedBy(ICharacterUnit foe) => hero.HasGun && foe.Position.HorizonDistance(hero.Position) < Breast;

    /// <summary>The nearest place at which he is in nobody's way; null where there is none.</summary>
    /// <param name="foe">Whom he fights.</param>
    /// <param name="reach">Metres that his weapon reaches.</param>
    /// <param name="leash">How far from his place beside the player he may go.</param>
    public Vector3? Find(ICharacterUnit foe, float reach, float leash)
    {
        var home = hero.GetTargetPos();
        var way = (hero.Position - foe.Position).HorizonDirection();
        var distance = hero.HasGun
            ? Math.Clamp(way.Length(), FirstRank, LastRank)
            : Math.Clamp(way.Length(), Math.Min(Nearest * reach, Clear), AtEase * reach);
        for (var turn = 0; turn <= Farthest; turn += Turn)
        {
            for (var side = -1; side <= 1; side += 2)
            {
                var place = foe.Position + Vector3.Transform(way.Normalized(), Rotation.Yaw(side * turn)) * distance;
                if (IsFree(place, foe, Room, Clearance) && place.HorizonDistance(home) < leash && (!hero.HasGun || IsClear(place, foe))
                    && GeometryExtensions.CanMoveAmount((place - hero.Position).HorizonDirection(), hero.Position, 0))
                    return place;
            }
        }

        return null;
    }

    static bool IsTooNear(Vector3 place, ICharacterUnit other, float room)
    {
        var way = other.Position - place;
        return new Vector2(way.X, Depth * way.Z).Length() < Elbow + room;
    }

    /// <summary>Whether neither a wall nor the player is between a place and an enemy.</summary>
    static bool IsClear(Vector3 place, ICharacterUnit foe)
    {
        var shot = (foe.Position - place).HorizonDirection();
        if (!GeometryExtensions.CanMoveAmount(shot, place, GeometryExtensions.OverLowThings))
            return false;
        if (SceneUnitContainer.MainPlayer is not { } player)
            return true;

        var way = (player.Position - place).HorizonDirection();
        var ahead = Vector3.Dot(way, shot.Normalized());
        return ahead <= 0 || ahead >= shot.Length() || (way - shot.Normalized() * ahead).Length() >= Line;
    }

    bool IsFree(Vector3 place, ICharacterUnit foe, float room, float clearance)
    {
        var heroes = SceneUnitContainer.Heros;
        for (var i = 0; i < heroes.Count; i++)
        {
            if (heroes[i] != hero && heroes[i].IsAlive && IsTooNear(place, heroes[i], room))
                return false;
        }

        if (IsTooNear(place, foe, room))
            return false;
        if (SceneUnitContainer.MainPlayer is not { } player)
            return true;
        if (IsTooNear(place, player, room))
            return false;

        var blow = (player.Position - foe.Position).HorizonDirection();
        var own = (place - foe.Position).HorizonDirection();
        return blow.Length() > InHand || own.Length() > blow.Length() + Behind || Rotation.Angle(blow, own) >= Sector + clearance;
    }
}
