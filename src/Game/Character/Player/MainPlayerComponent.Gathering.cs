using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>How alike two directions of the stick are that count as one: the cosine of half a right angle.</summary>
    const float SameWay = 0.7f;

    /// <summary>Metres that the player goes to a thing for the key.</summary>
    const float FewSteps = 7;

    /// <summary>Metres within which something lies at his feet.</summary>
    const float AtFeet = 0.8f;

    /// <summary>Where the stick points; zero while nobody pushes it.</summary>
    Vector3 stickWay;

    /// <summary>Where it pointed when the player reached for a thing in passing; zero when he stood still.</summary>
    Vector3 passingWay;

    /// <summary>The player has pushed the stick while he worked on a thing, and hasn't let go of it since.</summary>
    bool isLeaving;

    /// <summary>The player has risen for some work to which he had crept.</summary>
    bool crouchesAgain;

    /// <summary>The serial of what the running collect skill picks up; 0 for none.</summary>
    long mPendingPickupResSrl;

    /// <summary>The player crouches, or has risen from that for a moment.</summary>
    public bool IsCreeping => MotionState == PlayerMotionState.Crouching || crouchesAgain;

    bool CanCollect => myPlayerInfo is { csvData.iCollectSkill: > 0 } && mySkillMgr is not null;

    /// <summary>How far from a thing the player stands to work on it.</summary>
    float ColliderRadius => myPlayerInfo?.ColliderRadius ?? 0;

    /// <summary>The player goes his own way with the stick, and doesn't just still hold it while he takes something in passing.</summary>
    public bool IsSteering => stickWay != Vector3.Zero && passingWay == Vector3.Zero;

    /// <summary>The player wants to get away from where he took something, or from somebody.</summary>
    public bool WantsAway => isLeaving || (IsSteering && Danger.Current.IsNear);

    /// <summary>Whether the player stands idle beside a thing that he still hasn't got, and may yet get.</summary>
    public bool CanReachFor(long srl)
    {
        var isHandedOver = lastPickUp.Srl == srl && (lastPickUp.Times >= MostTries || Time.Now - lastPickUp.Time < HandOverTime);
        return !isHandedOver && IsAlive && !IsReeling && mInputAI is null && stickWay == Vector3.Zero && mySkillMgr is { RunningSkill: null };
    }

    /// <summary>
    /// Goes the last steps to a point and works on it there. Answers false when the way round what stands between is long, or when the player has
    /// other things to do.
    /// </summary>
    /// <param name="point">A point of the map.</param>
    /// <param name="isHeld">Whether he goes on until he is told to stop. Otherwise he strikes once.</param>
    /// <param name="metres">The longest way that he goes for it.</param>
    public bool StepUpTo(FarmResUnit point, bool isHeld, float metres = FewSteps)
    {
        if (!CanReachFor(point.ResSrl) || !FindStand(point.ResSrl, out var stand, metres)
            || !ShortWay.Leads(Position, stand, ColliderRadius, metres))
            return false;

        StopAutoCollecting();
        if (ActionAt(point) is not { } action)
        {
            GoToMapBox(point.ResSrl);
            return true;
        }

        if (!isHeld)
            (action as DelayLifeSkillCaster)?.TurnOffAuto();
        WalkThen(stand, action);
        return true;
    }

    /// <summary>
    /// Goes the last steps to what one of the fallen has left, or to a chest that is open already, and looks into it. Answers false when the player
    /// can reach it from where he is.
    /// </summary>
    public bool StepUpTo(NetFarmInMapBox sack)
    {
        var isOpenChest = sack is MapChest && FindResource(sack.ResSrl) is { IsDone: true } && myPlayerInfo is { IsNpcHome: false };
        if (!(isOpenChest ? !HasAtHand(sack) : NetFarmMapResource.IsStepsAway(sack, Position)))
            return false;

        StopAutoCollecting();
        if (!Danger.IsHunted() && CanReachFor(sack.ResSrl))
        {
            var stand = (isOpenChest ? FindStandAt(sack, Position, FewSteps) : null)
                ?? DelayLifeSkillCaster.GetLifeSkillTargetPos(Position, sack.Center, ColliderRadius);
            WalkThen(stand, new DelaySackOpener(this, sack));
        }

        return true;
    }

    /// <summary>Goes to what one of the fallen has left within some metres, and takes it. Answers false when there is nothing.</summary>
    public bool StepUpToFallen(float metres)
    {
        if (NetData.Instance.FarmMapResource?.FindSack(Position) is not { Center: var sack, ResSrl: var serial }
            || sack.HorizonDistance(Position) > metres || !CanReachFor(serial))
            return false;

        StopAutoCollecting();
        WalkThen(DelayLifeSkillCaster.GetLifeSkillTargetPos(Position, sack, ColliderRadius), new DelaySackTaker(this, sack));
        return true;
    }

    /// <summary>Sets to work with the right tool, if the player stands at the thing that he came for.</summary>
    public void TryUseLifeSkill(bool bAuto, long perferResSrl)
    {
        if (FocusSrl != perferResSrl || ToolForFocus() is not { WeaponData: var tool } || mySkillMgr is null)
        {
            PassOver(perferResSrl);
            return;
        }

        var place = mCurFocus is RobHomeWall wall ? wall.Center : FindResource(perferResSrl)?.SpawnPos;
        if (tool != mWeaponEquip?.WeaponData)
        {
            var overlay = new WeaponLifeOverlayParam(tool.Raw);
            ResourceManager.Instance.LoadInstance(new WeaponLoadReq(tool.Raw.sWeaponModelPath, "", mnSceneSrl, overlay));
        }

        Cast(tool.GetLifeSkillId(myPlayerInfo!.RoleType), bAuto ? CharacterMsg.UseSkillPressDown : CharacterMsg.UseSkillClickOnce);
        if (place is { } target)
            FaceAtOnce(target);
    }

    /// <summary>Bends down for a thing. Auto mode goes on to the next one rather than take what lies beside it.</summary>
    public void TryUseCollectSkill(long srl)
    {
        if (mCurFocus is null)
            RefreshGroundInteraction(Position);

        // Of what lies close together on a shared map he takes what he has come for, whichever he faces.
        var drop = mCurFocus is UdpCreateGroundFocus ? UdpUnitWrapper.Find<SharedDrop>(srl) : null;
        var isAtFeet = drop?.Place.HorizonDistance(Position) < AtFeet;
        var isThere = isAtFeet || (mCurFocus as GroundAttrs.CellAttr)?.ResSrl == srl || (mCurFocus as UdpCreateGroundFocus)?.NetSrl == srl;
        if (!isThere || mySkillMgr is null)
        {
            PassOver(srl);
            return;
        }

        mPendingPickupResSrl = srl;
        FaceAtOnce(drop?.Place ?? mCurFocus!.Center);
        mySkillMgr.UseSkillGroup(myPlayerInfo!.csvData.iCollectSkill);
    }

    /// <summary>Bends down to one of the fallen, and takes what he and others around him have left.</summary>
    public void SearchFallen(Vector3 sack)
    {
        if (CanCollect)
        {
            FaceAtOnce(sack);
            mySkillMgr!.UseSkillGroup(myPlayerInfo!.csvData.iCollectSkill);
        }
        SacksBeside.TakeNext();
    }

    /// <summary>The collect skill has reached the thing: asks the server for it.</summary>
    public void OnCollectGroundItem()
    {
        if (mCurFocus is GroundAttrs.CellAttr cell && cell.ResSrl == mPendingPickupResSrl && NetData.Instance.FarmMapResource is { } map)
        {
            CountPickUp(cell.ResSrl);
            map.OnPickUpFarmResEvt(mPendingPickupResSrl, cell.ResType);
        }
        else if (mCurFocus is UdpCreateGroundFocus && mPendingPickupResSrl != 0)
        {
            CountPickUp(mPendingPickupResSrl);
            PlaceKeeper?.C2SPickupItem(mPendingPickupResSrl);
        }
        else
        {
            return;
        }

        mPendingPickupResSrl = 0;
    }

    internal void FaceAtOnce(Vector3 place) => TurnDir((place - Position).HorizonDirection(), 0);

    static NetFarmResProperty? FindResource(long srl) => NetData.Instance.FarmMapResource?.GetFarmResProperty<NetFarmResProperty>(srl);

    NetWeaponItem? ToolForFocus() => mCurFocus switch
    {
        GroundAttrs.CellAttr cell => myPlayerInfo?.GetLifeWeapon(cell.CollectId),
        RobHomeWall wall => myPlayerInfo?.GetLifeWeapon(wall.Info.ModelData.iListUseWeaponId),
        _ => null,
    };

    /// <summary>No weapon harms the wall of a house: it is taken down like a tree, with a tool.</summary>
    void ExplainWall(RobHomeWall wall)
    {
        var tools = wall.Info.ModelData.iListUseWeaponId;
        if (ToolForFocus() is null && tools is [var tool, ..])
            ShowTip("txt_collect_need_weapon", LocalData.Instance.ItemName(tool));
        else
            ShowTip("txt_raid_wall_hold");
    }

    /// <summary>
    /// A player who reaches for a thing as he runs by still holds the stick. It counts again when his hands are free, or when he turns it.
    /// </summary>
    /// <param name="push">Null when he lets go of the stick.</param>
    bool GoesOnReaching(JoystickMoveStartData? push)
    {
        stickWay = push?.direction ?? Vector3.Zero;
        var isWorking = mySkillMgr is { IsCastingFarmSkill: true } or { IsAuto: true, WasLifeSkill: true };
        var isReaching = isWorking || mInputAI is ArrivalAction;
        var isSameWay = push is null || Vector3.Dot(stickWay, passingWay) >= SameWay;
        var goesOn = passingWay != Vector3.Zero && isReaching && isSameWay;
        isLeaving = push is not null && (isLeaving || (isWorking && !goesOn));
        if (goesOn && push is null)
            LetGoOfStick();
        if (!goesOn || push is null)
            passingWay = Vector3.Zero;
        return goesOn;
    }

    /// <summary>Gathering, or searching a box.</summary>
    bool IsWork(int skillId) => myPlayerInfo?.csvData.iListBoxSkill.Contains(skillId) == true || mySkillMgr is { WasGathering: true };

    /// <summary>A player who creeps about goes on with that once his hands are free, unless somebody has found him. Auto mode walks upright.</summary>
    void CrouchAgain()
    {
        if (!crouchesAgain || mySkillMgr is not { RunningSkill: null } || !CanMove())
            return;

        crouchesAgain = false;
        if (MotionState != PlayerMotionState.Stand || IsCollecting || Danger.Current.IsStruck || Danger.IsHunted())
            return;

        ToggleCrouching();
        Post(CharacterMsg.MsgCode.ToggleCrouchHero);
    }

    void BeginGathering()
    {
        if (mCurFocus is null || mySkillMgr is null)
            return;

        passingWay = stickWay;
        StopAutoCollecting();
        (mInputAI as DelayLifeSkillCaster)?.TurnOnAuto();
        if (mInputAI is DelayLifeSkillCaster || ToolForFocus() is not { } tool)
            return;

        CancelFakeDeath();
        var skill = tool.WeaponData.GetLifeSkillId(myPlayerInfo!.RoleType);
        if (mySkillMgr.CastingSkillGroupId == skill)
        {
            mySkillMgr.AutoCastStart(skill);
        }
        else if (mCurFocus is RobHomeWall wall)
        {
            mInputAI = new DelayLifeSkillCaster(this, wall.Info.BuildSrl, true);
            if (!MoveToDirectly(FixUp(wall.Center), EAIMoveType.TaskGuide))
                mInputAI?.OnAIMoveStop();
        }
        else if (mCurFocus is GroundAttrs.CellAttr cell && FindStand(cell.ResSrl, out var stand))
        {
            WalkThen(stand, new DelayLifeSkillCaster(this, cell.ResSrl, true));
        }
    }

    /// <summary>A player who lets go on the way still strikes once.</summary>
    void EndGathering()
    {
        if (mInputAI is DelayLifeSkillCaster { Done: false } walk)
            walk.TurnOffAuto();
        else if (mySkillMgr is { WasLifeSkill: true })
            mySkillMgr.AutoCastStop();
    }

    /// <summary>Nobody goes on felling a tree or searching a chest while he is bitten. Auto mode knows itself whom to fight.</summary>
    void StopWorkWhenStruck()
    {
        if (IsCollecting)
            return;

        if (mInputAI is DelayLifeSkillCaster)
            DropInputAI();
        LeaveBoxWhenStruck();
        mySkillMgr?.CancelAutoLifeSkill();
    }

    void CollectAtFocus()
    {
        if (mCurFocus is not GroundAttrs.CellAttr cell || !CanCollect)
            return;

        mWeaponEquip?.RestoreNormal();
        if (FindStand(cell.ResSrl, out var stand))
            WalkThen(stand, new DelayCollectSkillCaster(this, cell.ResSrl));
    }

    void PickUp(PickUpItemData item)
    {
        if (!CanCollect)
            return;

        mWeaponEquip?.RestoreNormal();
        WalkThen(item.ItemPos, new DelayPickupItemCaster(this, item.ItemNetSrl));
    }

    void OnCollectToolRemoved()
    {
        if (mInputAI is DelayLifeSkillCaster)
            DropInputAI();
        mySkillMgr?.CancelAutoLifeSkill();
        mWeaponEquip?.RestoreNormal();
    }

    /// <summary>Where the player stands to work on a thing. What he is about to touch never leads him away.</summary>
    bool FindStand(long resSrl, out Vector3 stand, float metres = FewSteps)
    {
        var isKnown = DelayLifeSkillCaster.GetLifeSkillTargetPos(Position, resSrl, ColliderRadius, out stand);
        if (FarmResUtil.FindPoint(resSrl) is { } thing)
            stand = FindEdge(thing) ?? stand;
        if (isKnown && stand.HorizonDistance(Position) > metres)
            stand = Position;
        return isKnown;
    }

    /// <summary>Where the player stands at the side of a rock or a pool; null for what has no body, and for chests and people.</summary>
    Vector3? FindEdge(FarmResUnit thing) =>
        thing.myProperty is { CollectType: not (MapFarmResourceType.CollectTypeBox or MapFarmResourceType.CollectTypeExchangeNPC) }
            ? WorkPlace.Find(thing, Position, ColliderRadius)
            : null;

    /// <summary>How far the player gets on the straight way to a place.</summary>
    Vector3 FixUp(Vector3 place)
    {
        var way = (place - Position).HorizonDirection();
        GeometryExtensions.FixupMoveAmount(ref way, Position, 0);
        return Position + way;
    }

    /// <summary>Acts at the end of the walk, or at once when there is none.</summary>
    void WalkThen(Vector3 place, ICharacterInpuAI action)
    {
        passingWay = stickWay;
        mInputAI = action;
        if (MoveTo(place, EAIMoveType.TaskGuide))
            return;

        if (action is ISearchItemInputAI)
            RefreshGroundInteraction(Position);
        action.OnAIMoveStop();
    }
}
