using CSV;
using Zell.AssetLoad;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>The plan of one load: where it leads and what has to be done on the way.</summary>
public sealed class LoadingConfig
{
    public const string login = "Login";
    public const string selectRole = "SelectRole";
    public const string mainMap = "MainMap";
    public const string globalMap = "GlobalMap";
    public const string homeland = "homeland";
    public const int wait_job_seamless_common = 1;
    public const int wait_job_load_mainplayer = 2;
    public const int wait_job_load_company = 3;

    readonly Queue<LoadJob> Jobs = new();
    readonly CSVMapConfig? mMapCfg;
    readonly int mnCopyId;
    float mfCompeltePercent;

    public LoadingConfig(string sceneName) => SceneName = sceneName;

    public LoadingConfig(int mapId, int copyId)
    {
        mMapCfg = LocalData.Instance.MapConfig.GetValueOrDefault(mapId);
        SceneName = mMapCfg?.sMapRes ?? "";
        mnCopyId = copyId == 0 ? mapId : copyId;
    }

    public string SceneName { get; }

    public CSVMapConfig? MapCfg => mMapCfg;

    /// <summary>How much of the way is done, from 0 to 100.</summary>
    public float Percent => Math.Min(100, mfCompeltePercent + (Jobs.TryPeek(out var job) ? job.CompeltedQuata : 0));

    /// <summary>The job that is running; null when all are done.</summary>
    public LoadJob? Job => Jobs.TryPeek(out var job) ? job : null;

    public void OnAwake(LoadingSceneComponent loading) => LocalData.Instance.Initialize();

    /// <summary>Asks for what the scene will need and lines the jobs up.</summary>
    public void OnStart(LoadingSceneComponent loading)
    {
        Clear();
        AssetPreloader.NeedInitMap = AssetPreloader.InitMapState.None;
        switch (SceneName)
        {
            case homeland:
                AssetPreloader.PreLoadHomelandRes(mnCopyId);
                LineUp(25, waitsForFirstFrame: true);
                break;
            case selectRole:
                AssetPreloader.PreLoadSelectCharacter();
                LineUp(30, waitsForFirstFrame: true);
                break;
            case mainMap:
                AssetPreloader.PreLoadMainMapRes();
                LineUp(30, waitsForFirstFrame: false);
                break;
            default:
                PlanMap();
                break;
        }
    }

    /// <param name="bPopJob">A job has just been finished.</param>
    public void OnUpdate(out bool bPopJob)
    {
        bPopJob = Jobs.TryPeek(out var job) && job.IsDone;
        if (bPopJob)
            mfCompeltePercent += Jobs.Dequeue().MyQuata;
    }

    public void Clear()
    {
        Jobs.Clear();
        mfCompeltePercent = 0;
    }

    void PlanMap()
    {
        if (mMapCfg is null)
        {
            Jobs.Enqueue(new MapLoadJob(100));
            return;
        }

        if (mMapCfg.iSyncMap == 1)
            AssetPreloader.PreLoadSyncField(mnCopyId);
        else
            AssetPreloader.PreLoadFieldRes(mnCopyId);
        LineUp(25, waitsForFirstFrame: true);
    }

    void LineUp(float initQuota, bool waitsForFirstFrame)
    {
        Jobs.Enqueue(new PreLoadJob(30));
        Jobs.Enqueue(new MapLoadJob(40));
        Jobs.Enqueue(new PreInitJob(initQuota));
        if (!waitsForFirstFrame)
            return;

        Jobs.Enqueue(new MapInitJob(5));
        AssetPreloader.NeedInitMap = AssetPreloader.InitMapState.Wait;
    }
}
