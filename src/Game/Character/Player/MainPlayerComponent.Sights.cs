using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// Tells whom a player with a gun means, who can hit nearly everybody: rather somebody on his way or before him than one behind his back, rather who
/// is after him than who stands about, and never anybody whom he doesn't see. Whoever bites him is so near that he comes first, and so does whoever
/// draws back to strike him at arm's length.
/// </summary>
partial class MainPlayerComponent
{
    /// <summary>Degrees from where he goes or looks within which somebody is before him, and up to which he is beside him.</summary>
    const float Before = 60, Beside = 120;

    /// <summary>How many times as far away those seem who are beside him, behind him, or after nobody, and the one at whom he shoots already.</summary>
    const float AsideSeems = 1.5f, BehindSeems = 2.2f, IdleSeems = 2, HitSeems = 0.7f;

    /// <summary>The same for somebody behind a pole or a tree. Nobody turns round for another one because he passes a pole.</summary>
    const float HiddenSeems = 2.5f;

    /// <summary>Metres within which somebody bites, and how many times as far away he seems then when he isn't before the player.</summary>
    const float Bite = 2.8f, BiterSeems = 1.2f;

    /// <summary>Metres within which nobody who is about to strike the player can wait, and how many times as far away he seems.</summary>
    const float StrikerReach = 4, StrikerSeems = 0.3f;

    /// <summary>Seconds for which he still means whom he has hit: a gun has to be loaded meanwhile.</summary>
    const double LongestPause = 5;

    /// <summary>Whom he means, and the frame in which he last looked.</summary>
    ICharacterUnit? inSights;
    int lookedAround;

    ICharacterUnit? FindInSights()
    {
        if (Time.Frame - lookedAround < LookFrames || mTargetPool is not { } pool)
            return inSights is { IsAlive: true } and not EngineObject { IsDestroyed: true } ? inSights : null;

        lookedAround = Time.Frame;
        inSights = null;
        var least = float.MaxValue;
        for (var i = 0; i < pool.Count; i++)
        {
            if (SceneUnitContainer.GetUnit<ICharacterUnit>(pool.Targets[i].UnitSrl) is not { IsAlive: true } mob || DistanceSeen(mob) is not { } distance
                || distance >= least || AttackCheck.IsWalledOff(this, mob))
                continue;

            if (IsBlockedTo(mob))
                distance *= HiddenSeems;
            if (distance >= least)
                continue;

            least = distance;
            inSights = mob;
        }

        return inSights;
    }

    /// <summary>How far away somebody seems to a player who chooses at whom to shoot; null for one at whom he doesn't.</summary>
    float? DistanceSeen(ICharacterUnit mob)
    {
        var isHunter = Danger.IsAfter(mob, Srl);
        var distance = mob.Position.HorizonDistance(Position);
        if (!Reaches(mob) || !IsInPicture(mob) || (!isHunter && distance > CProperty?.CombatSight))
            return null;
        if (distance < StrikerReach && BlowWatch.IsAboutToStrike(mob, Position))
            return distance * StrikerSeems;

        var aside = Rotation.Angle((mob.Position - Position).HorizonDirection(), stickWay == Vector3.Zero ? Direction : stickWay);
        if (aside > Before)
            distance *= isHunter && distance < Bite ? BiterSeems : aside > Beside ? BehindSeems : AsideSeems;
        if (!isHunter)
            distance *= IdleSeems;
        return mob == struck && Time.Now - LastHit < LongestPause && aside <= Beside ? distance * HitSeems : distance;
    }

    /// <summary>A player who has clicked somebody doesn't mean him for long once another one comes upon him, unless he insists.</summary>
    bool IsBesetBesides(ICharacterUnit mob)
    {
        const double Insistence = 1;
        return !(insists && !IsBlockedTo(mob)) && Time.Now - meantSince > Insistence && IsAnybodyBefore(mob);
    }

    /// <summary>Somebody is upon the player who is nearer than another.</summary>
    bool IsAnybodyBefore(ICharacterUnit mob) => Danger.FindAssailant() is { } assailant && assailant != mob
        && assailant.Position.HorizonDistance(Position) < mob.Position.HorizonDistance(Position);

    /// <summary>The nearest of all: with a gun, somebody to whom he has to make his way, or who comes after him from outside the picture.</summary>
    int FindNearest(HashSet<int>? exception)
    {
        var srl = base.GetCombatTargetSrl(exception);
        var isNoConcern = SceneUnitContainer.GetUnit<ICharacterUnit>(srl) is { } mob && !IsInPicture(mob) && !Danger.IsAfter(mob, Srl);
        return IsShooting && isNoConcern ? 0 : srl;
    }

    /// <summary>Whoever walks in at the lower edge is seen before his feet are.</summary>
    static bool IsInPicture(ICharacterUnit mob)
    {
        const float Breast = 1.2f;
        return Tools.IsInViewport(mob.Position) || Tools.IsInViewport(mob.Position + Vector3.UnitY * Breast);
    }
}
