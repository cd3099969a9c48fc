using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.UI;

/// <summary>
/// One press is one errand: a player who goes on holding the key goes on to the next thing of the same kind, then to whatever else is near. What the
/// fallen have left beside him he takes in passing.
/// </summary>
partial class FetchBtnCtrl
{
    /// <summary>How far off the next thing of the same kind may be, and another one, in metres.</summary>
    const float StepsOn = 11, StepsToOthers = 7;

    /// <summary>Seconds with empty hands after which the player sets out: what a tree leaves has fallen by then.</summary>
    const double Look = 0.4;

    /// <summary>So often the player looks around before he hears that there is nothing more.</summary>
    const int Looks = 3;

    /// <summary>In place of a kind: the press goes on after something else, and is meant for whatever is near.</summary>
    const int Anything = -1;

    /// <summary>The kind of the point with which the press has begun; 0 for none.</summary>
    int errand;

    /// <summary>How often the player has looked around for nothing since he had something in hand.</summary>
    int looks;

    /// <summary>When the player's hands were last full.</summary>
    double busyAt;

    /// <summary>The key has opened what one of the fallen has left. If it is still down afterwards it is taken up again.</summary>
    bool hasOpenedSack;

    /// <summary>Since when the key could be taken up again.</summary>
    double heldOnSince;

    /// <summary>The key counts as pressed since it was taken up again.</summary>
    bool isTakenUp;

    /// <summary>What the player stands at wants his hands, and he has what it takes. Nobody leaves that for something else.</summary>
    bool IsAtWork => _CollectData is GroundAttrs.CellAttr or RobHomeWall or NetRescureInfo or UdpCreateGroundFocus && _LackWeaponId == 0;

    /// <summary>It ends when the player goes his own way with the stick, and waits while somebody is after him.</summary>
    void GoOnErrand()
    {
        if (errand == 0 || SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        if (!isPressed || player.IsSteering)
            errand = 0;
        else if (IsAtWork || Danger.Current.IsNear || !player.CanReachFor(0))
            busyAt = Time.Now;
        else if (Time.Now - busyAt > Look)
            GoToNext(player);
    }

    /// <summary>Whoever has held the key on while a sack lay open means whatever is next.</summary>
    void TakeUpAgain()
    {
        const double Meant = 0.2;
        var isHeld = Input.Current.IsHeld(hotKey);
        if (isTakenUp && !isHeld)
        {
            isTakenUp = false;
            OnBtnPressed(false);
        }

        if (isPressed || !hasOpenedSack || !isHeld || !_OperationBg.Object.ActiveInHierarchy)
            heldOnSince = Time.Now;
        hasOpenedSack &= isPressed || isHeld;
        if (Time.Now - heldOnSince <= Meant)
            return;

        hasOpenedSack = false;
        isTakenUp = true;
        OnBtnPressed(true);
        errand = Anything;
    }

    void GoToNext(MainPlayerComponent player)
    {
        busyAt = Time.Now;
        if (focus is ResBag { IsReady: true, IsLeft: false, IsGreat: false } sack)
        {
            player.SearchFallen(sack.Center);
            return;
        }

        var kind = errand;
        if (StepsUpToAnother(row => row.iCollectPointID == kind) || StepsUpToAnother(static _ => true, StepsToOthers))
        {
            looks = 0;
        }
        else if (++looks >= Looks)
        {
            looks = 0;
            errand = 0;
            ShowTip("txt_collect_no_more");
        }
    }

    /// <summary>Goes to a point a few steps away and works on it there. Answers false when there is none, or no room for what it gives.</summary>
    bool StepsUpToAnother(Predicate<CSVMapCollectPoint> isMeant, float metres = StepsOn)
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return false;

        var next = FarmResUtil.GetSafePoints(player.Position, metres, isMeant).Find(point =>
            point.myProperty is { Drops: var drops } && (drops.Count == 0 || HasRoomFor(drops)) && player.StepUpTo(point, isPressed, StepsOn));
        if (next is not { myProperty.CollectData.iCollectPointID: var kind })
            return false;

        errand = errand == 0 ? 0 : kind;
        mbUseLifeSkillPressDown = isPressed;
        hasWorked = true;
        return true;
    }
}
