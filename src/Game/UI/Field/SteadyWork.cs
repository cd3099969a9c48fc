using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>The work on a thing that wants many blows, and gets them from a single click.</summary>
sealed class SteadyWork
{
    /// <summary>Seconds within which it has to begin.</summary>
    const double Patience = 1.5;

    double lastBlow;

    /// <summary>Somebody keeps the player from it, or has driven him away from it.</summary>
    bool isKeptFrom;

    /// <summary>Null for none.</summary>
    public IGroundFocus? Thing { get; private set; }

    /// <summary>Whatever wants no tools is done at once.</summary>
    public void Begin(IGroundFocus? thing)
    {
        Thing = thing is GroundAttrs.CellAttr { Tools.Count: > 0 } ? thing : null;
        lastBlow = Time.Now;
        isKeptFrom = false;
    }

    public void End() => Thing = null;

    /// <summary>
    /// The player does it to its end, unless he can't, opens something or has something else in mind. The key that he works with wards off
    /// whoever disturbs him.
    /// </summary>
    public bool GoesOn(MainPlayerComponent? player, HouseWay way)
    {
        if (Thing is null || player is not { IsAlive: true, IsSteering: false } || BackKeys.Current.IsScreenTaken)
            return false;

        // He goes back to it when a blow has thrown him aside, if he has struck back. Else he may not have seen who was there.
        if (isKeptFrom && !player.IsBeset && !player.HasAnswered)
        {
            lastBlow = Time.Now;
            return Danger.Current.IsNear;
        }

        if (isKeptFrom && !player.IsBeset && player.mCurFocus != Thing && GroundAttrs.FindNearest(Thing.Center) == Thing)
            way.Go(player, Thing.Center);
        isKeptFrom = player.IsBeset;

        // To where one works on a large thing the way may lead round it.
        var isOnTheMove = player.IsMoving || player.PathFinding;
        var isAtIt = player.IsBeset || isOnTheMove || player.mCurFocus == Thing;
        if (isAtIt && (player.IsBeset || isOnTheMove || player.SkillMgr is { RunningSkill: not null }))
            lastBlow = Time.Now;
        return isAtIt && Time.Now - lastBlow < Patience;
    }
}
