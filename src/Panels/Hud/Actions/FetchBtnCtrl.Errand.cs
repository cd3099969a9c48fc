using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>One press is one errand: a player who goes on holding the key goes on to the next thing of the same kind.</summary>
partial class FetchBtnCtrl
{
    /// <summary>How far off the next thing may be, in metres.</summary>
    const float StepsOn = 11;

    /// <summary>Seconds with empty hands after which the player sets out: what a tree leaves has fallen by then.</summary>
    const double Look = 0.4;

    /// <summary>The kind of the point with which the press has begun; 0 for none.</summary>
    int errand;

    /// <summary>When the player's hands were last full.</summary>
    double busyAt;

    /// <summary>Where the player goes with the stick, or whatever comes after him, ends the errand.</summary>
    void GoOnErrand()
    {
        if (errand == 0 || SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        if (!isPressed || player.IsSteering || Danger.Current.IsNear)
            errand = 0;
        else if (_CollectData is not null || !player.CanReachFor(0))
            busyAt = Time.Now;
        else if (Time.Now - busyAt > Look)
            GoToNext();
    }

    void GoToNext()
    {
        busyAt = Time.Now;
        var kind = errand;
        if (!StepsUpToAnother(row => row.iCollectPointID == kind))
            errand = 0;
    }

    /// <summary>Goes to a point a few steps away and works on it there. Answers false when there is none, or no room for what it gives.</summary>
    bool StepsUpToAnother(Predicate<CSVMapCollectPoint> isMeant)
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player
            || FarmResUtil.GetSafePoint(player.Position, StepsOn, isMeant) is not { myProperty: { } state } point
            || (state.Drops.Count > 0 && !HasRoomFor(state.Drops))
            || !player.StepUpTo(point, isPressed, StepsOn))
            return false;

        mbUseLifeSkillPressDown = isPressed;
        hasWorked = true;
        return true;
    }
}
