using System.Numerics;
using CSV;
using Engine;
using Zell.AI;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A zombie or a beast. When it is dead it lies for a while, fades into the ground and is gone.</summary>
public partial class MonsterComponent : AIDriveComponent
{
    /// <summary>The part of their health at which some begin to fight in another way, and how much faster they are from then on.</summary>
    const float SecondHalf = 0.5f, Temper = 1.2f;

    /// <summary>The seconds after its death at which the corpse begins to sink, and at which it is removed.</summary>
    const float mfCorpseDuration = 5;
    const float mfCorpseRemoveTime = 6;

    const float SinkSpeed = 1;

    /// <summary>It is no longer seen after so many seconds, before the last of it sticks out of the ground.</summary>
    const float FadeTime = 0.45f;

    const double Never = double.MaxValue;

    double mfDeadTime = Never;
    bool isRoused;

    /// <summary>The monster fell before the player came here: only what it carried is left.</summary>
    bool isLongGone;

    /// <summary>The monster steps aside for another, and leans on no fence.</summary>
    bool isMakingRoom;

    public MonsterProperty? myProperty { get; private set; }

    /// <summary>The monster attacks of its own accord.</summary>
    public bool IsAggressive => myProperty is SyncNetMonsterProperty shared
        ? shared.aiData is { } row && row.iAIType != AlertMonsterBTTree.AlertType
        : mMobBT is ActiveMonsterBTTree or PathNodeAttackAIBTTree;

    /// <summary>In the order in which they choose.</summary>
    public override List<int> AIUsableSkillIds =>
        SecondHabits is { iListSkills: var later } ? [.. later.Union(base.AIUsableSkillIds)] : base.AIUsableSkillIds;

    /// <summary>How somebody fights once he has lost half of his health; null for the many who don't change.</summary>
    CSVMonsterAI? SecondHabits => myProperty?.CsvGenerator is { iAI2: > 0 and var id } ? LocalData.Instance.MonsterAI.GetValueOrDefault(id) : null;

    protected override float RotateSpeed => myProperty?.CsvGenerator?.fRotSpeed ?? 0;

    /// <summary>Null for a monster that the logic server doesn't keep.</summary>
    protected INetFarmMapUnit? MapUnit => myProperty as INetFarmMapUnit;

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        myProperty = (MonsterProperty)p;
        mTargetPool = new TargetResult(EFaction.Monster, this);
        InitAIProperty(myProperty, enableAI);
        if (MapUnit is { } unit)
            NetUnitMapping.AddUnit(unit.ResSrl, mnSceneSrl);
        isLongGone = !IsAlive && this is not PlayerMonsterComponent;
        if (!IsAlive)
            TurnToFall(-Vector3.UnitZ);
    }

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterMob(this);

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new AIAnimController(this, animator, clips) : null;

    public override AttackProperty CreateAttackProp() =>
        base.CreateAttackProp() with { inMapSrl = MapUnit?.ResSrl ?? (myProperty as SyncNetMonsterProperty)?.NetSrl ?? 0 };

    /// <summary>A guest doesn't wake him who comes last by striking at the air either.</summary>
    public override bool CheckUnableAttack() => AwaitsTurn
        && SceneUnitContainer.MainPlayer is { } player && player.Position.HorizonDistance(Position) > HomeZombie.FaceToFace;

    public override void DestroySelf()
    {
        SetActive(false);
        base.DestroySelf();
    }

    protected override SkillManager? CreateSkillMgr()
    {
        if (!HasAnimations)
            return null;

        return mMobBT is null ? new SkillMgrAI(this, SkillGroups()) : new SkillMgrAILocal(this, SkillGroups());
    }

    /// <summary>Whether one of its skills belongs to the half of the fight that it is in.</summary>
    public bool Minds(int skill) => SecondHabits is not { iListSkills: var later }
        || (isRoused ? later : base.AIUsableSkillIds).Contains(skill);

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        base.OnAttacked(attackerProp, bulletCenter);
        if (!isRoused && IsAlive && SecondHabits is not null && CProperty is { } own && own.CurHP <= SecondHalf * own.Attr.MaxHP)
            Rouse();
    }

    /// <summary>The groups of skills that the monster can cast.</summary>
    protected virtual List<int> SkillGroups()
    {
        // A guest sees how it beats at his host's walls.
        List<int> pounding = IsTold && myProperty?.CsvGenerator?.iListClanDamage is [_, _, var skill, ..] ? [skill] : [];
        return [.. DeadSkill > 0 ? AIUsableSkillIds.Append(DeadSkill).Union(pounding) : AIUsableSkillIds.Union(pounding)];
    }

    protected override BuffManager CreateBuffManager() => new MonsterBuffManager(this);

    /// <summary>Whoever has let go of somebody walks home, though he still sees him.</summary>
    protected override float ResolveCurSpeed(float dx, float dz) =>
        (IsInBattle && RecentReqType != EAIMoveType.Return ? myProperty?.ChaseSpeed * (isRoused ? Temper : 1) : myProperty?.Attr.MoveSpeed) ?? 0;

    const float BodyDistance = 1.2f;
    const float MostAside = 0.8f;

    /// <summary>Metres by which a body may touch a wall.</summary>
    const float Sleeve = 0.1f;

    readonly Drift drift = new();
    Vector3 mAside;

    /// <summary>Whoever has fallen lies beside the place where he stood.</summary>
    public override Vector3 SeenAt => !IsAlive && mBodyCenterT.OrNull() is { Position: var body }
        ? body with { Y = Position.Y }
        : Position + mAside;

    /// <summary>Blows count where the monster stands, not where its body is shown.</summary>
    protected override Vector3 BodyShift => mAside == default ? default : Vector3.Transform(mAside, Quaternion.Inverse(Transform.Rotation));

    protected override void OnUpdate()
    {
        if (mbModelWanted)
            ReuseModel();
        base.OnUpdate();
        if (this is PlayerMonsterComponent)
            return;

        if (myProperty is not null)
            UpdateCorpse();
        if (IsAlive && Time.Now >= mfLeavingTime)
            FadeAway();
        if (mMobBT is AlertMonsterBTTree || !Object.ActiveSelf)
            return;

        CheckNavMeshIsArrive();
        CheckNavMeshEnable();
        KeepApart();
        StandClear();
    }

    /// <summary>Whoever fights and stands in another steps out of him, unless he strikes or is pushed.</summary>
    void KeepApart()
    {
        if (!IsAlive || IsControlledMoving || SkillMgr is { RunningSkill: not null } || SceneUnitContainer.MainPlayer is not { } player
            || (Mind?.Board.GetTarget() is null && !Danger.IsAfter(this, player.Srl)))
            return;

        isMakingRoom = true;
        StepOutOf(SceneUnitContainer.Mobs);
        isMakingRoom = false;
    }

    /// <summary>
    /// Monsters come within half a metre, where bodies would lie in each other, and up to walls that are only as far off as somebody slim needs. So
    /// the body alone is shown a little farther away.
    /// </summary>
    void StandClear()
    {
        if (mGo.Missing() || SceneUnitContainer.MainPlayer is not { } player)
            return;

        var aside = Vector3.Zero;
        if (IsAlive && !IsControlledMoving && Vector3.Distance(Position, player.Position) < Danger.Reach)
        {
            aside = AwayFrom(player.Position, 1);
            var mobs = SceneUnitContainer.Mobs;
            for (var i = 0; i < mobs.Count; i++)
            {
                if (mobs[i] != this && mobs[i].IsAlive)
                    aside += AwayFrom(mobs[i].Position, 0.5f);
            }
        }

        if (aside.Length() > MostAside)
            aside = aside.Normalized() * MostAside;
        if (aside != Vector3.Zero)
            GeometryExtensions.FixupMoveAmount(ref aside, Position, 0);
        if (IsAlive)
            aside += GeometryExtensions.WayFromWalls(Position + aside, (CProperty?.ColliderSize.X ?? 0) / 2 - Sleeve);
        if (IsAlive && !IsControlledMoving)
            aside += BesideSqueezer(Position + aside - player.Position);
        mAside = Vector3.Lerp(mAside, aside, 1 - MathF.Exp(-8 * Time.Delta));
        drift.Update(!IsAlive, Position);
        mGo!.Transform.LocalPosition = BodyShift + new Vector3(0, drift.Height, 0);
        ShiftMark(BodyShift);
    }

    protected override void StepTo(Vector3 place)
    {
        var before = Position;
        base.StepTo(place);
        mAside += (before - Position).HorizonDirection();
    }

    /// <summary>Whom the player has pressed against a wall is shown beside him.</summary>
    /// <param name="way">From the player to the body.</param>
    Vector3 BesideSqueezer(Vector3 way)
    {
        var distance = way.HorizonSize();
        if (distance > MostAside)
            return Vector3.Zero;

        var side = distance > 0.01f ? new Vector3(way.Z, 0, -way.X) / distance : Vector3.UnitX;
        return (Vector3.Dot(side, mAside) < 0 ? -side : side) * (BodyDistance - distance);
    }

    Vector3 AwayFrom(Vector3 place, float part)
    {
        var way = (Position - place) with { Y = 0 };
        var distance = way.Length();
        return distance > BodyDistance ? Vector3.Zero : (distance < 0.01f ? -Direction : way / distance) * (BodyDistance - distance) * part;
    }

    protected override void OnCharacterDead()
    {
        mBodyEquip?.RemoveObstacleMat();
        LeaveNavMesh();
        SetEnableCollider(false);
        FieldSceneSpawnMonster.Instance.AddKillCount();
        mfDeadTime = Time.Now;

        // Onto his back in a fight, else onto his face.
        TurnToFall(IsInBattle ? -Vector3.UnitZ : Vector3.UnitZ);
        base.OnCharacterDead();
        if (myProperty?.CsvGenerator is { iID: var kind } && LocalData.Instance.HasString($"txt_triumph_{kind}"))
            Post(UIMsg.MsgCode.GreatFoeFell, kind);
        if (MapUnit is { } unit && NetData.Instance.FarmMapResource is { } map)
            map.OnMonsterDead(Vector3.Transform(myProperty!.DropOffset, Transform.Matrix), unit);
        else
            Post(UIMsg.MsgCode.RemoveMiniMapIcon, mnSceneSrl);
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();

        // After a reconnect the server's serial belongs to the unit that took this one's place.
        if (MapUnit is { } unit && NetUnitMapping.GetUnitSrl(unit.ResSrl) == mnSceneSrl)
            NetUnitMapping.RemoveUnit(unit.ResSrl);

        // What it has left there keeps its mark.
        if (NetData.Instance.FarmMapResource?.IsMapBoxEmpty(MapUnit?.ResSrl ?? 0) != false)
            Post(UIMsg.MsgCode.RemoveMiniMapIcon, mnSceneSrl);
    }

    /// <summary>It loses its breath for a moment, and then its temper. On a shared map the server tells what it does.</summary>
    void Rouse()
    {
        isRoused = true;
        if (!IsTold)
            SkillMgr?.ForceStopSkill();
        var text = $"txt_roused_{myProperty?.CsvGenerator?.iID}";
        if (LocalData.Instance.HasString(text))
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString(text), true);
    }

    /// <summary>Its time to lie there begins anew.</summary>
    protected void LieAnew() => mfDeadTime = Time.Now;

    /// <summary>Lets the corpse sink and then go, when its time has come.</summary>
    protected void UpdateCorpse()
    {
        var since = Time.Now - mfDeadTime;
        if (since > mfCorpseDuration)
        {
            Transform.Position -= Vector3.UnitY * (SinkSpeed * Time.Delta);
            mBodyEquip?.Fade(Math.Clamp(1 - (float)(since - mfCorpseDuration) / FadeTime, 0, 0.99f));
        }

        if (since < mfCorpseRemoveTime && (IsAlive || mfDeadTime != Never || !IsTold))
            return;

        mfDeadTime = Never;
        DestroySelf();
    }
}
