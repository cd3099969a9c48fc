using System.Numerics;
using Zell.Character;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells whoever points beyond the border of a map, once he has come up to it, how one leaves with the mouse.</summary>
sealed class WayOutHint
{
    /// <summary>Metres beyond the border from which on he seems to mean the way out.</summary>
    const float Beyond = 1;

    bool pointsOut;
    bool isTold;

    /// <param name="player">Who goes after the pointer.</param>
    /// <param name="place">Where the pointer leads him; null while it doesn't.</param>
    public void Update(MainPlayerComponent player, Vector3? place)
    {
        if (place is { } goal)
            pointsOut = player.KeepInland(goal).HorizonDistance(goal) > Beyond;
        if (isTold || !pointsOut || player.IsMoving || player.PathFinding || !player.SeesWayOut)
            return;

        isTold = true;
        ShowTip("txt_way_out_by_mouse");
    }
}
