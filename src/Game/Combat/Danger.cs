using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Tells whether somebody is after the player.</summary>
public sealed class Danger
{
    /// <summary>Metres within which a pursuer counts.</summary>
    public const float Reach = 14;

    /// <summary>Seconds for which the danger outlasts the last pursuer, and the last blow.</summary>
    const double SightTime = 3, AlarmTime = 5;

    /// <summary>Seconds for which nobody has been after the player once a fight is over.</summary>
    const double Breath = 1.5;

    /// <summary>A blow after so many seconds of peace begins a new fight.</summary>
    const double Peace = 10;

    double lastSeen = double.NegativeInfinity;
    int lookedIn = -1;

    /// <summary>Raised when a blow, a bite or a shot has taken health from the player.</summary>
    public event Action? Struck;

    /// <summary>When the player was last struck.</summary>
    public double LastBlow { get; private set; } = double.NegativeInfinity;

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

    /// <summary>The player has been struck a moment ago.</summary>
    public bool IsStruck => Time.Now - LastBlow < AlarmTime;

    /// <summary>The last blow was the first of its fight.</summary>
    public bool IsSurprise { get; private set; }

    public void OnStruck()
    {
        IsSurprise = Time.Now - LastBlow > Peace;
        LastBlow = Time.Now;
        Struck?.Invoke();
    }

    /// <summary>Somebody is after the player right now.</summary>
    public static bool IsHunted()
    {
        if (NetData.Instance.MainPlayerData is { IsNearDeathState: true })
            return true;
        if (SceneUnitContainer.MainPlayer is not { } player)
            return false;

        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is { IsAlive: true } mob && IsAfter(mob, player.Srl)
                && Vector3.DistanceSquared(mob.Position, player.Position) < Reach * Reach)
                return true;
        }

        return false;
    }

    /// <summary>
    /// A shared map's server doesn't tell whom its monsters are after, only that they fight. The bodies of the gone wait to be used again.
    /// </summary>
    public static bool IsAfter(ICharacterUnit mob, int player) => mob switch
    {
        AIDriveComponent monster when NetworkManager.Instance.Sync2UdpSvr => monster is { IsInBattle: true, Object.ActiveInHierarchy: true },
        HomeZombie late => late.QuarrySrl == player,
        AIDriveComponent monster => monster.mnLockedTargetSrl == player,
        AIDrivePlayer stranger => stranger.mnLockedTargetSrl == player,
        _ => false,
    };
}
