using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Carries the hits of a skill: a shot, a swing, a blast. It has a short timeline of its own and goes back to the pool.</summary>
public abstract partial class BulletComponent : Component, IModelUnit
{
    /// <summary>The values of <see cref="CSVEvtBullet.iMoveType"/>.</summary>
    public const int Stands = 1, FliesStraight = 2, FliesInArc = 3;

    /// <summary>The values of <see cref="CSVEvtBullet.iLifeType"/>.</summary>
    protected const int UntilHit = 2, UntilSkillEnd = 3;

    const int FiresAtEnd = 1;

    static readonly CSVEvtBullet noRow = new();

    readonly AttackCheckParam area = new(noRow, 0);

    /// <summary>The events that are still to come, the earliest first.</summary>
    ArraySegment<IBulletEvent> mlEvts = ArraySegment<IBulletEvent>.Empty;

    public int Srl { get; private set; }

    public int SceneQuadCellId { get; set; }

    public CSVEvtBullet Data { get; private set; } = noRow;

    public AttackProperty AtkProperty { get; private set; }

    /// <summary>The attack as those get it who are hit.</summary>
    public AttackProperty HitProperty => AtkProperty with
    {
        bulletId = Data.iBulletID,
        friendBullet = Data.CheckFriend(),
        IsSkipDamage = AtkProperty.IsSkipDamage != 0 ? AtkProperty.IsSkipDamage : Data.iSkipDamage,
    };

    /// <summary>The serial of what fired it.</summary>
    public int mnOwnerSrl { get; private set; }

    public bool mbDead { get; private set; } = true;

    public Vector3 Position => Transform.Position;

    public Vector3 Direction => Transform.Forward;

    public Vector3 RightDir => Transform.Right;

    public Bounds mBound => new(Position, Vector3.Zero);

    public BoxCollider? mBoxBound => null;

    /// <summary>Degrees by which it strays from the direction of its owner.</summary>
    protected float mfInitRotation { get; private set; }

    protected SkillTargetMark? mTargetMark { get; private set; }

    /// <summary>The game time at which its delay is over.</summary>
    protected double mfStartTime { get; private set; }

    protected bool IsSpent => Data.fLifeTime <= Time.Now - mfStartTime;

    /// <summary>It works on a tree or a stone and looks for nobody.</summary>
    protected bool IsLifeBullet => Data.iBulletType == (int)EBulletType.ToFarmRes;

    public Vector3 BoundTouchPoint(Vector3 dir) => Position;

    public void RegisterToSceneMgr() => Srl = SceneUnitContainer.RegisterModel(this);

    /// <summary>Serials begin anew with each scene, so the one that is filed must be this bullet.</summary>
    public bool UnregisterToSceneMgr() => SceneUnitContainer.GetUnit(Srl) == this && SceneUnitContainer.UnRegisterUnit(Srl);

    /// <summary>Begins a life of the bullet.</summary>
    /// <param name="owner">What fires it.</param>
    /// <param name="data">Its kind.</param>
    /// <param name="attack">What it hits with.</param>
    /// <param name="rotation">Degrees by which it strays from the owner's direction.</param>
    /// <param name="target">What the skill was cast at.</param>
    public void Initialize(ISceneUnit owner, CSVEvtBullet data, AttackProperty attack, float rotation, SkillTargetMark? target)
    {
        mnOwnerSrl = owner.Srl;
        Data = data;
        AtkProperty = attack;
        mfInitRotation = rotation;
        mTargetMark = target;
        mbDead = false;
        mnSubResIdSeed = 0;
        mfStartTime = Time.Now + data.fDelay;
        mlEvts = ArraySegment<IBulletEvent>.Empty;

        var turn = Rotation.Look(owner.Direction) * Rotation.Yaw(rotation);
        Transform.Reset();
        Transform.Position = owner.Position + Vector3.Transform(ConfigText.ToVec3(data.fArrOffset), turn);
        Transform.Rotation = turn;
        OnReset();
        if (!AttackCheck.ValidateShapeParam(data.iAreaType, data.fListShapeParam))
            return;

        CreateEvts();
        PostInit(owner);
    }

    public void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
    }

    /// <summary>Its area, as no wall has cut it yet.</summary>
    public AttackCheckParam WholeArea()
    {
        area.Renew(Data, mfInitRotation);
        return area;
    }

    /// <summary>The skill that fired it has ended.</summary>
    public void OnCreateSkillDone()
    {
        if (Data.iLifeType == UntilSkillEnd)
            DestroySelf();
    }

    public void DestroySelf()
    {
        if (mbDead)
            return;

        mbDead = true;
        if (Data is { iEndEvtType: FiresAtEnd, iListEndEvtParam: [var id, ..] }
            && LocalData.Instance.EvtBullets.TryGetValue(id, out var next))
            SkillCreateBulletEvt.CreateBullet(AtkProperty.skillId, next, AtkProperty, this, mTargetMark);
        DestroyAttachedEffects();
        if (UnregisterToSceneMgr())
            SkillUnitPool.Instance.PushObject(GetType(), Object);
        else
            Object.Destroy();
    }

    /// <summary>Forgets what is left of the last life.</summary>
    protected virtual void OnReset()
    {
    }

    protected virtual void CreateEvts() => mlEvts = SkillUnitPool.Instance.TimelineOf(Data);

    /// <summary>Hangs the bullet on somebody or sends it on its way.</summary>
    protected abstract void PostInit(ISceneUnit owner);

    protected abstract void OnUpdate();

    /// <summary>Answers whether this life goes on: a hit can break the skill and so end its bullets.</summary>
    protected bool UpdateEvts()
    {
        var srl = Srl;
        var localTime = (float)(Time.Now - mfStartTime);
        while (mlEvts is [var evt, ..] && evt.IsCallable(localTime))
        {
            mlEvts = mlEvts[1..];
            evt.Call(this);
            if (HasEnded(srl))
                return false;
        }

        return true;
    }

    /// <summary>Whether the life is over in which the bullet had a serial.</summary>
    protected bool HasEnded(int srl) => mbDead || Srl != srl;

    protected sealed override void OnStarted()
    {
        if (Srl < 1)
            MyLog.LogError("初始化了一个没有注册到场景的BulletComponent");
    }

    protected sealed override void OnFrame()
    {
        if (!mbDead && Time.Now >= mfStartTime)
            OnUpdate();
    }

    /// <summary>A bullet goes with the unit on which it rides.</summary>
    protected sealed override void OnDestroyed()
    {
        mbDead = true;
        DestroyAttachedEffects();
        UnregisterToSceneMgr();
    }
}
