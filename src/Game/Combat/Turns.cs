using Engine;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>
/// Those who beset the player don't all strike at the same moment: he sees each blow coming. With somebody who is new to the valley and only
/// looks on they take their time, lest he falls before he has found his hands.
/// </summary>
public sealed class Turns
{
    /// <summary>Seconds from one's blow to another's, and those in which everybody who is there has had his turn.</summary>
    const double Pause = 1.1, Round = 3.3;

    /// <summary>The level up to which somebody is new.</summary>
    const int NewLevel = 2;

    /// <summary>Seconds from one blow to the same one's next at somebody new who only looks on.</summary>
    public const double Patience = 12;

    /// <summary>Seconds that he needs to come up to him again.</summary>
    const double Approach = 2;

    /// <summary>The same to another's.</summary>
    const double Regard = 5;

    ICharacterUnit? last;
    int assailants;
    double lastBlow = double.NegativeInfinity;

    public static Turns Current => World.Current.Get<Turns>();

    public static bool IsPlayerNew => NetData.Instance.MainPlayerData?.Level <= NewLevel;

    /// <summary>The player is new, and does nothing.</summary>
    public static bool IsPlayerAtALoss => SceneUnitContainer.MainPlayer is MainPlayerComponent { IsLookingOn: true } && IsPlayerNew;

    /// <summary>Somebody who has struck a player at a loss has to leave him time, and doesn't come up to him yet.</summary>
    public static bool HasToWait(double ownBlow) => IsPlayerAtALoss && Time.Now - ownBlow < Patience - Approach;

    /// <summary>Answers whether somebody may begin a blow at the player.</summary>
    /// <param name="fighter">Who wants to.</param>
    /// <param name="ownBlow">When he last did.</param>
    public bool IsTurnOf(ICharacterUnit fighter, double ownBlow)
    {
        if (NetworkManager.Instance.Sync2UdpSvr)
            return true;
        var isAlone = last == fighter || last is not { IsAlive: true } or EngineObject { IsDestroyed: true };
        var pause = IsPlayerAtALoss ? Regard : Math.Min(Pause, Round / Math.Max(1, assailants));

        // In a crowd the quick ones let the others have theirs, who would only run about.
        var ownPause = IsPlayerAtALoss ? Patience : pause * (assailants - 0.5);
        return (isAlone || Time.Now - lastBlow >= pause) && Time.Now - ownBlow >= ownPause;
    }

    public void OnBegun(ICharacterUnit fighter)
    {
        last = fighter;
        lastBlow = Time.Now;
        assailants = Danger.CountAssailants();
    }
}
