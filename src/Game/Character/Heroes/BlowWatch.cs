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
    const float Share = 0.6f, Margin = 0.5f;

    /// <summary>A bullet's area that is a strip ahead, and one that is a fan, with degrees by which he keeps away from its edge.</summary>
    const int Lane = 2, Fan = 3, Edge = 15;

    int watchedSrl;
    float watchedTime;
    bool isSeen;

    /// <summary>Where to go, out of a blow that is about to land; null to stay.</summary>
    public Vector3? FindWayOut()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is AIDriveComponent { SkillMgr.RunningSkill: { } skill } mob && BlowOf(skill) is { } blow && IsInReach(mob, blow)
                && Sees(mob.Srl, skill))
                return WayOutOf(mob, blow);
        }

        return null;
    }

    /// <summary>The blow of a skill, while there is time to leave it.</summary>
    static CSVEvtBullet? BlowOf(SKillRuntime skill) =>
        skill.Data.iListBullets is [var first, ..] && LocalData.Instance.EvtBullets.GetValueOrDefault(first) is { iSkipDamage: 0 } blow
        && (skill.IsCharging || (blow.fStartTime >= Announced && skill.TimePast > Reaction && skill.TimePast < blow.fStartTime))
            ? blow
            : null;

    bool IsInReach(AIDriveComponent mob, CSVEvtBullet blow)
    {
        var way = (hero.Position - mob.Position).HorizonDirection();
        return way.Length() < blow.fArrOffset[^1] + blow.fListShapeParam[0] + blow.fMoveSpeed * blow.fLifeTime + Margin
            && (blow.iAreaType != Fan || Rotation.Angle(mob.Direction, way) < blow.fListShapeParam[1] / 2 + Edge);
    }

    /// <summary>He makes up his mind once for each blow.</summary>
    bool Sees(int srl, SKillRuntime skill)
    {
        if (srl != watchedSrl || skill.TimePast < watchedTime)
            isSeen = World.Current.Random.Range(0f, 1f) < Share;
        watchedSrl = srl;
        watchedTime = skill.TimePast;
        return isSeen;
    }

    /// <summary>Straight back, but out of a lane to the side.</summary>
    Vector3 WayOutOf(AIDriveComponent mob, CSVEvtBullet blow)
    {
        var away = (hero.Position - mob.Position).HorizonDirection().Normalized();
        return hero.Position + (blow.iAreaType == Lane ? new Vector3(away.Z, 0, -away.X) : away);
    }
}
