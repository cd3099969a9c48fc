using CSV;
using Engine;
using SDK;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.UI;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// The road into every scene. It stands in the loading scene, survives the change to the next one and leaves when that one is ready.
/// </summary>
[Element("LoadingSceneComponent")]
public sealed partial class LoadingSceneComponent : WyxSingletonComponent<LoadingSceneComponent>, IWyxHandleMessage<UIMsg>
{
    const string LoadingScene = "loading_code";

    /// <summary>Seconds for which a player looks around on a new map before anybody there notices him.</summary>
    internal const double LookAroundTime = 3;

    [ThreadStatic] static LoadingConfig? mLoadCfg;
    [ThreadStatic] static Queue<InnerLoadParam>? waitingLoads;
    [ThreadStatic] static HashSet<int>? waitJobs;
    [ThreadStatic] static string? loadSceneName;
    [ThreadStatic] static double? arrival;

    /// <summary>What was announced, remarked or asked while no map was there to show it.</summary>
    readonly List<UIMsg> announcements = [];

    SceneChange? mLevelLoadingOp;

    /// <summary>What else must be ready before the loading picture goes.</summary>
    public static HashSet<int> SetWaitJob => waitJobs ??= [];

    /// <summary>The map of the last load that was started; null when it led to a scene without a map.</summary>
    [field: ThreadStatic] public static CSVMapConfig? LoadedCfg { get; set; }

    /// <summary>The scene of the last load that was started.</summary>
    public static string LoadSceneName
    {
        get => loadSceneName ?? LoadingConfig.login;
        set => loadSceneName = value;
    }

    public static bool isLoading => mLoadCfg is not null;

    /// <summary>The player sees nothing yet of where he is, or has only just begun to.</summary>
    public static bool IsArriving => isLoading || Time.Now - arrival < LookAroundTime;

    public static int LoadedMapId => mLoadCfg?.MapCfg?.iMapID ?? 0;

    static Queue<InnerLoadParam> mqLoadScenes => waitingLoads ??= new();

    /// <summary>Loads a map. A connection that comes back to the map on screen only refreshes it.</summary>
    public static void StartLoad(int mapId, int copyId)
    {
        NetworkManager.Instance.OnArrived();
        if (Waits(new InnerLoadParam(mapId, copyId, "")))
        {
            NetworkManager.Instance.IsReconnect = false;
            return;
        }

        var load = new LoadingConfig(mapId, copyId);
        if (load.MapCfg is null)
        {
            NetworkManager.Instance.IsReconnect = false;
            MyLog.LogError($"There is no map {mapId}");
            WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString("txt_map_movment_forbidden")));
            return;
        }

        if (NetworkManager.Instance.IsReconnect && World.Current.Scenes.Current.Name == load.SceneName)
        {
            LoadedCfg = load.MapCfg;
            LoadSceneName = load.SceneName;
            SetWaitJob.Clear();
            NetworkManager.Instance.IsReconnect = false;
            FarmResUtil.Clear(true);

            // At home the server says where he stood.
            var goesOnWhereHeStood = load.SceneName != LoadingConfig.homeland || NetData.Instance.MainPlayerData is { IsFriendHome: true };
            WyxGameService.messageBus.Post(new FieldSceneMsg(FieldSceneMsg.MsgCode.ReconnectRefresh, goesOnWhereHeStood));
            return;
        }

        Begin(load);
    }

    /// <summary>Loads a scene by its name.</summary>
    public static void StartLoad(string sceneName)
    {
        NetworkManager.Instance.OnArrived();
        if (!Waits(new InnerLoadParam(0, 0, sceneName)))
            Begin(new LoadingConfig(sceneName));
    }

    public void Handle(UIMsg message)
    {
        // An invitation that the next map has heard already would be shown twice.
        if (message.Code is UIMsg.MsgCode.ShowServerAnouncement or UIMsg.MsgCode.ShowTipMsg
            || (message.Code == UIMsg.MsgCode.InviteSelfToTeam && UIManager.Instance.Root.Missing()))
            announcements.Add(message);
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        DestroyScreen();
        WyxGameService.messageBus.Unsubscribe(this);
        announcements.ForEach(WyxGameService.messageBus.Post);

        // The login has forgotten the player, so a map that the server sent him to meanwhile has nobody to show.
        if (mLoadCfg?.SceneName == LoadingConfig.login)
            mqLoadScenes.Clear();
        mLoadCfg = null;
        arrival = Time.Now;
        mLevelLoadingOp = null;
        while (!isLoading && mqLoadScenes.TryDequeue(out var next))
            next.Start();
        SceneDefine.RaiseSwitchComplete();
        SdkMgr.Instance.SwitchSceneComplete();
    }

    /// <summary>The old scene has gone and has asked whether the connection was lost.</summary>
    protected override void OnAwake()
    {
        WyxGameService.messageBus.Subscribe(this);
        NetworkManager.Instance.IsReconnect = false;
        LocalData.Instance.Initialize();
        mLoadCfg?.OnAwake(this);
        ShuShuSDKMgr.Instance.TimeEvent("switch_scene_complete");
    }

    protected override void OnStarted()
    {
        MakeScreen();
        if (mLoadCfg is null)
        {
            MyLog.LogError("尝试加载空的场景地图");
            return;
        }

        Object.KeepAcrossScenes();
        mLoadCfg.OnStart(this);
        PopLoadJob();
    }

    protected override void OnUpdate()
    {
        if (mLoadCfg is null)
            return;

        mLoadCfg.OnUpdate(out var isPopped);
        if (isPopped)
            lastProgress = Time.Real;
        ShowPercent();
        if (HasFailed)
            GiveUp();
        else if (isPopped)
            PopLoadJob();
        else if (mLoadCfg.Job is null && SetWaitJob.Count == 0)
            Finish();
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.Update();
    }

    static bool Waits(InnerLoadParam request)
    {
        if (!isLoading)
            return false;

        mqLoadScenes.Enqueue(request);
        MyLog.LogWarning("加载还未结束，结束后再加载");
        return true;
    }

    /// <summary>Nobody is counted out of a map that he is leaving already.</summary>
    static void Begin(LoadingConfig load)
    {
        SceneChangeCountDown.Instance.CloseCountDown();
        SetWaitJob.Clear();
        IsGlance = (LoadSceneName, load.SceneName) is (LoadingConfig.mainMap, LoadingConfig.globalMap)
            or (LoadingConfig.globalMap, LoadingConfig.mainMap);
        mLoadCfg = load;
        LoadedCfg = load.MapCfg;
        LoadSceneName = load.SceneName;
        World.Current.Scenes.Load(LoadingScene);
    }

    void PopLoadJob()
    {
        if (mLoadCfg?.Job is not { } job)
            return;

        if (job is MapLoadJob)
            mLevelLoadingOp = World.Current.Scenes.Load(mLoadCfg.SceneName);
        job.OnStart(job is MapLoadJob ? mLevelLoadingOp : null);
    }

    void Finish()
    {
        NetworkManager.Instance.OnSceneLoaded();
        Object.DestroyNow();
    }

    /// <summary>A load that waits for its turn: a map, or a scene by its name.</summary>
    readonly record struct InnerLoadParam(int MapId, int CopyId, string SceneName)
    {
        public void Start()
        {
            if (SceneName.Length > 0)
                StartLoad(SceneName);
            else
                StartLoad(MapId, CopyId);
        }
    }
}
