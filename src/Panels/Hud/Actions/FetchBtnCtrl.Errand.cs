using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// One press is one errand: a player who goes on holding the key goes on to the next thing of the same kind, then to what his diary asks for, and to
/// whatever else is near. What the fallen have left beside him he takes in passing.
/// </summary>
partial class FetchBtnCtrl
{
    /// <summary>How far the key leads from one thing to the next, in metres.</summary>
    const float StepsOn = 11;

    /// <summary>How far off something may be that the player sees when he presses the key with nothing near.</summary>
    const float FarInSight = 22;

    /// <summary>Metres within which he hears what keeps him from it, mends what is broken, and goes where the guide points.</summary>
    const float StepsInSight = 16;

    /// <summary>Metres by which the way there may be longer.</summary>
    const float WayRound = 3;

    /// <summary>Seconds for which a player who presses the key again means what he was at.</summary>
    const double Recent = 20;

    /// <summary>The part of a full stack that is plenty. What gives more of that seems so many metres farther away.</summary>
    const float Plenty = 0.5f, Aside = 2;

    /// <summary>Seconds with empty hands after which the player sets out: what a tree leaves has fallen by then.</summary>
    const double Look = 0.4;

    /// <summary>The same when he has stood still with the key held, and nothing to do.</summary>
    const double Idleness = 1;

    /// <summary>Seconds after a talk in which only a tap of the key begins another.</summary>
    const double Talkative = 120;

    /// <summary>So often the player looks around before he hears that there is nothing more.</summary>
    const int Looks = 3;

    /// <summary>Seconds after which a player who still stands with the key held at what doesn't fit hears again what helps.</summary>
    const double Reminder = 4;

    /// <summary>Seconds after which a player who holds the key on looks around again: whoever kept him from it may have gone.</summary>
    const double Patience = 3;

    /// <summary>In place of a kind: the press goes on after something else, and is meant for whatever is near.</summary>
    const int Anything = -1;

    /// <summary>The kind of the point with which the press has begun; 0 for none.</summary>
    int errand;

    /// <summary>The player has begun with that kind himself.</summary>
    bool isOfHisChoice;

    /// <summary>The kind at which the player's hands were last, and when.</summary>
    (int Kind, double Time) lastWork = (0, double.NegativeInfinity);

    /// <summary>What the player comes by on his way to something else, and has plenty of; null for nothing.</summary>
    object? passed;

    /// <summary>So often the player sets out for a thing to mend. Then no way leads there.</summary>
    const int MostWalks = 2;

    /// <summary>What the press has mended, or can't get at.</summary>
    readonly HashSet<long> mended = [];

    /// <summary>What he goes to mend, and how often he has set out for it.</summary>
    (long Srl, int Walks) mendGoal;

    /// <summary>The key has led the player to where he is, or on his way, without a new press.</summary>
    bool isLed;

    /// <summary>Who has last kept him from going on; null for nobody.</summary>
    ICharacterUnit? feared;

    /// <summary>How often the player has looked around for nothing since he had something in hand.</summary>
    int looks;

    /// <summary>What the press has tried to reach by a longer way, and whom of the fallen it has searched.</summary>
    readonly HashSet<long> roundabout = [], searched = [];

    /// <summary>The press has gathered something.</summary>
    bool hasGathered;

    /// <summary>The press has found nothing more for now, and the player knows why.</summary>
    bool hasGivenUp, hasHeardWhy;

    /// <summary>When the player's hands were last full.</summary>
    double busyAt;

    /// <summary>The key has opened a chest, or what one of the fallen has left. If it is still down afterwards it is taken up again.</summary>
    bool hasOpenedSack;

    /// <summary>The key went down for what lay over the button, and is still down.</summary>
    bool isForOther;

    /// <summary>Since when the key could be taken up again.</summary>
    double heldOnSince;

    /// <summary>The key counts as pressed since it was taken up again.</summary>
    bool isTakenUp;

    /// <summary>What the player stands at wants his hands, and he has what it takes. Nobody leaves that for something else.</summary>
    bool IsAtWork => !IsLeftBehind && passed != _CollectData && _LackWeaponId == 0
        && _CollectData is GroundAttrs.CellAttr or RobHomeWall or NetRescureInfo or UdpCreateGroundFocus;

    bool IsLeftBehind => leftBehind is not null && leftBehind == _CollectData;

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
            errand = 0;
            isLed = false;
            return;
        }

        if (player.IsSteering)
        {
            errand = 0;
            isLed = hasGivenUp = false;
        }

        if (isLed && Odds.ThreatAt(player.Position) is { } threat)
        {
            player.LeaveWork(threat);
            EndPress();
            ShowTip("txt_walk_stops", threat.CProperty?.Name ?? "");
            return;
        }

        if (player.IsSteering || IsAtWork || Danger.Current.IsNear || Voices.Current.IsHeard(Voice.Guide) || BackKeys.Current.IsScreenTaken
            || !player.CanReachFor(0))
            busyAt = Time.Now;
        else if (errand != 0 && Time.Now - busyAt > Look)
            GoToNext(player);
        else if (errand == 0 && !hasGivenUp && _CollectData is null && Time.Now - busyAt > Idleness)
            errand = Anything;
        else if (hasGivenUp && IsLeftBehind && Time.Now - mLastClickBtnTime > Reminder)
            ComplainOfRoom();
        else if (hasGivenUp && _CollectData is null && Time.Now - busyAt > Patience)
            errand = Anything;
    }

    /// <summary>Whoever has held the key on while a sack lay open, or has shut it with the key, means whatever is next.</summary>
    void TakeUpAgain()
    {
        const double Meant = 0.2;
        var isHeld = Input.Current.IsHeld(hotKey);
        if (isTakenUp && !isHeld)
        {
            isTakenUp = false;
            OnBtnPressed(false);
        }

        isForOther = (isForOther || Input.Current.WentDown(hotKey)) && isHeld && !isPressed;
        if (isPressed || !(hasOpenedSack || isForOther) || !isHeld || !_OperationBg.Object.ActiveInHierarchy)
            heldOnSince = Time.Now;
        hasOpenedSack &= isPressed || isHeld;
        if (Time.Now - heldOnSince <= Meant)
            return;

        hasOpenedSack = isForOther = false;
        isTakenUp = true;
        OnBtnPressed(true);
        errand = errand == 0 ? Anything : errand;
    }

    void GoToNext(MainPlayerComponent player)
    {
        busyAt = Time.Now;
        if (player.PathFinding)
            return;

        hasWorked |= HasJustTalked;
        if (focus is ResBag { IsReady: true, IsLeft: false, IsGreat: false } sack && IsNew(sack))
        {
            player.SearchFallen(sack.Center);
            return;
        }

        if (NetData.Instance.FarmMapResource?.FindSack(player.Position) is { } next && next.Center.HorizonDistance(player.Position) < StepsOn
            && IsNew(next) && player.StepUpToFallen(StepsOn))
        {
            hasWorked = isLed = true;
            looks = 0;
            return;
        }

        if (Player is { IsHome: true } && GoesToMend(player))
            return;

        var kind = errand == Anything && Time.Now - lastWork.Time < Recent ? lastWork.Kind : errand;
        feared = null;
        if ((isOfHisChoice && StepsUpToKind(kind)) || StepsUpToNeeded() || StepsUpToKind(kind) || StepsUpToAnother(static _ => true)
            || GoesWhereGuided(player) || (!hasGathered && StepsUpToAnother(static _ => true, FarInSight)) || GoesRoundToAnother(player)
            || (!hasGathered && mended.Count == 0 && GoesToUse()))
        {
            looks = 0;
            hasHeardWhy = false;
        }
        else if (++looks >= Looks)
        {
            looks = 0;
            errand = 0;
            hasGivenUp = true;
            if (isLed && feared is not null)
                player.LeaveWork(feared);
            if (!hasHeardWhy)
                TellWhatKeeps(player);
            hasHeardWhy = true;
        }
    }

    /// <summary>Whether the press hasn't searched one of the fallen yet. What it couldn't take from him it leaves.</summary>
    bool IsNew(ResBag sack)
    {
        if (searched.Add(sack.ResSrl))
            return true;

        sack.LeaveForGood();
        return false;
    }

    /// <summary>To what lies near and in sight, but not straight ahead, he takes the longer way once.</summary>
    bool GoesRoundToAnother(MainPlayerComponent player)
    {
        var next = FarmResUtil.GetSafePoints(player.Position, StepsOn, static _ => true).Find(point => Tools.IsInViewport(point.Position)
            && point.myProperty is { Drops: var drops } && (drops.Count == 0 || HasRoomFor(drops)) && IsSafeErrand(player, point)
            && roundabout.Add(point.ResSrl));
        if (next is null)
            return false;

        isLed = true;
        player.RequestPathMove(next.Position);
        return true;
    }

    /// <summary>With nothing to gather near he goes to the person or the place to which the guide points, if he sees it.</summary>
    bool GoesWhereGuided(MainPlayerComponent player)
    {
        const float BeforeHim = 1.4f;
        if (NetData.Instance.GuideInfo?.WalkGoal is not { } goal || goal.HorizonDistance(player.Position) > StepsInSight || !Tools.IsInViewport(goal))
            return false;

        isLed = true;
        player.RequestPathMove(goal + (player.Position - goal).HorizonDirection().Normalized() * BeforeHim);
        return true;
    }

    /// <summary>At home he mends what he has the materials for, one thing after the other. Answers false when nothing is left.</summary>
    bool GoesToMend(MainPlayerComponent player)
    {
        var next = HomeSceneContainer.NetBuildings.Values
            .Where(building => building.BuildInfo is { CanBeMended: true } beaten && !mended.Contains(beaten.BuildSrl)
                && beaten.Mending.TrueForAll(static need => NetData.Instance.HasInStock(need.Id, need.Count))
                && building.Center.HorizonDistance(player.Position) < StepsInSight)
            .MinBy(building => building.Center.HorizonDistance(player.Position));
        if (next is null)
            return false;

        hasWorked = true;
        looks = 0;
        mendGoal = (next.BuildSrl, mendGoal.Srl == next.BuildSrl ? mendGoal.Walks + 1 : 1);
        var isAtHand = player.mCurFocus == next || player.HasAtHand(next);
        if (isAtHand || mendGoal.Walks > MostWalks)
            mended.Add(next.BuildSrl);
        if (isAtHand)
            UseBuilding(next.BuildSrl);
        else if (mendGoal.Walks <= MostWalks)
            player.RequestPathMove(HomeSceneContainer.Ground?.StandBefore(next.Center, player.Position) ?? next.Center);
        return true;
    }

    bool StepsUpToKind(int kind) => StepsUpToAnother(row => row.iCollectPointID == kind);

    /// <summary>Whether the player carries much of what a point gives above all.</summary>
    static bool HasPlenty(CSVMapCollectPoint row) =>
        NetFarmResProperty.DropsOf(row).FirstOrDefault() is not 0 and var item && LocalData.Instance.ItemAll.GetValueOrDefault(item) is { } thing
        && Player?.Inventory?.GetUsableItemCount(item) >= thing.iMaxCount * Plenty;

    /// <summary>What his next task is made of comes before whatever else stands about.</summary>
    bool StepsUpToNeeded() =>
        DiaryNeeds.Lacking() is { Count: > 0 } needs && StepsUpToAnother(row => NetFarmResProperty.DropsOf(row).Any(needs.Contains));

    /// <summary>Of full bags he may have heard already.</summary>
    void TellWhatKeeps(MainPlayerComponent player)
    {
        if (Time.Now - mLastClickBtnTime < BagFullPause + Looks * Look)
            return;

        var (tool, guard) = FarmResUtil.WhatKeepsFrom(player.Position, StepsInSight);
        if (!NetFarmMapResource.HasRoom)
            ComplainOfRoom();
        else if (tool > 0)
            ShowTip("txt_auto_collect_no_tool", LocalData.Instance.ItemName(tool));
        else if ((feared ?? guard) is { } keeper)
            ShowTip("txt_collect_guarded", FarmResUtil.NameFrom(player.Position, keeper));
        else if (FarmResUtil.GetSafePoints(player.Position, FarInSight, static _ => true).Exists(static point => Tools.IsInViewport(point.Position)))
            ShowTip("txt_collect_none_near");
        else
            ShowTip(hasGathered ? "txt_collect_no_more" : "txt_collect_none_in_sight");
    }

    /// <summary>Goes to a point a few steps away and works on it there. Answers false when there is none, or no room for what it gives.</summary>
    bool StepsUpToAnother(Predicate<CSVMapCollectPoint> isMeant, float metres = StepsOn)
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return false;

        var next = FarmResUtil.GetSafePoints(player.Position, metres, isMeant).OrderBy(Seeming).FirstOrDefault(point =>
            point.myProperty is { Drops: var drops } && (metres <= StepsOn || Tools.IsInViewport(point.Position))
            && (drops.Count == 0 || HasRoomFor(drops)) && IsSafeErrand(player, point) && player.StepUpTo(point, isPressed, metres + WayRound));
        if (next is not { myProperty.CollectData.iCollectPointID: var kind })
            return false;

        isLed = errand != 0;
        errand = isLed ? kind : 0;
        mbUseLifeSkillPressDown = isPressed;
        hasWorked = true;
        return true;

        float Seeming(FarmResUnit point) => point.Position.HorizonDistance(player.Position)
            + (point.myProperty?.CollectData is { } row && HasPlenty(row) ? Aside : 0);
    }

    /// <summary>Nobody is led past somebody who would see him. Whoever presses the key for one thing knows himself what he does.</summary>
    bool IsSafeErrand(MainPlayerComponent player, FarmResUnit point)
    {
        if (errand == 0 || Odds.ThreatOn(player.Position, point.Position) is not { } threat)
            return true;

        feared = threat;
        return false;
    }
}
