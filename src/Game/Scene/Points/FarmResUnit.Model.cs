using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;
using static Zell.GameData.MapFarmResourceType;

namespace Zell.Scene;

partial class FarmResUnit
{
    const string FirstChestNotice = "E_CJ_popikache_01";
    const string Content = "Content";

    /// <summary>How far from a point a monster may be shut in by it.</summary>
    const float ShutInRange = 6;

    readonly CoveredCells mCoveredCells = new();
    readonly List<Tween> mTweens = [];
    readonly List<BoxCollider> boxes = [];
    bool mbPendingEnableObstacle;
    bool isModelOnItsWay;
    bool isRunOver;
    SceneObject? mLoadedGo;
    SceneObject? mFirstOpenNotiEffect;
    StateSwitcher? mStateSwitcher;

    /// <summary>Null while the unit is out of sight.</summary>
    public SceneObject? Model => mLoadedGo;

    /// <summary>A vehicle may still run it over.</summary>
    bool IsFrail => !isRunOver && mLoadedGo.OrNull()?.Get<Frail>() is not null;

    string ModelPath => mDropProperty?.ItemCfg?.sDropModel ?? Row?.sModelPath ?? "";

    /// <summary>One can step over stumps and what is left of a boat. Of what grows only pools have a body, and nobody walks on water.</summary>
    bool IsSolid => !isRunOver && myProperty is { CollectType: not (CollectTypeItem or CollectTypeExchangeNPC) }
        and not { CollectType: CollectTypeMine or CollectTypeTree, IsDone: true };

    /// <summary>Out of sight a unit has no model, blocks no cells and costs nothing.</summary>
    public void SetActive(bool bActive)
    {
        if (Object.ActiveSelf == bActive)
            return;

        // First, since a model that is loaded already comes at once.
        Object.SetActive(bActive);
        if (!bActive)
            PoolModel();
        else if (IsAlive || IsPlant || Row is { iCollectType: CollectTypeBox })
            FetchModel();
    }

    public void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        isModelOnItsWay = false;
        if (template.Missing())
            MyLog.LogError($"模型对象初始化失败 {modelPath}");
        else if (mLoadedGo.Exists() || !Object.ActiveSelf)
            FarmResUtil.PoolModel(ModelPath, template);
        else
            SetUp(template);
    }

    /// <summary>Nothing lies any more in a chest that somebody has emptied.</summary>
    public void ShowContent() => mLoadedGo.OrNull()?.Find(Content)?.SetActive(
        NetData.Instance.FarmMapResource?.GetFarmInMapBox(ResSrl) is not MapChest { IsEmptied: true });

    public void OnOpenChest() => mFirstOpenNotiEffect.OrNull()?.SetActive(false);

    /// <summary>A vehicle has run it over, and from now on it is in nobody's way.</summary>
    public void GiveWay()
    {
        isRunOver = true;
        DisableObstacles();
    }

    /// <summary>It is searched where it comes to lie.</summary>
    public void LieAt(Vector3 place)
    {
        if (myProperty is { } point)
            NetData.Instance.FarmMapResource?.OnMapChestMoved(GeometryExtensions.OnGround(place), point);
    }

    /// <summary>Takes a model from the pool, or asks for one.</summary>
    internal void FetchModel()
    {
        if (mLoadedGo.Exists())
            return;

        if (FarmResUtil.TakeModel(ModelPath) is { } pooled)
        {
            SetUp(pooled);
        }
        else if (!isModelOnItsWay)
        {
            isModelOnItsWay = true;
            ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(ModelPath, mnSceneSrl));
        }
    }

    void SetUp(SceneObject model)
    {
        var isAlive = IsAlive;
        mLoadedGo = model;
        Tools.LinkToParent(model, Object);
        Tools.RecursiveUnifyLayer(model, Object.Layer);
        model.SetActive(true);
        boxes.Clear();
        model.GetAllBelow(boxes);
        boxes.RemoveAll(static box => box.IsTrigger);
        EnableObstacles();

        mStateSwitcher = model.Get<StateSwitcher>();
        mStateSwitcher?.SetState(isAlive ? StateSwitcher.State.Normal : StateSwitcher.State.Dead);
        mTweens.Clear();
        model.GetAllBelow(mTweens);
        foreach (var tween in mTweens)
        {
            tween.Sample(isAlive ? 0 : 1);
            tween.Enabled = tween.Repeat != TweenStyle.Once;
        }

        ShowContent();
        mFirstOpenNotiEffect = model.Find(FirstChestNotice);
        if (mFirstOpenNotiEffect is { } notice)
        {
            notice.SetActive(NetData.Instance.FirstNotiMapChest);
            NetData.Instance.FirstNotiMapChest = false;
        }

        mBoundCollider = boxes.Count > 0 ? boxes[0] : null;
        mBoundCollider?.Enabled = isAlive || IsFrail;
        mBoundCollider?.IsTrigger = IsFrail;
        if (mDropProperty is not null)
            TakeOff();
    }

    void PoolModel()
    {
        if (mLoadedGo.Missing())
            return;

        DisableObstacles();
        mBoundCollider?.IsTrigger = false;
        FarmResUtil.PoolModel(ModelPath, mLoadedGo);
        mLoadedGo = null;
        mStateSwitcher = null;
        mBoundCollider = null;
        mFirstOpenNotiEffect = null;
        mTweens.Clear();
    }

    void EnableObstacles()
    {
        if (boxes.Count == 0 || !IsSolid || Grids.Current.GetGrid(Position) is not { } grid)
            return;

        DisableObstacles();
        mbPendingEnableObstacle = mLoadedGo is not { ActiveInHierarchy: true };
        if (mbPendingEnableObstacle)
            return;

        // The player's way may lead through it, too, and on a busy machine he is there before the model.
        var player = SceneUnitContainer.MainPlayer as CharacterCombat;
        var standsFree = player is { IsRiding: false } && GeometryExtensions.IsWalkable(player.Position);
        mCoveredCells.Close(grid, boxes, IsFrail);
        MoveOutMonsters();
        if (standsFree && !GeometryExtensions.IsWalkable(player!.Position))
            player.TeleportTo(GeometryExtensions.GetWayOut(player.Position));
        player?.GoRound();
    }

    /// <summary>Far points block nothing, so a monster may stand in one, or in a corner that it closes.</summary>
    void MoveOutMonsters()
    {
        var monsters = SceneUnitContainer.Mobs;
        for (var i = 0; i < monsters.Count; i++)
        {
            if (monsters[i] is not CharacterCombat { IsAlive: true } monster || monster.Position.HorizonDistance(Position) > ShutInRange)
                continue;

            var open = GeometryExtensions.GetWayOut(monster.Position);
            if (open != monster.Position)
                monster.TeleportTo(open);
        }
    }

    void DisableObstacles()
    {
        mbPendingEnableObstacle = false;
        mCoveredCells.Open();
    }
}
