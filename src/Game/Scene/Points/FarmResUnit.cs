using System.Numerics;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using static Zell.GameData.MapFarmResourceType;

namespace Zell.Scene;

/// <summary>Shows one collect point or one dropped item, and follows what the server says about it.</summary>
public sealed partial class FarmResUnit : Component, ICharacterUnit
{
    const int ToEnemyAndFarmRes = 3;

    /// <summary>Seconds for which auto mode leaves alone what it couldn't get at.</summary>
    const float Rest = 60;

    int mnSceneSrl;
    bool mbDead;
    bool hasGroundAttr;
    double mfDeadTime = double.MaxValue;
    double restsUntil;
    BoxCollider? mBoundCollider;

    /// <summary>Null for a dropped item.</summary>
    public NetFarmResProperty? myProperty { get; private set; }

    /// <summary>Null for a collect point.</summary>
    public NetDropResProperty? mDropProperty { get; private set; }

    public int Srl => mnSceneSrl;

    /// <summary>The server's serial.</summary>
    public long ResSrl => myProperty?.ResSrl ?? mDropProperty?.ResSrl ?? 0;

    public int SceneQuadCellId { get; set; }

    public Vector3 Position => Transform.Position;

    public Vector3 Direction => Transform.Forward;

    public Vector3 RightDir => Transform.Right;

    public Bounds mBound => mBoundCollider.Exists() ? mBoundCollider.Bounds : default;

    public BoxCollider? mBoxBound => mBoundCollider;

    public bool IsRiding => false;

    public ICProperty? CProperty => null;

    public bool IsAlive => Row is { iFunc: NetFarmResProperty.FarmUseWeapon } ? HasHealth : !IsDone;

    public bool IsCanAutoCollect => Row?.iCollectType switch
    {
        CollectTypeBox or CollectTypeExchangeNPC => false,
        CollectTypeFruit => !IsDone,
        null => mDropProperty is { IsDone: false },
        _ => HasHealth && !IsDone,
    };

    public bool IsShowMiniMapIcon => Row is { iCollectType: CollectTypeBox or CollectTypeExchangeNPC } || IsCanAutoCollect;

    /// <summary>Auto mode has tried it in vain a moment ago.</summary>
    public bool IsPassedOver => Time.Now < restsUntil;

    /// <summary>Metres from which the player gathers it.</summary>
    public float Reach => Row?.fItemActiveRange ?? GroundAttrs.DroppedItemRadius;

    CSVMapCollectPoint? Row => myProperty?.CollectData;

    bool IsDone => myProperty?.IsDone ?? mDropProperty?.IsDone ?? false;

    bool HasHealth => myProperty is { CurHealth: > 0 } || Row is not { iMaxHP: > 0 };

    /// <summary>It leaves a stump or bare twigs.</summary>
    bool IsPlant => Row is { iCollectType: CollectTypeTree or CollectTypeFruit };

    public void InitData(NetFarmResProperty info) => myProperty = info;

    public void RegisterToSceneMgr() => mnSceneSrl = mDropProperty is not null || Row is { iMaxHP: >= 1 }
        ? SceneUnitContainer.RegisterDestroyableRes(this)
        : SceneUnitContainer.RegisterModel(this);

    /// <summary>Serials begin anew in each scene, so the serial may be another unit's by now.</summary>
    public bool UnregisterToSceneMgr() => SceneUnitContainer.GetUnit(mnSceneSrl) == this && SceneUnitContainer.UnRegisterUnit(mnSceneSrl);

    public Vector3 BoundTouchPoint(Vector3 dir) => Position;

    public void PassOver() => restsUntil = Time.Now + Rest;

    public void DestroySelf()
    {
        Leave();
        SetActive(false);
        Object.Destroy();
    }

    /// <summary>Reports the main player's blow. The server answers with the damage.</summary>
    public void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        if (!LocalData.Instance.EvtBullets.TryGetValue(attackerProp.bulletId, out var bullet))
        {
            MyLog.LogWarning($"FarmResUnit.OnAttacked bullet id不存在: {attackerProp.bulletId}");
            return;
        }

        if (bullet.iBulletType == ToEnemyAndFarmRes && myProperty is { } point
            && SceneUnitContainer.MainPlayer is MainPlayerComponent player && player.Srl == attackerProp.ownerSrl)
            player.AppendMapResAttackRequst(attackerProp.skillId, false, FighterType.HitOnMap(point.ResSrl, null), attackerProp.bulletId);
    }

    public void OnUpdate()
    {
        if (!mbDead && !IsAlive)
        {
            mbDead = true;
            mfDeadTime = Time.Real;
            OnUnitDead();
        }

        var isOver = Row is { fDeathEffectDuration: > 0 and var lasts } && Time.Real - mfDeadTime >= lasts;
        if (mbDead && (mDropProperty is not null || isOver))
            DestroySelf();
    }

    void ISceneUnit.PlaySound(SoundClip clip, object? param)
    {
    }

    void ICharacterUnit.RefreshQuality()
    {
    }

    void ICharacterUnit.Hitted(int unitsrl)
    {
    }

    void ICharacterUnit.OnDeadDone()
    {
    }

    public void OnAnimSwitch(string stopAnim, string playAnimName, bool isLoopAnim, IReadOnlyList<int> playEffectIds, string soundPath)
    {
    }

    protected override void OnStarted()
    {
        if (!IsAlive)
            return;

        if (Row is { iCollectType: not CollectTypeBox } row)
            GroundAttrs.RegisterAttr(ResSrl, Position, row);
        else if (mDropProperty?.ItemCfg is { } item)
            GroundAttrs.RegisterAttr(ResSrl, mDestPos, item);
        else
            return;

        hasGroundAttr = true;

        // What falls at the player's feet can be taken without a step.
        if (mDropProperty is not null)
            Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    protected override void OnFrame()
    {
        OnUpdate();
        if (mbPendingEnableObstacle && mLoadedGo.Exists())
            EnableObstacles();
        if (mDropProperty is not null)
            Fly();
    }

    protected override void OnDestroyed() => Leave();

    void OnUnitDead()
    {
        DropPromptEffect();
        if (mBoundCollider.Exists())
            mBoundCollider.Enabled = IsFrail;
        if (Row is { iCollectType: CollectTypeBox })
        {
            mTweens.ForEach(static tween => tween.PlayForward());
            Post(UIMsg.MsgCode.UpdateMiniMapIcon, myProperty);
            return;
        }

        LeaveGround();

        // A pool that has been fished out still holds water.
        if (Row is not { iCollectType: CollectTypeFruit })
            DisableObstacles();
        if (myProperty is not null && NetData.Instance.MainPlayerData is { IsHome: true })
            HomeSceneContainer.AssignFarmRes2Cells(Position, 0);
        if (IsPlant && (mLoadedGo.Missing() || mStateSwitcher.Exists()))
        {
            // What was used up on an earlier visit shows its remains as soon as its model comes.
            if (mStateSwitcher is { CurState: StateSwitcher.State.Normal })
                mStateSwitcher.DoSomethingWith();
        }
        else if (Row is { fDeathEffectDuration: > 0 } row)
        {
            LoadEffect(row.sDeadEffectPath);
        }
        else if (myProperty is not null)
        {
            DestroySelf();
        }

        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    void Leave()
    {
        DisableObstacles();
        LeaveGround();
        UnregisterToSceneMgr();
    }

    /// <summary>Only once: after a reconnection the unit that follows this one lies on the ground under the same serial.</summary>
    void LeaveGround()
    {
        if (hasGroundAttr)
            GroundAttrs.UnRegisterAttr(ResSrl);
        hasGroundAttr = false;
    }

    void LoadEffect(string path)
    {
        if (path != "")
            ResourceManager.Instance.LoadInstance(new EffectLoadReq(path, mnSceneSrl, path));
    }
}
