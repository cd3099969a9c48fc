using System.Numerics;
using Engine;
using Zell.AI;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>
/// The dog of a kennel. The player's own keeps to his side and goes for what hunts him, a friend's follows that friend, a stranger's goes for
/// the player. A dog that is beaten, or whose master has gone, walks back and lies down.
/// </summary>
public sealed class HomePetComponent : AIDriveComponent
{
    const int Beaten = 1;

    /// <summary>So near a dog is at the player's side, or at his kennel.</summary>
    const float Near = 2;

    /// <summary>The places around the player to which he may come.</summary>
    const int Places = 6;

    /// <summary>Metres from the player at which he stands where there is no room nearer.</summary>
    const float Aside = 1.6f;

    /// <summary>Metres from the player at which he is stroked.</summary>
    const float Lap = 0.9f;

    /// <summary>Metres from the middle of a dog to his nose.</summary>
    const float HalfLength = 0.6f;

    /// <summary>Seconds for which he holds still for it.</summary>
    const double Stroke = 4;

    /// <summary>Metres from the gate at which a player seems to leave.</summary>
    const float Doorstep = 6;

    /// <summary>Metres from the middle of a door at which he stands in it.</summary>
    const float HalfDoor = 0.8f;

    /// <summary>The player has been told once that dogs stay at home.</summary>
    const string KnownKey = "HasDogStayed";

    Vector3 house;
    Quaternion mBornRot = Quaternion.Identity;

    /// <summary>He is on his way to be stroked.</summary>
    bool isCalled;

    double strokedUntil;

    /// <summary>Where his player stood when he last made room. In a corner there may be none, and he would run to and fro.</summary>
    Vector3 madeRoomAt;

    public enum AIStage
    {
        Normal,
        NeedGoHouse,
        GoingHouse,
        InHouse,
    }

    public HomePetProperty? myProperty { get; set; }

    public AIStage mAIStage { get; private set; }

    protected override float RotateSpeed => myProperty?.CsvGenerator?.fRotSpeed ?? 0;

    bool IsFriend => myProperty?.Faction == EFaction.Player;

    /// <summary>Whom he follows: at a friend's home his host. Null while that one is out, or in bed.</summary>
    static ICharacterUnit? Master => NetData.Instance.MainPlayerData is { IsFriendHome: true } ? NetPawn.Host : SceneUnitContainer.MainPlayer;

    bool IsForsaken => IsFriend && Mind is not null && Master is null;

    public override void RegisterToSceneMgr() =>
        mnSceneSrl = IsFriend ? SceneUnitContainer.RegisterFriendPlayer(this) : SceneUnitContainer.RegisterMob(this);

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        myProperty = (HomePetProperty)p;
        InitAIProperty(myProperty, enableAI);
        mTargetPool = new TargetResult(IsFriend ? EFaction.Player : EFaction.Monster, this);
        house = Position;
        mBornRot = Transform.Rotation;
    }

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new AIAnimController(this, animator, clips) : null;

    public override AttackProperty CreateAttackProp() => base.CreateAttackProp() with { inMapSrl = myProperty?.HomeBuildSrl ?? 0 };

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);

        // A guest doesn't see through his friend's roof.
        if (NetData.Instance.MainPlayerData is not { IsFriendHome: true })
            mBodyEquip?.AttachObstacleMat(PathDef.CharacterObstacleMat);
    }

    /// <summary>A dog that is left behind goes on thinking, and so comes after the player.</summary>
    public override void OnInOutActiveView(bool bInView)
    {
        if (!IsAIRuning)
        {
            base.OnInOutActiveView(bInView);
        }
        else if (bInView != mbActiveView)
        {
            mbActiveView = bInView;
            Show(bInView, false);
        }
    }

    /// <summary>The dog of a new kennel comes to say that he is here.</summary>
    public static void MoveIn(long kennel)
    {
        if (SceneUnitContainer.FriendPlayers.OfType<HomePetComponent>().FirstOrDefault(dog => dog.myProperty?.HomeBuildSrl == kennel) is not { } dog)
            return;

        PlaceSound.Play(PlaceSound.Bark, dog.Position);
        dog.Greet();
    }

    /// <summary>The player strokes him. He comes for it, looks up and shakes himself.</summary>
    public void Greet()
    {
        if (SceneUnitContainer.MainPlayer is not { } master || !IsAIRuning || IsInBattle || mAIStage != AIStage.Normal)
            return;

        var way = (Position - master.Position).HorizonDirection();
        isCalled = way.Length() > 2 * Lap && MoveTo(master.Position + way.Normalized() * Lap, EAIMoveType.PathNode);
        if (!isCalled)
            LookUp(master);
    }

    /// <summary>Nobody aims at a dog that has given up.</summary>
    public override bool CheckUnableAttack() => mAIStage != AIStage.Normal;

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        if (mAIStage == AIStage.Normal)
            base.OnAttacked(attackerProp, bulletCenter);
    }

    protected override SkillManager CreateSkillMgr() => new SkillMgrAI(this, [.. AIUsableSkillIds]);

    protected override float ResolveCurSpeed(float dx, float dz) => (IsInBattle ? myProperty?.ChaseSpeed : myProperty?.Attr.MoveSpeed) ?? 0;

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        Post(UIMsg.MsgCode.RemoveMiniMapIcon, mnSceneSrl);
    }

    protected override void UpdateAI()
    {
        switch (mAIStage)
        {
            case AIStage.Normal when myProperty?.CurHP <= Beaten || IsForsaken:
                mAIStage = AIStage.NeedGoHouse;
                PauseAI(true);
                ClearHatred();
                break;
            case AIStage.Normal when IsFriend:
                UpdatePetAI();
                break;
            case AIStage.Normal:
                if (SceneUnitContainer.MainPlayer is { } intruder)
                    Mind?.LockedSrl = intruder.Srl;
                base.UpdateAI();
                break;
            case not AIStage.Normal when IsFriend && myProperty?.CurHP > Beaten && Master is not null:
                GetUp();
                break;
            case AIStage.NeedGoHouse when Position.HorizonDistance(house) < OnDoorstep:
                LieDown();
                break;
            case AIStage.NeedGoHouse when !PathFinding && MoveTo(house):
                mAIStage = AIStage.GoingHouse;
                break;
        }
    }

    protected override void OnPathStop(bool bReachEnd)
    {
        base.OnPathStop(bReachEnd);
        if (isCalled && SceneUnitContainer.MainPlayer is { } master)
            LookUp(master);
        isCalled = false;
        if (mAIStage != AIStage.GoingHouse)
            return;
        if (Vector3.Distance(Position, house) > Near)
        {
            mAIStage = AIStage.NeedGoHouse;
            return;
        }

        LieDown();
    }

    void LieDown()
    {
        Transform.Rotation = mBornRot;
        mAIStage = AIStage.InHouse;
        myProperty?.MotionState = PlayerMotionState.Sleeping;
        AnimController?.ResumeIdle(0);
    }

    /// <summary>His master has come home.</summary>
    void GetUp()
    {
        mAIStage = AIStage.Normal;
        myProperty?.MotionState = PlayerMotionState.Stand;
        PathStop(false);
        PauseAI(false);
        AnimController?.ResumeIdle(0);
    }

    /// <summary>Whoever is behind a door is none of his business: he would only run along the wall.</summary>
    TargetResult.Target? FirstAggressor(TargetResult pool)
    {
        for (var i = 0; i < pool.Count; i++)
        {
            if (SceneUnitContainer.GetUnit(pool.Targets[i].UnitSrl) is MonsterComponent { IsAggressive: true } monster
                && HomeSceneContainer.Ground?.IsDoorBetween(Position, monster.Position) != true)
                return pool.Targets[i];
        }
        return null;
    }

    void LookUp(ICharacterUnit master)
    {
        strokedUntil = Time.Now + Stroke;
        TurnDir((master.Position - Position).HorizonDirection(), RotateSpeed);
        (master as CharacterCombat)?.SkillTurnTo(Position);
        (AnimController as AIAnimController)?.Fidget();
    }

    void UpdatePetAI()
    {
        if (Mind is not { } mind || mbPauseAI || !IsAlive || Mind.IsFightHeld)
            return;

        if (PathFinding && !PathMovable)
            PathStop(false);
        if (mind.LookAround(false))
        {
            var prey = FirstAggressor(mTargetPool!) is { } nearest && nearest.Distance <= mind.Row.fEyeSight ? nearest : null;
            mind.LockedSrl = prey?.UnitSrl ?? 0;
            IsInBattle = prey is not null;
            mind.Board.SetTarget(prey);
            if (prey is null && Master is MainPlayerComponent master && IsLeaving(master))
                StayBehind(master);
            else if (prey is null)
                Heel();
        }
        mind.Tree.Update();
    }

    static bool IsLeaving(MainPlayerComponent master)
    {
        var ahead = master.Position + master.Direction * Doorstep;
        return master is { IsMoving: true, SeesWayOut: true } && master.KeepInland(ahead) != ahead;
    }

    /// <summary>He goes no farther than the gate, and looks after his player.</summary>
    void StayBehind(MainPlayerComponent master)
    {
        TurnDir((master.Position - Position).HorizonDirection(), RotateSpeed);
        if (Settings.Current.GetInt(KnownKey) != 0)
            return;

        Settings.Current.Set(KnownKey, 1);
        ShowTip("txt_dog_stays", myProperty?.Name);
    }

    void Heel()
    {
        if (Master is not { } master || PathFinding)
            return;

        if (StepUpToDoor(master.Position))
            return;

        var isThere = !IsGoingThroughDoor && Vector3.Distance(Position, master.Position) <= Near && !IsInWay(Position, master);
        if (isThere && (Time.Now < strokedUntil || master is CharacterMovable { IsMoving: true } || master.Position == madeRoomAt
            || !IsCrowded(Position)))
            return;

        if (isThere)
            madeRoomAt = master.Position;

        // Of the places around him the first that is neither in a doorway nor behind a wall. If possible it isn't beyond a fence, nor anybody else's, and
        // best it is clear of tables, though a step farther off.
        var first = World.Current.Random.Range(0, Places);
        for (var i = 0; i < (isThere ? 3 : 5) * Places; i++)
        {
            var attempt = i / Places;
            var way = Vector3.Transform(Vector3.UnitZ * (attempt == 1 ? Aside : 1), Rotation.Yaw((first + i) * 360f / Places));
            var place = master.Position + way;
            if (IsInWay(place, master) || (attempt < 2 && !HasRoom(place)) || (attempt < 3 && IsCrowded(place))
                || (attempt < 4 && !GeometryExtensions.CanMoveStep(master.Position, way)))
                continue;

            MoveTo(place, EAIMoveType.PathNode);
            return;
        }
    }

    /// <summary>Whether nothing stands where he would have his nose and his tail, once he has come from here.</summary>
    bool HasRoom(Vector3 place)
    {
        var half = (place - Position).HorizonDirection().Normalized() * HalfLength;
        return GeometryExtensions.IsWalkable(place) && GeometryExtensions.IsWalkable(place + half) && GeometryExtensions.IsWalkable(place - half);
    }

    bool IsCrowded(Vector3 place)
    {
        var others = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < others.Count; i++)
        {
            if (others[i] != this && others[i].IsAlive && Bystanders.SeemOne(place, others[i].Position))
                return true;
        }

        return false;
    }

    /// <summary>A door shuts behind his player, and he would stand in it, or on its other side.</summary>
    static bool IsInWay(Vector3 place, ICharacterUnit master) => HomeSceneContainer.Ground is { } ground
        && (ground.IsDoorBetween(place, master.Position)
            || ground.Doorways().Any(door => ((door.Inside + door.Outside) / 2).HorizonDistance(place) < HalfDoor));
}
