using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Answers clicks that lead nowhere: tells whoever points beyond the border of a map, once he has come up to it, how one leaves with the mouse,
/// and whoever points behind a wall that no way leads there.
/// </summary>
sealed class WayOutHint
{
    /// <summary>Metres beyond the border from which on he seems to mean the way out.</summary>
    const float Beyond = 1;

    /// <summary>Seconds after which somebody would have set out, and metres that are worth it.</summary>
    const double Reaction = 0.5;
    const float Far = 3;

    bool pointsOut;
    bool isTold;

    /// <summary>Where he has pointed, from where and when; null once he has moved, or has had his answer.</summary>
    (Vector3 Goal, Vector3 From, double Time)? asked;

    /// <param name="player">Who goes after the pointer.</param>
    /// <param name="place">Where the pointer leads him; null while it doesn't.</param>
    public void Update(MainPlayerComponent player, Vector3? place)
    {
        if (place is { } goal)
        {
            pointsOut = player.KeepInland(goal).HorizonDistance(goal) > Beyond;
            asked = (goal, player.Position, Time.Now);
        }

        if (player.IsMoving || player.PathFinding)
            asked = null;
        else if (!isTold && pointsOut && player.SeesWayOut && !Danger.Current.IsNear)
            Tell("txt_way_out_by_mouse");
        else if (asked is { } click && Time.Now - click.Time > Reaction)
            TellOfWalls(player, click.Goal, click.From);
    }

    /// <summary>Something else has been said of what he has clicked.</summary>
    public void Forget()
    {
        asked = null;
        pointsOut = false;
    }

    /// <summary>He hasn't moved, though nothing keeps him.</summary>
    void TellOfWalls(MainPlayerComponent player, Vector3 goal, Vector3 from)
    {
        asked = null;
        if (goal.HorizonDistance(from) > Far && player.Position == from && player.SkillMgr is not { RunningSkill: not null }
            && !player.SeesWayOut && !Danger.Current.IsNear)
            ShowTip("txt_no_way_there");
    }

    void Tell(string text)
    {
        isTold = true;
        asked = null;
        ShowTip(text);
    }
}
