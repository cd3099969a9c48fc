using CSV;
using Engine;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.Scene;

/// <summary>Runs a map on which people walk about: fills it, brings the player in, and takes everything down when he leaves.</summary>
[Element("FieldSceneComponent")]
public sealed partial class FieldSceneComponent : WyxNetSingletonComponent<FieldSceneComponent>, IWyxHandleMessage<FieldSceneMsg>
{
    const string SkyTurn = "_Rotation";

    readonly StandReports standReports = new();

    CSVMapConfig? mLocalMapCfg;
    [NotCopied] TaskHandle? npcRequests;

    /// <summary>Ground heights are taken from the colliders of the scene, not from the baked height maps.</summary>
    [field: ThreadStatic] public static bool RealTimeGroundHeight { get; set; }

    /// <summary>Where the player begins; found by its name when the scene doesn't set it.</summary>
    public Transform? GameStart { get; set; }

    /// <summary>Degrees by which the sky turns in a second.</summary>
    public float SkyRotateSpeed { get; set; } = 0.3f;

    public bool isRealTimeGroundHeight { get; set; }

    static NetData State => NetData.Instance;

    /// <summary>Asks whether somebody hostile comes by.</summary>
    public static void SendNpcPlayerRequest() => NetworkManager.Instance.MapProxy?.PBRanomNpcAppearRequest(new());

    protected override void OnAwake()
    {
        SceneDefine.InitScene();
        LocalData.Instance.Initialize();
        SkillUnitPool.Instance.InitObjectPool();
        WyxGameService.messageBus.Subscribe(this);
        GameStart ??= World.Current.Scenes.Current.Find(nameof(GameStart))?.Transform;
        RealTimeGroundHeight = isRealTimeGroundHeight;
        mLocalMapCfg = LoadingSceneComponent.LoadedCfg;
        if (mLocalMapCfg is { iSyncMap: 0 } map)
            FieldSceneSpawnMonster.Instance.InitEvt(map.iMapID);
        UdpUnitWrapper.InitServerMap(mLocalMapCfg, GameStart?.Position ?? default);
        AdoptHome();
        SceneDefine.OnSwitchComplete += ShowShared;
        SceneDefine.OnSwitchComplete += Appear;
        Messenger.AddListener<int, long>(NetHeroData.TeamChanged, RefreshHero);
        Messenger.AddListener((int)UIMsg.MsgCode.OnGetHeroInfos, SpawnAwaitedHeroes);
    }

    protected override void OnStarted()
    {
        Danger.Current.OnArrived();
        ResetFarmRes();
        InitClanActivity();
        SpawnPlayers(false);
        FarmResUtil.SendStrangersAgain();
        SpawnHero();
        InitCamera();
        StartNpcRequests();
        ActorContainer.OnSceneStart();
        if (mLocalMapCfg?.IsMultiPlayerMap() != true)
            return;

        LoadingSceneComponent.SetWaitJob.Add(LoadingConfig.wait_job_load_company);
        Run(WaitForCompany());
    }

    protected override void OnUpdate()
    {
        if (AssetPreloader.NeedInitMap == AssetPreloader.InitMapState.Wait)
            AssetPreloader.NeedInitMap = AssetPreloader.InitMapState.Done;

        State.OnSceneUpdate();
        FieldSceneSpawnMonster.Instance.OnUpdate();
        TurnSky();
        HomeSceneContainer.OnUpdate();
        ActorContainer.OnSceneUpdate();
        CheckZombieWave();
        if (IsOwnMap)
            standReports.Update();
        HostsNight.Current.Update();
        WatchTeam();
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        npcRequests?.Stop();
        FarmResUtil.Clear(false);
        SceneUnitContainer.Clear();
        FieldSceneSpawnMonster.Instance.Clear();
        WyxGameService.messageBus.Unsubscribe(this);
        SceneDefine.OnSwitchComplete -= ShowShared;
        SceneDefine.OnSwitchComplete -= Appear;
        Messenger.RemoveListener<int, long>(NetHeroData.TeamChanged, RefreshHero);
        Messenger.RemoveListener((int)UIMsg.MsgCode.OnGetHeroInfos, SpawnAwaitedHeroes);
        ResourceManager.Instance.CleanUp();
        SkillUnitPool.Instance.ClearObjectPool();
        ActorContainer.OnSceneDestory();
        DropState();
        LeaveMap();
    }

    void TurnSky()
    {
        if (SceneLook.Current.Sky is { } sky && sky.Has(SkyTurn))
            sky.Set(SkyTurn, (float)(Time.Now * SkyRotateSpeed % 360));
    }
}
