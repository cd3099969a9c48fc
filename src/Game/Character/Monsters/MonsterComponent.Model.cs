using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.Character;

partial class MonsterComponent
{
    /// <summary>When many monsters come into view at once, so many get their models in a frame.</summary>
    const int ModelsPerFrame = 4;

    [ThreadStatic] static (int Frame, int Count) modelsTaken;

    int mTextureIndex = -1;

    /// <summary>The monster waits for its turn to get a model.</summary>
    bool mbModelWanted;

    /// <summary>The model is being loaded. A second one would begin skills and buffs anew.</summary>
    bool mbModelAsked;

    public override void OnInOutActiveView(bool bInView)
    {
        if (!IsAIRuning)
        {
            if (!IsTold)
                base.OnInOutActiveView(bInView);
            return;
        }

        var isShown = Object.ActiveSelf && (mGo is not null || mbModelWanted || mbModelAsked || HasVanished);
        if (IsSceneSpawn || (bInView == mbActiveView && bInView == Object.ActiveSelf && bInView == isShown))
            return;

        mbActiveView = bInView;
        Show(bInView, false);
        SetActive(bInView);
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        mbModelAsked = false;
        base.OnModelLoaded(template, clips, modelPath);
        InitMatTexture();
        if (IsAlive)
            mBodyEquip?.AttachObstacleMat(PathDef.EnemyObstacleMat);
        if (!UdpUnitWrapper.CombatUnitInitBuffList.TryGetValue(UdpUnitWrapper.GetNetSrl_New(mnSceneSrl), out var buffs))
            return;

        MyLog.Log($"TMZ - MonsterComponent Init Buff , count={buffs.Count}");
        BuffMgr?.RefreshAllBuff(buffs);
    }

    public override void ShowBody(bool bShow)
    {
        if (bShow)
            ReuseModel();
        else
            RecycleModel();
    }

    public override void ReuseModel()
    {
        mbModelWanted = false;
        if (myProperty is not { } property || mGo is not null || mbModelAsked || HasVanished || isLongGone)
            return;

        modelsTaken = (Time.Frame, modelsTaken.Frame == Time.Frame ? modelsTaken.Count + 1 : 1);
        mbModelWanted = modelsTaken.Count > ModelsPerFrame;
        if (mbModelWanted)
            return;

        mbModelAsked = true;
        var request = new CharacterLoadReq(property.ModelPath, property.AnimPath, mnSceneSrl);
        if ((AssetLoadVO ?? ResourceManager.Instance.GetAssetVO(request)) is not { } record)
            return;

        if (HasAnimations && (record.Clips is null || record.ClipsPath != property.AnimPath))
            ResourceManager.Instance.LoadInstance(request);
        else
            OnModelLoaded(record.InstanceGO(), record.Clips, property.ModelPath);
    }

    public override void RecycleModel()
    {
        mbModelWanted = false;
        if (myProperty is null || mGo is null)
            return;

        OnNetMoveStop(Position, Direction);
        ClearAllAnimEffect();
        SetEnableCollider(true);
        DropModel();
    }

    public void SetEnableCollider(bool open)
    {
        foreach (var collider in Object.GetAllBelow<BoxCollider>())
            collider.Enabled = open;
    }

    /// <summary>Gives the body one of its kind's looks: the same one whenever it gets a model.</summary>
    void InitMatTexture()
    {
        var model = LocalData.Instance.ModelConfigs.GetValueOrDefault(myProperty?.ModelCfgId ?? 0);
        if (mBodyEquip is null || model?.sListZombieRandomTexture is not { Count: > 0 } looks)
            return;

        if (mTextureIndex < 0)
            mTextureIndex = DrawLook(looks.Count);
        if (ResourceManager.Instance.UIAsset?.GetMatTexture(looks[mTextureIndex]) is { } texture)
            mBodyEquip.SetMatTexture(texture);
    }

    /// <summary>Whoever meets a monster again, or its body, sees it in the same colours, and so do all players.</summary>
    int DrawLook(int count) => myProperty switch
    {
        SyncNetMonsterProperty shared => (int)(shared.NetSrl % count),
        FarmNetMonsterProperty own => (int)Math.Abs(own.ResSrl % count),
        _ => World.Current.Random.Range(0, count),
    };
}
