using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>What the button does while it stays pressed. What the fallen have left beside the player he takes in passing.</summary>
partial class FetchBtnCtrl
{
    /// <summary>Seconds after which a player who has stood still with the key held, and nothing to do, looks around.</summary>
    const double Idleness = 1;

    /// <summary>The same once he has found nothing: whoever kept him from it may have gone.</summary>
    const double Patience = 3;

    /// <summary>Seconds after a talk in which only a tap of the key begins another.</summary>
    const double Talkative = 120;

    /// <summary>Seconds after which a player who still stands with the key held at what doesn't fit hears again what helps.</summary>
    const double Reminder = 4;

    readonly Errand errand;
    readonly MendingRound mending;
    readonly KeptKey keptKey;

    /// <summary>What the player comes by on his way to something else, and has plenty of; null for nothing.</summary>
    object? passed;

    /// <summary>When the player's hands were last full.</summary>
    double busyAt;

    /// <summary>What the player stands at wants his hands, and he has what it takes. Nobody leaves that for something else.</summary>
    bool IsAtWork => !IsLeftBehind && passed != _CollectData && _LackWeaponId == 0
        && (_CollectData is GroundAttrs.CellAttr or RobHomeWall or NetRescureInfo || (IsAtDrop && !IsAtUnmeant));

    bool IsLeftBehind => leftBehind is not null && leftBehind == _CollectData;

    /// <summary>The button names something broken, at hand or a few steps away.</summary>
    bool SaysMend => (_CollectData ?? ahead.Current) is HomeNetBuildProp { BuildInfo.CanBeMended: true };

    /// <summary>The player stands at somebody to whom he has talked a moment ago.</summary>
    bool HasJustTalked => _CollectData == lastTalk.Whom && Time.Now - lastTalk.Time < Talkative;

    /// <summary>
    /// It ends when the player goes his own way with the stick, and begins anew where he stops. It waits while somebody is after him, and while he
    /// reads. A click means one thing and no other.
    /// </summary>
    void GoOnErrand()
    {
        if (!isPressed || SceneUnitContainer.MainPlayer is not MainPlayerComponent { Clicked: null } player)
        {
            errand.End();
            return;
        }

        if (player.IsSteering)
            errand.BeginAnew();
        if (errand.IsLed && Odds.ThreatAt(player.Position) is { } threat && errand.StopsFor(threat))
        {
            player.LeaveWork(threat);
            EndPress();
            ShowTip("txt_walk_stops", threat.CProperty?.Name ?? "");
            return;
        }

        if (IsBusy(player))
        {
            busyAt = Time.Now;
            return;
        }

        var idleness = Time.Now - busyAt;
        if (errand.IsOn && idleness > Errand.Look)
            GoToNext(player);
        else if (idleness > Idleness && OpensAtHand())
            busyAt = Time.Now;
        else if (!errand.IsOn && (_CollectData is null || HasJustTalked) && idleness > (errand.HasGivenUp ? Patience : Idleness))
            errand.TurnToAnything();
        else if (_CollectData is HomeNetBuildProp && mending.HasBegun && idleness > Idleness)
            MendNext(player);
        else if ((errand.HasGivenUp || IsAtDrop) && IsLeftBehind && room.SinceTold > Reminder)
            room.Complain();
    }

    bool IsBusy(MainPlayerComponent player) => player.IsSteering || IsAtWork || Danger.Current.IsNear || Voices.Current.IsHeard(Voice.Guide)
        || BackKeys.Current.IsScreenTaken || !player.CanReachFor(0);

    void TakeUpAgain()
    {
        isForMending &= isPressed || Input.Current.IsHeld(hotKey);
        if (keptKey.Update(isPressed, _OperationBg.Object.ActiveInHierarchy) is not { } isDown)
            return;

        OnBtnPressed(isDown);
        if (isDown)
            errand.TurnToAnything();
        else
            hasWorked = true;
    }

    void GoToNext(MainPlayerComponent player)
    {
        busyAt = Time.Now;
        if (player.PathFinding)
            return;

        hasWorked |= HasJustTalked;
        if ((SaysMend && Mends(player)) || SearchesFallen(player) || Mends(player) || (errand.IsForAnything && OpensAtHand())
            || (!errand.HasGathered && GoesToDrop(player) && isCollecting) || (MeansNamed && UsesNamed()) || errand.GoesOn(player))
            return;

        if (OpensAtHand() || UsesNamed())
            errand.Find(false);
        else
            errand.LookAround(player);
    }

    /// <summary>
    /// Nobody leaves for a tree across the plot what the button names, unless he has just been at one there. What he only touches he has at hand.
    /// </summary>
    bool MeansNamed => errand.IsForAnything && (ahead.Ornament is not null || !errand.IsStillThere);

    /// <summary>At home he uses what the button names. An ornament has no more to offer to a key that is held on.</summary>
    bool UsesNamed()
    {
        var isOrnament = ahead.Ornament is not null;
        if (errand.HasGathered || mending.HasBegun || IsLeftFromSack || !GoesToUse())
            return false;

        if (isOrnament)
            EndPress();
        return true;
    }

    /// <summary>With nothing left to gather he opens the chest that he has come to, or speaks to whoever stands there.</summary>
    bool OpensAtHand()
    {
        var isForHim = _CollectData is MapChest { IsEmptied: false, IsLeft: false, IsLever: false } or NpcExchangeProperty or NetMapFarmEvent
            || (_CollectData is UdpCreateGroundFocus && !IsAtDrop);
        if (!isForHim || HasJustTalked)
            return false;

        hasWorked = false;
        isKnocking = true;
        return true;
    }

    bool SearchesFallen(MainPlayerComponent player)
    {
        if (focus is ResBag { IsReady: true, IsLeft: false, IsGreat: false } sack && errand.IsNew(sack))
        {
            hasWorked = true;
            player.SearchFallen(sack.Center);
            return true;
        }

        if (NetData.Instance.FarmMapResource?.FindSack(player.Position) is not { } next
            || next.Center.HorizonDistance(player.Position) >= Errand.StepsOn || !errand.IsNew(next) || !player.StepUpToFallen(Errand.StepsOn))
            return false;

        hasWorked = true;
        errand.Find(true);
        return true;
    }

    /// <summary>Whoever holds the key on at what he has mended means whatever else is broken.</summary>
    void MendNext(MainPlayerComponent player)
    {
        busyAt = Time.Now;
        if (!player.PathFinding)
            Mends(player);
    }

    bool Mends(MainPlayerComponent player)
    {
        if (Player is not { IsHome: true } || !(isForMending || mending.HasBegun) || !mending.GoOn(player))
            return false;

        hasWorked = true;
        errand.Find(false);
        return true;
    }

    /// <summary>The player goes to a thing and works on it there, for as long as he holds the key.</summary>
    void SetOut()
    {
        mbUseLifeSkillPressDown = isPressed;
        hasWorked = true;
    }
}
