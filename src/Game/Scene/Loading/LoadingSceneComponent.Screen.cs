using Engine;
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

    void MakeScreen()
    {
        lastProgress = Time.Real;
        if (Object.Find(Root) is { } root && NLoadingUI.IsReady)
            mUI = new NLoadingUI(root);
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
            (lastPercent, lastProgress) = (load.Percent, Time.Real);
        mUI?.OnPercent(load.Percent);
    }

    /// <summary>Nobody waits for ever: a load that stands still is given up, and the player gets back to where he can go on.</summary>
    void Watch()
    {
        if (Time.Real - lastProgress < LongestStandstill || mLoadCfg is null)
            return;

        lastProgress = Time.Real;
        var job = mLoadCfg.Job?.GetType().Name ?? $"wait flags {string.Join(", ", SetWaitJob)}";
        MyLog.LogError($"Loading \"{mLoadCfg.SceneName}\" stands still at {job}");
        mqLoadScenes.Clear();
        mqLoadScenes.Enqueue(new LoadRequest(0, 0, mLoadCfg.SceneName == LoadingConfig.mainMap ? LoadingConfig.login : LoadingConfig.mainMap));
        Object.DestroyNow();
    }
}
