using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class FetchBtnCtrl
{
    /// <summary>Seconds after which a player who didn't get to a thing, or saw none, looks again.</summary>
    const float StepPause = 1;

    /// <summary>Seconds after the work in which the player still bends down for what it leaves.</summary>
    const double TidyTime = 2.5;

    /// <summary>Seconds for which somebody who is struck again and again tries to snatch something.</summary>
    const double Grasp = 1.6;

    /// <summary>Metres from a player at which he looks into a pool.</summary>
    const float Shore = 1.5f;

    /// <summary>How far from the player a trunk is in reach, to each side, in metres.</summary>
    const float TreeReach = 1;

    readonly BagRoom room;

    bool isPressed;

    /// <summary>The key went down where nothing else was at hand. Whoever holds it on after his work doesn't mean his luggage.</summary>
    bool isForLuggage;

    /// <summary>The key went down at something that a friend has lost. Whoever holds it on takes the rest of that, too.</summary>
    bool isForFriend;

    /// <summary>
    /// The key went down for something broken, or for one of the fallen: after a night both are seen to in one go. Nobody who gathers pays for a
    /// repair by holding it on.
    /// </summary>
    bool isForMending;

    /// <summary>The press has worked on something, or has opened it. Its end opens nothing that the player stands at by then.</summary>
    bool hasWorked;

    /// <summary>The key has gone down, and what can be opened opens as soon as the player stands still.</summary>
    bool isKnocking;

    /// <summary>Whoever runs up to something presses the key a little early, so it still counts until then.</summary>
    double knocksUntil;

    /// <summary>What the player wants to snatch, and until when a blow that keeps him from it doesn't make him forget it.</summary>
    (long Serial, double Until) snatch;

    /// <summary>The player works with a tool until the button is let go.</summary>
    bool mbUseLifeSkillPressDown;

    /// <summary>The press picks things up by hand.</summary>
    bool isCollecting;

    /// <summary>When the player last looked for a thing that lay out of reach.</summary>
    double lastStep = double.MinValue;

    /// <summary>The player has had somebody upon him, and hasn't gone back to his work since.</summary>
    bool isKeptFromWork;

    /// <summary>When the key last went down, or the player went back to his work with it.</summary>
    double workSince;

    /// <summary>The key is still down, but somebody has ended the work for which it was: that goes on with a new press.</summary>
    bool isSpent;

    double tidiesUntil;

    /// <summary>What the player has last left where it is, for want of room.</summary>
    object? leftBehind;

    /// <summary>The serial of what lies at the player's feet; 0 for nothing.</summary>
    long SerialAtHand => _CollectData switch
    {
        GroundAttrs.CellAttr cell => cell.ResSrl,
        UdpCreateGroundFocus thing => thing.NetSrl,
        _ => 0,
    };

    bool IsAtDrop => DropAtHand is not null;

    /// <summary>
    /// A friend's things are never taken by a key that is still held for something else, nor is what has been laid down to make room for them.
    /// </summary>
    bool IsAtUnmeant => DropAtHand is { } drop && (isForFriend ? drop.IsLaidDown : drop.IsLostByFriend);

    /// <summary>What the fallen have left lies about singly, and a held key fetches one thing after the other.</summary>
    bool IsAtHeap => DropAtHand is { IsLaidDown: false } drop && UdpUnitWrapper.Drops.Any(
        other => other != drop && !other.IsLaidDown && other.Position.HorizonDistance(drop.Position) < Errand.StepsOn);

    BattleDropItemUnit? DropAtHand =>
        _CollectData is UdpCreateGroundFocus { NetSrl: var serial } ? UdpUnitWrapper.Find<BattleDropItemUnit>(serial) : null;

    /// <summary>
    /// The player, when he fights already and has pressed the key before something that lies at his feet: he means to snatch it. Else null.
    /// </summary>
    MainPlayerComponent? Snatcher => Time.Now < snatch.Until && SerialAtHand == snatch.Serial
        && SceneUnitContainer.MainPlayer is MainPlayerComponent { IsBeset: true, HasAnswered: true } player
        && (IsAtDrop || _CollectData is GroundAttrs.CellAttr { IsDropped: true }) ? player : null;

    public void OnPressUp()
    {
        isPressed = false;
        EndHold();
        TellLack();
    }

    void OnBtnPressed(bool state)
    {
        isForLuggage = HasHandsFree && !keptKey.IsTakenUp;
        isPressed = state;
        isSpent = false;
        if (state)
        {
            isKeptFromWork = false;
            isForFriend = DropAtHand is { IsLostByFriend: true };
            workSince = Time.Now;
            snatch = SceneUnitContainer.MainPlayer is MainPlayerComponent { IsBeset: true } ? (SerialAtHand, Time.Now + Grasp) : default;

            // A finger or the mouse could still slip off the button. Whoever has just talked to somebody and holds the key means his work.
            isKnocking = Input.Current.WentDown(hotKey) && !HasJustTalked;
            hasWorked = false;
            busyAt = Time.Now;
            mending.Forget();
            isForMending = keptKey.IsTakenUp ? isForMending : SaysMend || (_CollectData ?? ahead.Current) is ResBag;
            errand.Begin(isForAnything: _CollectData is null or ResBag || HasJustTalked);
            if (!GoesToFallen())
                BeginWork();
            hasWorked |= IsOneTooMany;
        }
        else if (_CollectData is not null && CanAct)
        {
            OnPressUp();
        }
        else
        {
            EndHold();
        }
    }

    /// <summary>The friend to whom the key leads the player; null for none, or when he stands at one already.</summary>
    NetPawn? FindFallen() =>
        patients.Count == 0 && CanAct ? NetPawn.FindFallen(SceneUnitContainer.MainPlayer!.Position, StepsAway) : null;

    /// <summary>A friend who lies a few steps away has less time than anything else there.</summary>
    bool GoesToFallen()
    {
        if (FindFallen() is not { } fallen)
            return false;

        EndPress();
        snatch = default;
        hasWorked = true;
        Post(UIMsg.MsgCode.WalkToPlace, fallen);
        return true;
    }

    /// <summary>
    /// What takes the player's eyes off whoever is upon him. That one is shoved off with the key, also where there is nothing at hand; only doors,
    /// vehicles, buildings and the fallen come first.
    /// </summary>
    bool IsWork => _CollectData is not (NetRescureInfo or MapSubRoomDoorData or MapCar or NetChariotInfo or HomeNetBuildProp);

    /// <summary>
    /// Tells the player that the key is held, and lets him go back to his work once nobody is upon him any more. If he was hurt and hasn't struck
    /// back, he may not even have seen who was there: then he has to press it anew.
    /// </summary>
    void HoldOn()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        if (Snatcher is not null)
            BeginWork();

        // A player who plays dead takes his hands off everything.
        isPressed &= !player.IsFakingDeath;
        isSpent &= !player.IsFakingDeath;
        player.HoldsWorkKey = (isPressed || isSpent) && (isKeptFromWork || IsWork);
        isKeptFromWork |= player.HoldsWorkKey && (player.IsBeset || Danger.Current.LastBlow > workSince);
        if (!isKeptFromWork || player.IsBeset || (player.HoldsWorkKey && !player.HasAnswered && Danger.Current.IsNear))
            return;

        var wasHurt = Danger.Current.LastBlow > workSince;
        isKeptFromWork = false;
        workSince = Time.Now;
        if (isPressed && (player.HasAnswered || !wasHurt))
            BeginWork();
        else if (isPressed)
        {
            EndPress();
            ShowTip("txt_work_left");
        }
    }

    void EndPress()
    {
        isPressed = isKnocking = isCollecting = keptKey.HasOpened = false;
        isSpent = true;
        errand.End();
        EndHold();
        tidiesUntil = 0;
    }

    /// <summary>Sets to work on what wants hands or a tool.</summary>
    void BeginWork()
    {
        _AlertError = true;
        isCollecting = false;
        if (!CanAct)
            return;

        if (Snatcher is { } player)
        {
            if (!player.Snatch())
                return;
        }
        else if (IsWork && (isKeptFromWork || SceneUnitContainer.MainPlayer is MainPlayerComponent { IsBeset: true }))
        {
            // Once the last one has fallen the key is meant for what he leaves, also while the player is still on his guard.
            hasWorked = Danger.FindAssailant() is not null;
            isKeptFromWork = true;
            return;
        }

        hasWorked |= _CollectData is RobHomeWall or GroundAttrs.CellAttr or NetRescureInfo;
        switch (_CollectData)
        {
            case null when !Danger.Current.IsNear && IsAtUselessTree():
                isKnocking = false;
                errand.IsOfHisChoice = true;
                if (!GoesToUsefulTree())
                    ShowTip("txt_collect_tree_stays");
                break;
            case null when !Danger.Current.IsNear && GoesForWater():
                isKnocking = false;
                break;
            case RobHomeWall when _LackWeaponId != 0:
                TellLack();
                break;
            case RobHomeWall:
                BeginHold();
                break;
            case GroundAttrs.CellAttr cell:
                Gather(cell);
                break;
            case NetRescureInfo:
                Post(CharacterMsg.MsgCode.UseRescureSkill, _CollectData);
                break;
            case UdpCreateGroundFocus { NetSrl: var serial } when UdpUnitWrapper.Find<BattleDropItemUnit>(serial) is { } drop:
                hasWorked = true;
                Collect(drop);
                break;
        }
    }

    /// <summary>Whether the player stands at a tree that only belongs to the scenery.</summary>
    static bool IsAtUselessTree() => Script_Tree.StandsAt(SceneUnitContainer.MainPlayer!.Position, TreeReach);

    bool GoesToUsefulTree() => SceneUnitContainer.MainPlayer is MainPlayerComponent player
        && errand.GoesTo(player, static row => row.iCollectType == MapFarmResourceType.CollectTypeTree, isHeld: isPressed);

    static bool IsBeforePool(MainPlayerComponent player) => Waters.IsPoolAt(player.Position + player.Direction * Shore);

    /// <summary>A thirsty player before a pool means the water, and steps up to where he can fill something.</summary>
    bool GoesForWater() => SceneUnitContainer.MainPlayer is MainPlayerComponent player && Waters.IsThirsty && IsBeforePool(player)
        && Waters.FindShallows(player.Position, Errand.StepsInSight) is { myProperty.CollectData.iCollectPointID: var kind }
        && errand.GoesTo(player, row => row.iCollectPointID == kind, Errand.StepsInSight, isPressed);

    void Gather(GroundAttrs.CellAttr cell)
    {
        var row = LocalData.Instance.MapCollectPoint.GetValueOrDefault(cell.CollectId);
        var isItem = LocalData.Instance.ItemAll.ContainsKey(cell.CollectId);
        if (row is null && !isItem)
            MyLog.LogError($"fetch采集的时候采集物不存在=Item id {cell.CollectId}");
        passed = row is not null && errand.Passes(row) ? _CollectData : null;
        if (passed is not null)
            return;

        if (row is not null)
        {
            errand.Gather(cell.CollectId);
            WorkOn(row, Find<NetFarmResProperty>(cell.ResSrl));
        }

        if (isItem && Find<NetDropResProperty>(cell.ResSrl) is { } drop && Fits(drop.Drops))
            Collect();
    }

    void WorkOn(CSVMapCollectPoint row, NetFarmResProperty? point)
    {
        switch (row.iFunc)
        {
            case NetFarmResProperty.FarmUseCollectSkill when point is not null && Fits(point.Drops):
                Collect();
                break;
            case NetFarmResProperty.FarmUseWeapon when _LackWeaponId != 0:
                if (!TurnsToUseful())
                    TellLack();
                break;
            case NetFarmResProperty.FarmUseWeapon when point is not null && (point.Drops.Count == 0 || Fits(point.Drops)):
                BeginHold();
                break;
        }
    }

    /// <summary>Whoever lacks the tool for what he stands at means what lies a few steps away, if he can work on that.</summary>
    bool TurnsToUseful()
    {
        if (Danger.Current.IsNear || SceneUnitContainer.MainPlayer is not MainPlayerComponent { Clicked: null } player
            || FarmResUtil.GetPointNear(player.Position, StepsAside) is not { myProperty: { } state } point
            || Player is not { } info || !state.CanBeWorkedBy(info)
            || !player.StepUpTo(point, isPressed))
            return false;

        mbUseLifeSkillPressDown = isPressed;
        _AlertError = false;
        return true;
    }

    void Collect()
    {
        isCollecting = true;
        Post(CharacterMsg.MsgCode.UseCollectSkill);
    }

    void Collect(BattleDropItemUnit drop)
    {
        isCollecting = room.Takes(drop.Items);
        errand.HasGathered |= isCollecting;
        leftBehind = isCollecting ? null : _CollectData;
        if (isCollecting)
            drop.OnStartInteract();
    }

    /// <summary>
    /// A player who holds the button bends down again when a blow has kept him from it, and takes whatever else lies strewn about.
    /// Nothing pulls him back from where he has gone with the stick.
    /// </summary>
    void GoOnCollecting()
    {
        if (!isPressed || !isCollecting || SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        isCollecting = !player.IsSteering;
        if (!isCollecting || !player.CanReachFor(SerialAtHand))
            return;

        // A chest beside which things lie wants a press of its own.
        if (_CollectData is not (null or UdpCreateGroundFocus) || (IsAtDrop && !IsAtUnmeant))
            BeginWork();
        else if (Time.Now - lastStep > StepPause)
            GoesToDrop(player);
    }

    /// <summary>
    /// Goes to the nearest of what lies about on a shared map, and takes it. Answers false when there is nothing, or somebody beside what lies more
    /// than a few steps away.
    /// </summary>
    bool GoesToDrop(MainPlayerComponent player)
    {
        lastStep = Time.Now;
        if (FindDrop(player) is not { } drop
            || (drop.Position.HorizonDistance(player.Position) > StepsAside && Odds.ThreatOn(player.Position, drop.Position) is not null))
            return false;

        hasWorked = true;
        Collect(drop);
        return true;
    }

    BattleDropItemUnit? FindDrop(MainPlayerComponent player) => UdpUnitWrapper.FindDrop(player.Position, Errand.StepsOn, isForFriend);

    /// <summary>What the last blow frees belongs to the player, also when he has let go of the button too early for it.</summary>
    void PickUpLeavings()
    {
        if (isPressed || Time.Now > tidiesUntil || _CollectData is not GroundAttrs.CellAttr { IsDropped: true } cell || Danger.Current.IsNear
            || SceneUnitContainer.MainPlayer is not MainPlayerComponent player || !player.CanReachFor(cell.ResSrl))
            return;

        tidiesUntil = room.Takes(Find<NetDropResProperty>(cell.ResSrl)?.Drops ?? []) ? Time.Now + TidyTime : 0;
        if (tidiesUntil > 0)
            Post(CharacterMsg.MsgCode.UseCollectSkill);
    }

    void BeginHold()
    {
        mbUseLifeSkillPressDown = true;
        Post(CharacterMsg.MsgCode.UseLifeSkill, CharacterMsg.UseSkillPressDown);
    }

    void EndHold()
    {
        if (!mbUseLifeSkillPressDown)
            return;

        mbUseLifeSkillPressDown = false;
        tidiesUntil = Time.Now + TidyTime;
        Post(CharacterMsg.MsgCode.UseLifeSkill, CharacterMsg.UseSkillPressUp);
    }

    /// <summary>Whether there is room for what the player stands at. Whoever holds the key on where there is none means what still fits.</summary>
    bool Fits(List<int> items)
    {
        var hasRoom = room.Takes(items);
        leftBehind = hasRoom ? null : _CollectData;
        if (!hasRoom)
            errand.TurnToAnything();
        return hasRoom;
    }

    void TellLack()
    {
        var tables = LocalData.Instance;
        if (!_AlertError || !tables.ItemAll.TryGetValue(_LackWeaponId, out var tool))
            return;

        var name = tables.LanguageParseData.GetStringFromNowLanguage(tool.sItemName);
        Complain(TextFormat.Fill(tables.GetString("txt_collect_need_weapon"), name));
    }

    void Complain(string text)
    {
        _AlertError = false;
        Post(UIMsg.MsgCode.ShowCollectErrorMsg, text);
    }
}
