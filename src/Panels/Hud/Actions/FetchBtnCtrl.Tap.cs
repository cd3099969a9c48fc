using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

partial class FetchBtnCtrl
{
    /// <summary>Seconds for which a key that was let go on the run is still meant for what the player stops at.</summary>
    const float Reaction = 0.6f;

    /// <summary>The same after a fight, until one sees what the fallen leaves.</summary>
    const float Impatience = 2;

    /// <summary>To what lies within so many metres a player steps up for the key.</summary>
    const float StepsAway = 5.5f;

    /// <summary>The same when he stands at something else, for which he lacks the tool.</summary>
    const float StepsAside = 4;

    readonly SceneryRemarks remarks = SceneryRemarks.Current;

    /// <summary>What the player goes up to at home when he has nothing at hand.</summary>
    readonly ThingAhead ahead = new();

    /// <summary>When a tap last found nothing.</summary>
    double emptyTap = double.NegativeInfinity;

    /// <summary>Whom the player last talked to or traded with, and when.</summary>
    (object Whom, double Time) lastTalk = ("", double.NegativeInfinity);

    /// <summary>When the player last had before him what one of the fallen has left.</summary>
    double lastSack = double.NegativeInfinity;

    static void OpenBox(long resSrl)
    {
        Post(Code.OnOpenMapBox, resSrl);
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_Open);
    }

    /// <summary>A chest takes time once. In a stranger's home it can stand for a building that waits for materials.</summary>
    static void OpenChest(long resSrl, MainPlayerInfo player)
    {
        if (Find<NetFarmResProperty>(resSrl) is not { IsDone: true } chest)
        {
            if (!player.IsOpeningChest)
                Post(CharacterMsg.MsgCode.PlayOpenBox, resSrl);
        }
        else if (player.IsNpcHome && chest.CollectData is { iNpcBuildID: >= 1 and var id }
            && LocalData.Instance.HomeBuildModel.ContainsKey(id))
        {
            Post(Code.OnOpenBuildFill, resSrl);
        }
        else
        {
            OpenBox(resSrl);
        }
    }

    /// <summary>At home the vehicle is a building; elsewhere it is the one that the player came with.</summary>
    static void OpenVehicle(long resSrl, MainPlayerInfo player)
    {
        var vehicle = NetData.Instance.HomeData is { IsMyHome: true } home ? home.GetBuilding<NetHomeBuild>(resSrl)
            : player.MyMountId >= 1 ? NetData.Instance.MyHomeData?.GetBuildMount(player.MyMountId)
            : null;
        if (vehicle is NetHomeBuildCar)
            Post(Code.OnOpenCarBox, vehicle);
        else if (vehicle is NetHomeBuildBike)
            Post(Code.OnOpenBuildBike, vehicle);
    }

    void UseBuilding(long buildSrl)
    {
        if (NetData.Instance.HomeData?.GetBuilding<NetHomeBuild>(buildSrl) is not { } building)
            return;

        if (NetData.Instance.HomeData is RobNetHomeLand && !RobNetHomeLand.ShowsSomething(building))
        {
            ShowTip("txt_robhome_nothing");
            return;
        }

        if (building is { CanBePutOut: true } and not NetHomeBuildProduction)
            PutOut(building);
        else if (building.CanBePutOut)
            AskToPutOut(building);
        else if (building.CanBeMended && IsMending(building))
            mending.Note(buildSrl);
        else
            Open(building);
    }

    /// <summary>Nobody who only wants his supper sends the last visitor home.</summary>
    void AskToPutOut(NetHomeBuild fire)
    {
        var texts = LocalData.Instance;
        UIPopUpMessage.ShowChoice(uiRoot, texts.Format("txt_put_out_ask", texts.ItemName(fire.BuildID)), texts.GetString("txt_put_out_no"),
            texts.GetString("txt_put_out_yes"), () => Open(fire), () => PutOut(fire));
    }

    static void PutOut(NetHomeBuild light)
    {
        if (light.CanBePutOut)
            NetData.Instance.ZWaveContext!.PutOut(light);
    }

    static void Open(NetHomeBuild building)
    {
        if (HomeSceneContainer.NetBuildings.GetValueOrDefault(building.BuildSrl) is { } thing && SceneryRemarks.IsOrnament(thing))
        {
            SceneryRemarks.Touch(thing);
            return;
        }

        building.StartInteract();
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_Click);
    }

    /// <summary>Whoever lacks what mends a thing hears of it, and can use the thing as it is. Answers false then.</summary>
    static bool IsMending(NetHomeBuild building)
    {
        var lacking = building.Mending.Find(static need => !NetData.Instance.HasInStock(need.Id, need.Count));
        if (lacking.Count > 0)
        {
            ShowTip("txt_mend_needs", lacking.Count, LocalData.Instance.ItemName(lacking.Id));
            return false;
        }

        NetworkManager.Instance.MapProxy?.ProtoRepairHomeTrapperRequest(new() { buildSrl = building.BuildSrl });
        return true;
    }

    /// <summary>
    /// Whoever still walks, or strikes at somebody, has to end that before he can search a chest, or step up to what the fallen has left.
    /// </summary>
    bool IsTooBusy => _CollectData switch
    {
        MapChest chest when Find<NetFarmResProperty>(chest.ResSrl) is not { IsDone: true } =>
            !(SceneUnitContainer.MainPlayer is MainPlayerComponent { IsSteering: false } player && player.CanUseSkill()),
        ResBag sack => SceneUnitContainer.MainPlayer is MainPlayerComponent player && !player.CanReachFor(sack.ResSrl)
            && NetFarmMapResource.IsStepsAway(sack, player.Position),
        _ => false,
    };

    static bool IsAfterFight => !Danger.IsHunted()
        && (Danger.Current.IsNear || SceneUnitContainer.MainPlayer is MainPlayerComponent player && Time.Now - player.LastStroke < Impatience);

    /// <summary>Opens what the player has stopped at. At the latest it opens when the key is let go.</summary>
    void KnockWhenStill()
    {
        // Nor does a finger slip off any more that has stayed on the button so long.
        isKnocking |= isPressed && !hasWorked && _CollectData is not null && !HasJustTalked && Time.Now - workSince > Errand.Look
            && SceneUnitContainer.MainPlayer is MainPlayerComponent { PathFinding: false };
        if (isPressed)
            knocksUntil = Time.Now + (IsAfterFight ? Impatience : Reaction);
        isKnocking &= !hasWorked && Time.Now < knocksUntil;
        if (!isKnocking || SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsSteering: false } player)
            return;

        if (_CollectData is not null)
        {
            OnBtnClicked();
        }
        else if (!Danger.IsHunted() && player.CanReachFor(0) && !(isPressed && ahead.Current is not null))
        {
            // A tap means what is nearest. Whoever holds the key on means more of what he has just been at, and nothing that he has left.
            var left = NetData.Instance.FarmMapResource?.FindLeft(player.Position, StepsAway);
            if (isPressed && (errand.IsFresh || left is not null) && Time.Now - workSince < Errand.Look)
                return;

            // At home a tap means what the button names. Whoever holds the key on means his work.
            isKnocking = false;
            if (GoesToDrop(player) || GoesToNews(player) || (isPressed && errand.TakesUp(player)))
                return;

            // With nothing else to do near, a tap means what he has looked into before.
            var point = left is null
                ? FarmResUtil.GetPointNear(player.Position, StepsAway)
                : FarmResUtil.GetUsefulPointNear(player.Position, StepsAway);
            if (!GoesToUse() && point is not null)
                StepUpTo(point.myProperty!, point, player);
            else if (left is null && Player is { IsHome: false })
                TellOfNothing(player);
            else if (left is not null && !isPressed && Player is { IsHome: false })
                player.StepUpTo(left);
        }
    }

    /// <summary>Whoever has just struck somebody down means what that one has left, and not a tree beside him.</summary>
    static bool GoesToNews(MainPlayerComponent player) =>
        NetData.Instance.FarmMapResource?.FindSack(player.Position, StepsAway) is { IsFresh: true } sack && player.StepUpTo(sack);

    /// <summary>At home he goes up to what the button names, and touches an ornament. Answers false when it names nothing.</summary>
    bool GoesToUse()
    {
        if (ahead.Current is not { } next)
            return false;

        isKnocking = false;
        if (ahead.Ornament is { } ornament)
            SceneryRemarks.Touch(ornament);
        else
            Post(Code.WalkToPlace, next);
        return true;
    }

    /// <summary>One tap can be meant for what has just been taken. Whoever taps again looks for something.</summary>
    void TellOfNothing(MainPlayerComponent player)
    {
        if (FindFriendBefore(player) is { } friend)
            Answer(friend);
        else if (FindDrop(player) is { } drop && Odds.ThreatOn(player.Position, drop.Position) is { } guard)
            ShowTip("txt_collect_guarded", FarmResUtil.NameFrom(player.Position, guard));
        else if (!remarks.SpeakOfNext(player) && !SpeaksBeside(player) && !(IsBeforePool(player) && remarks.SpeakOfWater(player.Position))
            && Time.Now - emptyTap < Impatience)
            ShowTip(IsBeforeScenery(player) ? "txt_collect_scenery" : "txt_collect_nothing");
        emptyTap = Time.Now;
    }

    /// <summary>In a friend's home he also means whom he has at his back, and only then what grows there.</summary>
    static bool SpeaksBeside(MainPlayerComponent player)
    {
        if (Player is not { IsFriendHome: true } || FindFriendBefore(player, 180) is not { } friend)
            return SceneryRemarks.SpeakOfGrown(player);

        Answer(friend);
        return true;
    }

    /// <summary>Whom the player faces at arm's length; null for nobody.</summary>
    static ICharacterUnit? FindFriendBefore(MainPlayerComponent player, float facing = 50)
    {
        const float Reach = 2;
        return SceneUnitContainer.FriendPlayers.FirstOrDefault(friend => friend is HeroComponent or AIDriveFriendNpc or NetPawn
            && (friend.Position - player.Position).HorizonDirection() is var way && way.Length() < Reach
            && Rotation.Angle(player.Direction, way) < facing);
    }

    static void Answer(ICharacterUnit friend)
    {
        if (friend is NetPawn)
        {
            NetPawn.Nod();
            return;
        }

        if (SmallTalk.Current.Answer(friend))
            return;

        var lines = LocalData.Instance.GetString("txt_friend_answers").Split(';');
        Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(friend.Srl, lines[(int)Time.Now % lines.Length]));
    }

    static bool IsTalker(object thing) => thing is NpcExchangeProperty or NetMapFarmEvent or NetHomeMerchant or NetBlackMerchant;

    /// <summary>Somebody who has fallen is about to burst. Whoever looked into his sack meanwhile wouldn't see it.</summary>
    static bool IsBurstNear(Vector3 place)
    {
        foreach (var mob in SceneUnitContainer.Mobs)
        {
            if (mob is CharacterCombat { IsAlive: false, SkillMgr.RunningSkill: not null } && mob.Position.HorizonDistance(place) < StepsAside)
                return true;
        }

        return false;
    }

    /// <summary>The player stands before a boat, a rock or a house that only belongs to the scenery.</summary>
    static bool IsBeforeScenery(MainPlayerComponent player)
    {
        const float Waist = 0.8f, Reach = 0.9f;
        var touched = new List<Collider>();
        var middle = player.Position + player.Direction * Reach / 2 + Vector3.UnitY * Waist;
        Physics.Current.FindTouching(new Bounds(middle, new Vector3(Reach, Waist / 2, Reach)), touched, 1 << Layers.Default);
        return touched.Count > 0;
    }

    /// <summary>What he stands before comes first when he can do nothing with what lies a few steps away.</summary>
    void StepUpTo(NetFarmResProperty state, FarmResUnit point, MainPlayerComponent player)
    {
        if (!IsOfUse(state) && remarks.SpeakOfNext(player))
            return;

        if (Player?.LackingTool(state.CollectData?.iListUseWeaponId ?? []) is > 0 and var tool)
            ShowTip("txt_collect_need_weapon", LocalData.Instance.ItemName(tool));
        else if (state.Drops.Count > 0 && !room.Takes(state.Drops))
            return;
        else if (player.StepUpTo(point, isPressed, StepsAway + Errand.WayRound))
        {
            mbUseLifeSkillPressDown = isPressed;

            // A player who stands a step from a thing has chosen it.
            errand.IsOfHisChoice = true;
        }
        else if (!errand.GoesTo(player, static _ => true, StepsAway, isPressed))
            ShowTip("txt_collect_closer", state.CollectData?.sCollectName ?? "");
    }

    static bool IsOfUse(NetFarmResProperty state) => Player is { } player && player.LackingTool(state.CollectData?.iListUseWeaponId ?? []) == 0
        && (state.Drops.Count == 0 || player.Inventory?.CanAddItem(state.Drops) == true);

    /// <summary>Whoever was disturbed at a tree that he has clicked doesn't mean the sack that lies beside it by now.</summary>
    bool MeansAnother => SceneUnitContainer.MainPlayer is MainPlayerComponent { Clicked: GroundAttrs.CellAttr clicked } && clicked != _CollectData;

    /// <summary>Whoever has emptied a sack and still holds the key means more of them, not the crate beside which it lay.</summary>
    bool IsLeftFromSack => keptKey.IsTakenUp && _CollectData is null or HomeNetBuildProp;

    /// <summary>
    /// Between two waves a player empties sacks in a hurry. When the last has shut, one press more isn't meant for the bench beside which it lay.
    /// </summary>
    bool IsOneTooMany => Time.Now - lastSack < Impatience && NetData.Instance.ZWaveContext is not null
        && (_CollectData ?? ahead.Current) is HomeNetBuildProp { BuildInfo: { CanBeMended: false, CanBePutOut: false } }
        && SceneUnitContainer.MainPlayer is MainPlayerComponent { Clicked: null };

    void KeepSackInMind()
    {
        if (Time.Now - lastSack < Impatience && !_OperationBg.Object.ActiveInHierarchy)
            lastSack = Time.Now;
    }

    void OnBtnClicked()
    {
        if (!CanAct || hasWorked || Player is not { } player || (isKnocking && IsTooBusy)
            || (_CollectData is ResBag sack && IsBurstNear(sack.Center)) || MeansAnother || IsLeftFromSack)
            return;

        hasWorked = _CollectData is not null;
        keptKey.HasOpened = _CollectData is ResBag or MapChest { IsLever: false };
        if (_CollectData is { } talker && IsTalker(talker))
            lastTalk = (talker, Time.Now);
        switch (_CollectData)
        {
            case NetFarmInMapBox far when SceneUnitContainer.MainPlayer is MainPlayerComponent walker && walker.StepUpTo(far):
                break;
            case NpcPlayerBag bag:
                Post(Code.OnOpenMapBox, bag.NpcResId);
                break;
            case MapChest chest:
                OpenChest(chest.ResSrl, player);
                break;
            case MapCar car:
                OpenVehicle(car.ResSrl, player);
                break;
            case NpcExchangeProperty:
                Post(Code.OpenOldManNPCTaskWidget, _CollectData);
                break;
            case NetFarmInMapBox box:
                lastSack = Time.Now;
                OpenBox(box.ResSrl);
                break;
            case HomeNetBuildProp building:
                UseBuilding(building.BuildSrl);
                break;
            case MapSubRoomDoorData door:
                NetworkManager.Instance.MapProxy?.PBOpenDoorRequest(new() { doorId = door.DoorId });
                break;
            case UdpCreateGroundFocus unit when NetworkManager.Instance.Sync2UdpSvr || player.IsHome || player.IsFriendHome:
                UdpUnitWrapper.OnStartInteract(unit.NetSrl);
                break;
            case NetMapFarmEvent:
                Post(Code.OnOpenNpcGift, _CollectData);
                break;
            case NetHomeMerchant:
                Post(Code.OpenNPCtaskPanel);
                break;
            case NetBlackMerchant:
                Post(Code.OpenBlackmarketerPanel);
                break;
            case NetChariotInfo when player.MyCar is not null && SceneUnitContainer.Car is not null:
                Post(Code.OnOpenChariotBag);
                break;
        }
    }
}
