using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Lets a hero step out of blows that announce themselves.</summary>
public sealed class BlowWatch(HeroComponent hero)
{
    /// <summary>Seconds that a blow must take at least, or nobody could leave it in time.</summary>
    const float Announced = 0.85f;

    /// <summary>The same for a plain blow that would cost him more than this part of his health: for that he is on his toes.</summary>
    const float Quick = 0.75f, Dear = 0.2f;

    /// <summary>Seconds that he needs to see it.</summary>
    const float Reaction = 0.3f;

    /// <summary>Metres that he puts between himself and one.</summary>
    const float Margin = 0.5f;

    /// <summary>Metres and degrees from one place that he thinks of to the next, and how far he goes at most.</summary>
    const float Step = 0.5f, Farthest = 4;

    const int Turn = 30, HalfTurn = 180;

    /// <summary>A bullet's area that is a strip ahead, and one that is a fan, with degrees by which he keeps away from its edge.</summary>
    const int Lane = 2, Fan = 3, Edge = 15;

    /// <summary>A blow for which somebody draws breath first.</summary>
    const int Charged = 2;

    /// <summary>Whose blow he has left last.</summary>
    AIDriveComponent? left;

    /// <summary>Whether somebody's blow has still to land.</summary>
    public static bool IsStriking(CharacterCombat unit) => unit.SkillMgr?.RunningSkill is { } skill
        && (skill.IsCharging || (skill.Data.iListBullets is [var first, ..]
            && skill.TimePast < LocalData.Instance.EvtBullets.GetValueOrDefault(first)?.fStartTime + Reaction));

    /// <summary>Whether somebody is about to strike a place with a blow that announces itself.</summary>
    public static bool IsAboutToStrike(ICharacterUnit unit, Vector3 place) =>
        unit is AIDriveComponent { IsAlive: true, SkillMgr.RunningSkill: { } skill } mob && BlowOf(skill) is { } blow && IsInReach(mob, blow, place);

    /// <summary>Whether a place lies on red ground: under a blow that announces itself, or the burst of somebody who has fallen.</summary>
    public static bool IsRed(Vector3 place) => FindStriker(place) is not null;

    /// <summary>Whether a blow that announces itself, or the burst of somebody who has fallen, is still to come near a place.</summary>
    public static bool IsAnyPending(Vector3 place, float reach)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is AIDriveComponent { SkillMgr.RunningSkill: { } skill } mob
                && mob.Position.HorizonDistance(place) < reach && BlowOf(skill) is not null)
                return true;
        }

        return false;
    }

    /// <summary>The blow that he has left hasn't landed yet: he would walk back into it.</summary>
    public bool IsPending => left.OrNull() is { SkillMgr.RunningSkill: { } skill } mob && BlowOf(skill, LeastFor(mob, hero)) is not null;

    /// <summary>Where to go, out of all blows that are about to land; null to stay.</summary>
    public Vector3? FindWayOut()
    {
        if (FindStriker(hero.Position, hero) is not { } striker)
            return null;

        left = striker;
        return FindWayOut(hero.Position, striker, hero);
    }

    /// <summary>Where somebody gets clear of one who has fallen and is about to burst; null when nobody is.</summary>
    public static Vector3? FindWayFromBurst(Vector3 place) =>
        FindStriker(place) is { IsAlive: false } fallen ? FindWayOut(place, fallen) : null;

    static Vector3 FindWayOut(Vector3 from, AIDriveComponent striker, HeroComponent? hero = null)
    {
        var away = (from - striker.Position).HorizonDirection().Normalized();
        if (away == default)
            away = -striker.Direction;
        for (var distance = Step; distance <= Farthest; distance += Step)
        {
            for (var turn = 0; turn <= HalfTurn; turn += Turn)
            {
                if (IsWayOut(from, away, turn, distance, hero, out var place) || IsWayOut(from, away, -turn, distance, hero, out place))
                    return place;
            }
        }

        return from + away;
    }

    /// <summary>The blow of a skill, while there is time to leave it.</summary>
    /// <param name="announced">Seconds that it must take at least.</param>
    static CSVEvtBullet? BlowOf(SKillRuntime skill, float announced = Announced) =>
        skill.Data.iListBullets is [var first, ..] && LocalData.Instance.EvtBullets.GetValueOrDefault(first) is { iSkipDamage: 0 } blow
        && (skill.IsCharging || (skill.TimePast < blow.fStartTime
            && (skill.Data.iCastType == Charged || (blow.fStartTime >= announced && skill.TimePast > Reaction))))
            ? blow
            : null;

    /// <summary>The seconds that somebody's blow must take at least for a hero to leave it; without one, for anybody.</summary>
    static float LeastFor(AIDriveComponent mob, HeroComponent? hero) =>
        hero is not null && mob.CProperty is { } foe && AttributeCalculator.PlainBlow(foe, hero.Property) > Dear * hero.Property.Attr.MaxHP
            ? Quick
            : Announced;

    /// <summary>What leads off the line along which somebody looks.</summary>
    static Vector3 Beside(AIDriveComponent mob, Vector3 way) => way - mob.Direction * Vector3.Dot(way, mob.Direction);

    static bool IsInReach(AIDriveComponent mob, CSVEvtBullet blow, Vector3 place)
    {
        var way = (place - mob.Position).HorizonDirection();
        var reach = blow.fArrOffset[^1] + blow.fListShapeParam[0] + blow.fMoveSpeed * blow.fLifeTime + Margin;
        return way.Length() < reach
            && blow.iAreaType switch
            {
                Fan => Rotation.Angle(mob.Direction, way) < blow.fListShapeParam[1] / 2 + Edge,
                Lane => Vector3.Dot(way, mob.Direction) > 0 && Beside(mob, way).Length() < blow.fListShapeParam[1] / 2 + Margin,
                _ => true,
            }
            && (mob.SkillMgr?.RunningSkill?.Dash is not { } dash || way.Length() < reach - dash.LostWay);
    }

    /// <summary>Somebody whose blow, or whose burst after he has fallen, is about to come over a place.</summary>
    static AIDriveComponent? FindStriker(Vector3 place, HeroComponent? hero = null)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is AIDriveComponent { SkillMgr.RunningSkill: { } skill } mob
                && BlowOf(skill, LeastFor(mob, hero)) is { } blow && IsInReach(mob, blow, place))
                return mob;
        }

        return null;
    }

    static bool IsWayOut(Vector3 from, Vector3 away, int turn, float distance, HeroComponent? hero, out Vector3 place)
    {
        var way = Vector3.Transform(away, Rotation.Yaw(turn)) * distance;
        place = from + way;
        return FindStriker(place, hero) is null && GeometryExtensions.CanMoveAmount(way, from, 0);
    }
}
