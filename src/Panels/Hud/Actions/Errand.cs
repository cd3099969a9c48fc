using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// One press is one errand: a player who goes on holding the key goes on to the next thing of the kind that he has chosen or was at, then to what his
/// diary asks for, and to whatever else is near.
/// </summary>
/// <param name="bags">They may have no room for what a thing gives.</param>
/// <param name="sets">Called when the player sets out to work on a thing.</param>
sealed class Errand(BagRoom bags, Action sets)
{
    /// <summary>Seconds with empty hands after which the player sets out: what a tree leaves has fallen by then.</summary>
    public const double Look = 0.4;

    /// <summary>How far the key leads from one thing to the next, in metres.</summary>
    public const float StepsOn = 11;

    /// <summary>Metres within which he sees more of what he has chosen, hears what keeps him from it, and goes where the guide points.</summary>
    public const float StepsInSight = 16;

    /// <summary>Metres by which the way there may be longer.</summary>
    public const float WayRound = 3;

    /// <summary>Nobody who means whatever is near walks past a chest so many metres away.</summary>
    const float ChestBeside = 5.5f;

    /// <summary>How far off something may be that the player sees when he presses the key with nothing near.</summary>
    const float FarInSight = 22;

    /// <summary>Seconds for which a player who presses the key again means what he was at.</summary>
    const double Recent = 20;

    /// <summary>So many metres from where he was at something he has turned to something else.</summary>
    const float StepsOff = 4;

    /// <summary>The part of a full stack that is plenty. What gives more of that seems so many metres farther away.</summary>
    const float Plenty = 0.5f, Aside = 2;

    /// <summary>So often the player looks around before he hears that there is nothing more.</summary>
    const int Looks = 3;

    /// <summary>In place of a kind: the press is meant for whatever is near.</summary>
    const int Anything = -1;

    /// <summary>Those for whom the player has stopped. When he presses the key again where he stands he means to go on there.</summary>
    readonly HashSet<int> known = [];

    /// <summary>What the press has tried to reach by a longer way or beside it, and whom of the fallen it has searched.</summary>
    readonly HashSet<long> roundabout = [], searched = [];

    /// <summary>The kind of the point with which the press has begun; 0 for none.</summary>
    int kind;

    /// <summary>The kind at which the player's hands were last, when, and where he stood.</summary>
    (int Kind, double Time, Vector3 Place) lastWork = (0, double.NegativeInfinity, default);

    /// <summary>Who has last kept him from going on; null for nobody.</summary>
    ICharacterUnit? feared;

    /// <summary>How often he has looked around for nothing since he had something in hand.</summary>
    int looks;

    /// <summary>He knows why there is nothing more.</summary>
    bool hasHeardWhy;

    /// <summary>The press is meant for something, and leads on to it.</summary>
    public bool IsOn => kind != 0;

    /// <summary>It is meant for whatever is near, and the player hasn't set to work on anything yet.</summary>
    public bool IsForAnything => kind == Anything && !HasGathered;

    /// <summary>The player has begun with that kind himself.</summary>
    public bool IsOfHisChoice { get; set; }

    /// <summary>The key has led the player to where he is, or on his way, without a new press.</summary>
    public bool IsLed { get; private set; }

    public bool HasGathered { get; set; }

    /// <summary>The player was at something a moment ago.</summary>
    public bool IsFresh => Time.Now - lastWork.Time < Recent;

    /// <summary>He hasn't walked away from it since.</summary>
    public bool IsStillThere => IsFresh && SceneUnitContainer.MainPlayer?.Position.HorizonDistance(lastWork.Place) < StepsOff;

    /// <summary>The press has found nothing more for now.</summary>
    public bool HasGivenUp { get; private set; }

    /// <summary>The key goes down.</summary>
    /// <param name="isForAnything">The player has nothing at hand, and means what is a few steps away.</param>
    public void Begin(bool isForAnything)
    {
        kind = isForAnything ? Anything : 0;
        IsOfHisChoice = !isForAnything;
        HasGathered = HasGivenUp = hasHeardWhy = false;
        looks = 0;
        roundabout.Clear();
        searched.Clear();
    }

    public void End()
    {
        kind = 0;
        IsLed = false;
    }

    /// <summary>The player goes his own way with the stick. Where he stops it begins anew.</summary>
    public void BeginAnew()
    {
        End();
        HasGivenUp = false;
    }

    /// <summary>Whether the player hasn't stopped for somebody yet.</summary>
    public bool StopsFor(ICharacterUnit threat) => known.Add(threat.Srl);

    /// <summary>A press that is for nothing is now meant for whatever is near.</summary>
    public void TurnToAnything() => kind = kind == 0 ? Anything : kind;

    /// <summary>He has found something to do.</summary>
    /// <param name="isLed">The key leads him there.</param>
    public void Find(bool isLed)
    {
        looks = 0;
        IsLed |= isLed;
    }

    /// <summary>He sets to work on a point.</summary>
    public void Gather(int pointKind)
    {
        kind = kind is 0 or Anything ? pointKind : kind;
        HasGathered = true;
        lastWork = (pointKind, Time.Now, SceneUnitContainer.MainPlayer?.Position ?? default);
    }

    /// <summary>Whether he comes by a point only on his way to something else, and has plenty of what it gives.</summary>
    public bool Passes(CSVMapCollectPoint row) => IsLed && row.iCollectPointID != kind && HasPlenty(row);

    /// <summary>Whether the press hasn't searched one of the fallen yet. What it couldn't take from him it leaves.</summary>
    public bool IsNew(ResBag sack)
    {
        HasGathered = true;
        if (searched.Add(sack.ResSrl))
            return true;

        sack.LeaveForGood();
        return false;
    }

    /// <summary>Sets out for the next thing. Answers false when he sees none.</summary>
    public bool GoesOn(MainPlayerComponent player)
    {
        var isAtIt = kind == Anything && IsFresh;
        var next = isAtIt ? lastWork.Kind : kind;
        feared = null;
        if (!((IsForAnything && GoesToChest(player, ChestBeside)) || ((IsOfHisChoice || isAtIt) && StaysWith(player, next)) || GoesToNeeded(player)
            || GoesToKind(player, next) || GoesTo(player, static _ => true) || GoesWhereGuided(player)
            || (!HasGathered && (GoesTo(player, static _ => true, FarInSight) || GoesToChest(player, FarInSight))) || GoesRoundTo(player)))
            return false;

        looks = 0;
        hasHeardWhy = false;
        return true;
    }

    /// <summary>Goes to more of what the player was at a moment ago. Answers false when none is near.</summary>
    public bool TakesUp(MainPlayerComponent player) => IsOfHisChoice = IsFresh && StaysWith(player, lastWork.Kind);

    /// <summary>He sees nothing. After a few looks around he gives up, and hears why.</summary>
    public void LookAround(MainPlayerComponent player)
    {
        if (++looks < Looks)
            return;

        looks = 0;
        kind = 0;
        HasGivenUp = true;
        if (IsLed && feared is not null)
            player.LeaveWork(feared);
        if (!hasHeardWhy)
            TellWhatKeeps(player);
        hasHeardWhy = true;
    }

    /// <summary>Goes to a point a few steps away and works on it there. Answers false when there is none, or no room for what it gives.</summary>
    /// <param name="player">Who holds the key.</param>
    /// <param name="isMeant">Tells of a kind of points whether he looks for it.</param>
    /// <param name="metres">How far he goes.</param>
    /// <param name="isHeld">He works on until he lets go. Otherwise he strikes once.</param>
    public bool GoesTo(MainPlayerComponent player, Predicate<CSVMapCollectPoint> isMeant, float metres = StepsOn, bool isHeld = true)
    {
        var next = FarmResUtil.GetSafePoints(player.Position, metres, isMeant).OrderBy(Seeming).FirstOrDefault(point =>
            (metres <= StepsOn || Tools.IsInViewport(point.Position)) && IsOpenTo(player, point)
            && player.StepUpTo(point, isHeld, metres + WayRound));
        if (next is not { myProperty.CollectData.iCollectPointID: var found })
            return false;

        IsLed = kind != 0;
        kind = IsLed ? found : 0;
        sets();
        return true;

        float Seeming(FarmResUnit point) => point.Position.HorizonDistance(player.Position)
            + (point.myProperty?.CollectData is { } row && HasPlenty(row) ? Aside : 0);
    }

    /// <summary>Whether the player carries much of what a point gives above all.</summary>
    static bool HasPlenty(CSVMapCollectPoint row) =>
        NetFarmResProperty.DropsOf(row).FirstOrDefault() is not 0 and var item && LocalData.Instance.ItemAll.GetValueOrDefault(item) is { } thing
        && NetData.Instance.MainPlayerData?.Inventory?.GetUsableItemCount(item) >= thing.iMaxCount * Plenty;

    /// <summary>What he has chosen is worth a longer way, if he sees it.</summary>
    bool StaysWith(MainPlayerComponent player, int chosen) => GoesToKind(player, chosen) || GoesToKind(player, chosen, StepsInSight);

    bool GoesToKind(MainPlayerComponent player, int wanted, float metres = StepsOn) =>
        GoesTo(player, row => row.iCollectPointID == wanted, metres);

    /// <summary>What his next task is made of comes before whatever else stands about.</summary>
    bool GoesToNeeded(MainPlayerComponent player) => DiaryNeeds.Lacking() is { Count: > 0 } needs
        && GoesTo(player, row => NetFarmResProperty.DropsOf(row).Any(needs.Contains));

    /// <summary>The nearest chest within some metres that he sees, on his own map or a shared one; null for none.</summary>
    static (long Serial, Vector3 Place)? FindChest(Vector3 from, float metres)
    {
        (long Serial, Vector3 Place)? nearest = NetData.Instance.FarmMapResource?.FindChest(from, metres) is { } own ? (own.ResSrl, own.Center)
            : UdpUnitWrapper.FindChest(from, metres) is { } shared ? (shared.NetSrl_New, shared.Place)
            : null;
        return nearest is { Place: var place } && Tools.IsInViewport(place) ? nearest : null;
    }

    /// <summary>Goes to a chest once, and opens it there.</summary>
    bool GoesToChest(MainPlayerComponent player, float metres)
    {
        if (FindChest(player.Position, metres) is not var (serial, place))
            return false;

        if (Odds.ThreatOn(player.Position, place) is { } threat)
        {
            feared = threat;
            return false;
        }

        if (!roundabout.Add(serial))
            return false;

        IsLed = true;
        player.RequestPathMove(place);
        return true;
    }

    /// <summary>With nothing to gather near he goes to the person or the place to which the guide points, if he sees it.</summary>
    bool GoesWhereGuided(MainPlayerComponent player)
    {
        const float BeforeHim = 1.4f;
        if (NetData.Instance.GuideInfo?.WalkGoal is not { } goal || goal.HorizonDistance(player.Position) > StepsInSight || !Tools.IsInViewport(goal))
            return false;

        IsLed = true;
        player.RequestPathMove(goal + (player.Position - goal).HorizonDirection().Normalized() * BeforeHim);
        return true;
    }

    /// <summary>To what lies near and in sight, but not straight ahead, he takes the longer way once.</summary>
    bool GoesRoundTo(MainPlayerComponent player)
    {
        var next = FarmResUtil.GetSafePoints(player.Position, StepsOn, static _ => true)
            .Find(point => Tools.IsInViewport(point.Position) && IsOpenTo(player, point) && roundabout.Add(point.ResSrl));
        if (next is null)
            return false;

        IsLed = true;
        player.RequestPathMove(next.Position);
        return true;
    }

    /// <summary>
    /// There is room for what a point gives, and nobody on the way there who would see the player. Whoever presses the key for one thing knows
    /// himself what he does.
    /// </summary>
    bool IsOpenTo(MainPlayerComponent player, FarmResUnit point)
    {
        if (point.myProperty is not { Drops: var drops } || (drops.Count > 0 && !bags.Takes(drops)))
            return false;
        if (kind == 0 || Odds.ThreatOn(player.Position, point.Position) is not { } threat)
            return true;

        feared = threat;
        return false;
    }

    /// <summary>Of full bags he may have heard already, and whoever has just broken a stranger's wall didn't mean to gather.</summary>
    void TellWhatKeeps(MainPlayerComponent player)
    {
        if (bags.SinceTold < BagRoom.Pause + Looks * Look)
            return;

        var (tool, guard) = FarmResUtil.WhatKeepsFrom(player.Position, StepsInSight);
        if (!NetFarmMapResource.HasRoom)
            bags.Complain();
        else if (tool > 0)
            ShowTip("txt_auto_collect_no_tool", LocalData.Instance.ItemName(tool));
        else if ((feared ?? guard) is { } keeper)
            ShowTip("txt_collect_guarded", FarmResUtil.NameFrom(player.Position, keeper));
        else if (FarmResUtil.GetSafePoints(player.Position, FarInSight, static _ => true).Exists(static point => Tools.IsInViewport(point.Position))
            || FindChest(player.Position, FarInSight) is not null)
            ShowTip("txt_collect_none_near");
        else if ((HasGathered || NetData.Instance.HomeData is not RobNetHomeLand)
            && !UdpUnitWrapper.Drops.Any(drop => drop.Position.HorizonDistance(player.Position) < StepsOn))
            ShowTip(HasGathered ? "txt_collect_no_more" : "txt_collect_none_in_sight");
    }
}
