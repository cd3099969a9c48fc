using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Reckons beforehand what a fight would cost the player, for auto mode and for whoever goes on with a held key.</summary>
public static class Odds
{
    /// <summary>The part of his health that a player risks for what he gathers.</summary>
    const float Price = 1 / 3f;

    /// <summary>The part that makes him stop when nobody but the key that he still holds leads him on.</summary>
    const float Scare = 1 / 25f;

    /// <summary>The part for which a player who walks a long way stops. For a goose it is the one above.</summary>
    const float Halt = 0.15f;

    /// <summary>The health of a goose. Nobody stops for one that doesn't see him.</summary>
    const float Small = 30;

    /// <summary>Metres between the places of a way on which he looks around.</summary>
    const float Stride = 3;

    /// <summary>Seconds from one blow of a monster to the next, after a first one that comes at once.</summary>
    const float Rhythm = 4;

    /// <summary>Two can be kept busy like one; every further one adds to what each of them costs.</summary>
    const float Easy = 3;

    /// <summary>Metres by which a monster may have come nearer before the player is there.</summary>
    const float Stroll = 2;

    /// <summary>The same while he looks around where he is.</summary>
    const float Step = 1;

    /// <summary>The monster that stands nearest to a place, when a fight with all who see somebody there would cost too much; else null.</summary>
    public static ICharacterUnit? GuardOf(Vector3 place) => FindFoe(place, Price, Stroll, false);

    /// <summary>
    /// Whoever would see somebody on the straight way between two places and do him some harm; null for nobody. Only those count whom the player
    /// sees, too, or he wouldn't know why he stops, and who don't fall behind on the way: they haven't seen him where he is.
    /// </summary>
    public static ICharacterUnit? ThreatOn(Vector3 from, Vector3 to)
    {
        var strides = Math.Max(1, (int)MathF.Ceiling(from.HorizonDistance(to) / Stride));
        for (var i = 0; i <= strides; i++)
        {
            var place = Vector3.Lerp(from, to, (float)i / strides);
            if (FindFoe(place, Scare, Stroll, true) is { Position: var lair } foe && lair.HorizonDistance(place) < lair.HorizonDistance(from))
                return foe;
        }

        return null;
    }

    /// <summary>Whether somebody stands so near to a place, or to the straight way there, that he would see a player who comes towards him.</summary>
    public static bool IsWatched(Vector3 from, Vector3 to)
    {
        var way = (to - from) with { Y = 0 };
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            var mob = mobs[i];
            if (!IsFoe(mob, out var foe) || foe.Attr.MaxHP <= Small)
                continue;

            var part = Math.Clamp(Vector3.Dot(mob.Position - from, way) / MathF.Max(way.LengthSquared(), float.Epsilon), 0, 1);
            var nearest = mob.Position.HorizonDistance(from + way * part);
            if (nearest < SightOf(mob, foe) && nearest < mob.Position.HorizonDistance(from) - Step)
                return true;
        }

        return false;
    }

    /// <summary>Whoever is about to see somebody at a place and would do him some harm; null for nobody.</summary>
    public static ICharacterUnit? ThreatAt(Vector3 place) => FindFoe(place, Scare, Step, true);

    /// <summary>Whether a fight with those who see somebody at a place would cost a player so much that he had rather think twice.</summary>
    public static bool IsWorthAHalt(Vector3 place) => FindFoe(place, Halt, 0, true) is { CProperty.Attr.MaxHP: > Small }
        || FindFoe(place, Price, 0, true) is not null;

    /// <summary>The same for somebody who hunts him from there. Whoever comes with him needn't be in the picture yet.</summary>
    public static bool IsHuntWorthAHalt(Vector3 lair) => FindFoe(lair, Halt, 0, false) is not null;

    static ICharacterUnit? FindFoe(Vector3 place, float price, float margin, bool isSeen)
    {
        if (SceneUnitContainer.MainPlayer is not { CProperty: { } player })
            return null;

        var fight = new Fight(player);
        ICharacterUnit? nearest = null;
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            var mob = mobs[i];
            if (!IsFoe(mob, out var foe)
                || mob.Position.HorizonDistance(place) > SightOf(mob, foe) + (foe.Attr.MaxHP > Small ? margin : 0)
                || (isSeen && !Tools.IsInViewport(mob.Position)))
                continue;

            fight.Add(foe);
            if (nearest is null || mob.Position.HorizonDistance(place) < nearest.Position.HorizonDistance(place))
                nearest = mob;
        }

        return fight.Cost > price * player.CurHP ? nearest : null;
    }

    static bool IsFoe(ICharacterUnit mob, [NotNullWhen(true)] out ICProperty? foe)
    {
        foe = mob is { IsAlive: true, CProperty.Faction: EFaction.Monster } and not MonsterComponent { IsAggressive: false } ? mob.CProperty : null;
        return foe is not null;
    }

    /// <summary>Those who wait for their turn at a home mind nobody who keeps away from them, and so guard nothing.</summary>
    public static float SightOf(ICharacterUnit mob, ICProperty foe) => mob is HomeZombie { IsWaiting: true } ? HomeZombie.Patient : foe.CombatSight;

    /// <summary>The health that those will cost who are after the player.</summary>
    public static float OfPursuers()
    {
        if (SceneUnitContainer.MainPlayer is not { CProperty: { } player, Srl: var srl, Position: var place })
            return 0;

        var fight = new Fight(player);
        foreach (var mob in SceneUnitContainer.Mobs)
        {
            if (mob is { IsAlive: true, CProperty: { } foe } && Danger.IsAfter(mob, srl) && mob.Position.HorizonDistance(place) < Danger.Reach)
                fight.Add(foe);
        }

        return fight.Cost;
    }

    /// <summary>A player stands and strikes until all have fallen, while those who are left strike him. Companions share the work.</summary>
    struct Fight(ICProperty player)
    {
        readonly float pace = MathF.Min(NetData.Instance.MainPlayerData?.CurAttackSpeed ?? 1, MainPlayerComponent.ClumsyPace);

        int count;
        float costOneByOne;

        public readonly float Cost => costOneByOne * MathF.Max(1, (count + 1) / Easy) / (SceneUnitContainer.Heros.Count + 1);

        public void Add(ICProperty foe)
        {
            count++;
            var time = MathF.Ceiling(foe.CurHP / AttributeCalculator.PlainBlow(player, foe)) / pace;
            costOneByOne += (1 + time / Rhythm) * AttributeCalculator.PlainBlow(foe, player);
        }
    }
}
