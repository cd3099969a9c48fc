using CSV;
using Engine;
using Zell.GameData;
using Zell.UI;
using Zell.Utils;

namespace Zell.Scene;

partial class LoadingSceneComponent
{
    const string Root = "UI Root";
    const double LongestStandstill = 45;

    /// <summary>Seconds after which a glance at the shores and back shows the loading picture. Mostly it is over by then.</summary>
    const double Glance = 0.7;

    NLoadingUI? mUI;
    float lastPercent = -1;
    double lastProgress;
    double begun;

    /// <summary>The way leads from one of the two great maps to the other.</summary>
    [field: ThreadStatic] static bool IsGlance { get; set; }

    /// <summary>Where the player comes from when he goes out into the valley; null before he has logged in.</summary>
    static CSVMapConfig? PlaceLeft =>
        LocalData.Instance.MapConfig.GetValueOrDefault(NetData.Instance.MainPlayerData?.CurMapId ?? 0);

    /// <summary>There is no such scene, or nobody has seen any progress for too long.</summary>
    bool HasFailed => mLevelLoadingOp is { HasFailed: true } || Time.Real - lastProgress > LongestStandstill;

    void MakeScreen()
    {
        begun = Time.Real;
        lastProgress = begun;
        if (!IsGlance)
            ShowScreen();
    }

    void ShowScreen()
    {
        if (Object.Find(Root) is { } root && NLoadingUI.IsReady)
            mUI = new NLoadingUI(root, mLoadCfg?.MapCfg ?? PlaceLeft);
    }

    void DestroyScreen()
    {
        mUI?.DestorySelf();
        mUI = null;
    }

    void ShowPercent()
    {
        if (mLoadCfg is not { } load)
            return;

        if (IsGlance && mUI is null && Time.Real - begun > Glance)
            ShowScreen();
        if (load.Percent != lastPercent)
        {
            lastPercent = load.Percent;
            lastProgress = Time.Real;
        }
        mUI?.OnPercent(load.Percent);
    }

    /// <summary>Leads to where the player can go on, unless another scene is waited for already.</summary>
    void GiveUp()
    {
        var load = mLoadCfg!;
        var job = load.Job?.GetType().Name ?? $"wait flags {string.Join(", ", SetWaitJob)}";
        MyLog.LogError($"Loading \"{load.SceneName}\" stands still at {job}");
        var canTravel = load.SceneName is not (LoadingConfig.mainMap or LoadingConfig.selectRole)
            && NetData.Instance.MainPlayerData is not null;
        if (mqLoadScenes.Count == 0 && load.SceneName != LoadingConfig.login)
            mqLoadScenes.Enqueue(new InnerLoadParam(0, 0, canTravel ? LoadingConfig.mainMap : LoadingConfig.login));
        Object.DestroyNow();
    }
}
