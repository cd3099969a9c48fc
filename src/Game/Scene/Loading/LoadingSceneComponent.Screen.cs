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

    NLoadingUI? mUI;
    float lastPercent = -1;
    double lastProgress;

    /// <summary>Where the player comes from when he goes out into the valley; null before he has logged in.</summary>
    static CSVMapConfig? PlaceLeft =>
        LocalData.Instance.MapConfig.GetValueOrDefault(NetData.Instance.MainPlayerData?.CurMapId ?? 0);

    /// <summary>There is no such scene, or nobody has seen any progress for too long.</summary>
    bool HasFailed => mLevelLoadingOp is { HasFailed: true } || Time.Real - lastProgress > LongestStandstill;

    void MakeScreen()
    {
        lastProgress = Time.Real;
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
