using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Lets a hero step out of blows that announce themselves. He doesn't see all of them coming.</summary>
public sealed class BlowWatch(HeroComponent hero)
{
    /// <summary>Seconds that a blow must take at least, or nobody could leave it in time.</summary>
    const float Announced = 0.85f;

    /// <summary>Seconds that he needs to see it.</summary>
    const float Reaction = 0.3f;

    /// <summary>How many of such blows he leaves, and metres that he puts between himself and one.</summary>
    const float Share = 0.85f, Margin = 0.5f;

    /// <summary>
    /// A bullet's area that is a circle, which nobody overlooks, one that is a strip ahead, and one that is a fan, with degrees by which he keeps
    /// away from its edge.
    /// </summary>
    const int Circle = 1, Lane = 2, Fan = 3, Edge = 15;

    /// <summary>By serial: how far somebody's blow was when he last looked, and whether he leaves it.</summary>
    readonly Dictionary<int, (float Time, bool IsSeen)> watched = [];

    /// <summary>Whose blow he has left last.</summary>
    AIDriveComponent? left;

    /// <summary>Whether somebody's blow has still to land.</summary>
    public static bool IsStriking(CharacterCombat unit) => unit.SkillMgr?.RunningSkill is { } skill
        && (skill.IsCharging || (skill.Data.iListBullets is [var first, ..]
            && skill.TimePast < LocalData.Instance.EvtBullets.GetValueOrDefault(first)?.fStartTime + Reaction));

    /// <summary>Whether somebody is about to strike a place with a blow that announces itself.</summary>
    public static bool IsAboutToStrike(ICharacterUnit unit, Vector3 place) =>
        unit is AIDriveComponent { IsAlive: true, SkillMgr.RunningSkill: { } skill } mob && BlowOf(skill) is { } blow && IsInReach(mob, blow, place);

    /// <summary>Whether a blow that announces itself, or the burst of somebody who has fallen, is still to come near a place.</summary>
    public static bool IsAnyPending(Vector3 place, float reach)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is AIDriveComponent { SkillMgr.RunningSkill: { } skill } mob && mob.Position.HorizonDistance(place) < reach && BlowOf(skill) is not null)
                return true;
        }

        return false;
    }

    /// <summary>The blow that he has left hasn't landed yet: he would walk back into it.</summary>
    public bool IsPending => left.OrNull() is { SkillMgr.RunningSkill: { } skill } && BlowOf(skill) is not null;

    /// <summary>Where to go, out of a blow that is about to land; null to stay.</summary>
    public Vector3? FindWayOut()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is AIDriveComponent { SkillMgr.RunningSkill: { } skill } mob && BlowOf(skill) is { } blow
                && IsInReach(mob, blow, hero.Position) && (blow.iAreaType == Circle || Sees(mob.Srl, skill)))
            {
                left = mob;
                return WayOutOf(mob, blow);
            }
        }

        return null;
    }

    /// <summary>The blow of a skill, while there is time to leave it.</summary>
    static CSVEvtBullet? BlowOf(SKillRuntime skill) =>
        skill.Data.iListBullets is [var first, ..] && LocalData.Instance.EvtBullets.GetValueOrDefault(first) is { iSkipDamage: 0 } blow
        && (skill.IsCharging || (blow.fStartTime >= Announced && skill.TimePast > Reaction && skill.TimePast < blow.fStartTime))
            ? blow
            : null;

    /// <summary>What leads off the line along which somebody looks.</summary>
    static Vector3 Beside(AIDriveComponent mob, Vector3 way) => way - mob.Direction * Vector3.Dot(way, mob.Direction);

    static bool IsInReach(AIDriveComponent mob, CSVEvtBullet blow, Vector3 place)
    {
        var way = (place - mob.Position).HorizonDirection();
        return way.Length() < blow.fArrOffset[^1] + blow.fListShapeParam[0] + blow.fMoveSpeed * blow.fLifeTime + Margin
            && blow.iAreaType switch
            {
                Fan => Rotation.Angle(mob.Direction, way) < blow.fListShapeParam[1] / 2 + Edge,
                Lane => Vector3.Dot(way, mob.Direction) > 0 && Beside(mob, way).Length() < blow.fListShapeParam[1] / 2 + Margin,
                _ => true,
            };
    }

    /// <summary>He makes up his mind once for each blow.</summary>
    bool Sees(int srl, SKillRuntime skill)
    {
        var isSeen = watched.TryGetValue(srl, out var last) && skill.TimePast >= last.Time
            ? last.IsSeen
            : World.Current.Random.Range(0f, 1f) < Share;
        watched[srl] = (skill.TimePast, isSeen);
        return isSeen;
    }

    /// <summary>Straight back, but out of a lane to the nearer side.</summary>
    Vector3 WayOutOf(AIDriveComponent mob, CSVEvtBullet blow)
    {
        var way = (hero.Position - mob.Position).HorizonDirection();
        if (blow.iAreaType != Lane)
            return hero.Position + way.Normalized();

        var aside = Beside(mob, way).Normalized();
        return hero.Position + (aside == default ? new Vector3(mob.Direction.Z, 0, -mob.Direction.X) : aside);
    }
}
