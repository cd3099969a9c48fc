using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Tells whether somebody is after the player.</summary>
public sealed class Danger
{
    /// <summary>Metres within which a pursuer counts.</summary>
    public const float Reach = 14;

    /// <summary>Metres within which a pursuer is about to strike.</summary>
    const float ArmsLength = 4;

    /// <summary>Seconds for which the danger outlasts the last pursuer, and the last blow.</summary>
    const double SightTime = 3, AlarmTime = 5;

    /// <summary>Seconds for which nobody has been after the player once a fight is over.</summary>
    const double Breath = 1.5;

    /// <summary>Seconds for which nobody has fought beside the player before the display counts on peace: the next one often comes sooner.</summary>
    const double Lull = 6;

    /// <summary>A blow after so many seconds of peace begins a new fight.</summary>
    const double Peace = 10;

    double lastSeen = double.NegativeInfinity;
    double lastFight = double.NegativeInfinity;
    int lookedIn = -1;

    /// <summary>Raised when a blow, a bite or a shot has taken health from the player.</summary>
    public event Action? Struck;

    /// <summary>When the player was last struck.</summary>
    public double LastBlow { get; private set; } = double.NegativeInfinity;

    /// <summary>When the player last broke off his work because somebody was upon him.</summary>
    public double LastStart { get; private set; } = double.NegativeInfinity;

    /// <summary>That one has come up behind him.</summary>
    public bool IsFromBehind { get; private set; }

    public static Danger Current => World.Current.Get<Danger>();

    /// <summary>Somebody is after the player, or was until a moment ago, or has brought him down.</summary>
    public bool IsNear
    {
        get
        {
            if (lookedIn != Time.Frame && IsHunted())
                lastSeen = Time.Now;
            lookedIn = Time.Frame;
            return IsStruck || Time.Now - lastSeen < SightTime;
        }
    }

    /// <summary>The fight is over, though the player may still look over his shoulder.</summary>
    public bool HasPassed => !IsNear || Time.Now - Math.Max(lastSeen, LastBlow) > Breath;

    /// <summary>Nobody fights here, neither with the player nor beside him: what he looks for after a fight is on the screen.</summary>
    public bool IsCalm => HasPassed && !IsFightBeside();

    /// <summary>Nobody fights here any more, and won't in a moment: what has left the screen for a fight may come back.</summary>
    public bool IsOver
    {
        get
        {
            if (!IsCalm)
                lastFight = Time.Now;
            return Time.Now - lastFight > Lull;
        }
    }

    /// <summary>The player has been struck a moment ago.</summary>
    public bool IsStruck => Time.Now - LastBlow < AlarmTime;

    /// <summary>The last blow was the first of its fight.</summary>
    public bool IsSurprise { get; private set; }

    /// <summary>Nobody has followed the player onto another map.</summary>
    public void OnArrived() => lastSeen = lastFight = LastBlow = double.NegativeInfinity;

    public void OnStruck()
    {
        IsSurprise = Time.Now - LastBlow > Peace;
        LastBlow = Time.Now;
        Struck?.Invoke();
    }

    public void OnStarted(bool isFromBehind = false)
    {
        IsFromBehind = isFromBehind;
        LastStart = Time.Now;
    }

    /// <summary>Somebody is after the player right now.</summary>
    public static bool IsHunted() =>
        NetData.Instance.MainPlayerData is { IsNearDeathState: true } || FindPursuer(Reach) is not null;

    /// <summary>
    /// The nearest of those who are about to strike the player; null for nobody. Somebody behind a wall doesn't keep him from his work.
    /// </summary>
    public static ICharacterUnit? FindAssailant() =>
        FindPursuer(ArmsLength) is { } mob && SceneUnitContainer.MainPlayer is { } player
        && GeometryExtensions.IsInTheClear(mob.Position, player.Position)
            ? mob
            : null;

    /// <summary>
    /// Of monsters whom others lead the player hears only that they fight, not with whom. The bodies of the gone wait to be used again.
    /// A beaten dog is after nobody.
    /// </summary>
    public static bool IsAfter(ICharacterUnit mob, int player) => mob switch
    {
        AIDriveComponent { IsTold: true } monster => monster is { IsInBattle: true, Object.ActiveInHierarchy: true },
        HomeZombie late => !late.IsLeaving && late.QuarrySrl == player,
        HomePetComponent { mAIStage: not HomePetComponent.AIStage.Normal } => false,
        AIDriveComponent monster => monster.mnLockedTargetSrl == player,
        AIDrivePlayer stranger => stranger.mnLockedTargetSrl == player,
        _ => false,
    };

    /// <summary>Somebody fights beside the player, though not with him: he has companions, or lies there as if dead.</summary>
    public static bool IsFightBeside()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is CharacterCombat { IsAlive: true, IsInBattle: true } && IsBeside(mobs[i]))
                return true;
        }

        return false;
    }

    /// <summary>Somebody is within so many metres of the player who goes for people, though he may not have noticed him yet.</summary>
    public static bool IsFoeBeside(float reach = Reach)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is { IsAlive: true, CProperty.Faction: EFaction.Monster } and not MonsterComponent { IsAggressive: false } && IsBeside(mobs[i], reach))
                return true;
        }

        return false;
    }

    /// <summary>How many are about to strike the player.</summary>
    public static int CountAssailants() => CountPursuers(ArmsLength);

    /// <summary>How many are after the player, within so many metres.</summary>
    public static int CountPursuers(float reach)
    {
        if (SceneUnitContainer.MainPlayer is not { } player)
            return 0;

        var count = 0;
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i].IsAlive && IsAfter(mobs[i], player.Srl) && Vector3.Distance(mobs[i].Position, player.Position) < reach)
                count++;
        }

        return count;
    }

    /// <summary>The name of somebody great who is after the player, within so many metres; null for nobody.</summary>
    public static string? FindGreatName(float reach)
    {
        if (SceneUnitContainer.MainPlayer is not { } player)
            return null;

        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is MonsterComponent { IsAlive: true, myProperty: { IsGreat: true, CsvGenerator: { } kind } } great
                && IsAfter(great, player.Srl) && Vector3.Distance(great.Position, player.Position) < reach)
                return kind.sName;
        }

        return null;
    }

    /// <summary>On a shared map also those are kept who have gone out of sight.</summary>
    static bool IsBeside(ICharacterUnit mob, float reach = Reach) => mob is CharacterCombat { Object.ActiveInHierarchy: true }
        && SceneUnitContainer.MainPlayer is { } player && mob.Position.HorizonDistance(player.Position) < reach;

    /// <summary>The nearest of those who are after the player, within so many metres; null for nobody.</summary>
    public static ICharacterUnit? FindPursuer(float reach)
    {
        if (SceneUnitContainer.MainPlayer is not { } player)
            return null;

        ICharacterUnit? nearest = null;
        var least = reach * reach;
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is not { IsAlive: true } mob || !IsAfter(mob, player.Srl))
                continue;

            var distance = Vector3.DistanceSquared(mob.Position, player.Position);
            if (distance >= least)
                continue;

            least = distance;
            nearest = mob;
        }

        return nearest;
    }
}
